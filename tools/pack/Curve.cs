using System.Numerics;

namespace Kestrune.Pack;

/// <summary>The shapes from which ladders are built. Results keep three digits: easy to read, and equal on every machine.</summary>
public static class Curve
{
    /// <summary>Grows by the same factor from step to step; step 0 is <paramref name="first"/>.</summary>
    public static BigInteger Power(double first, double growth, int step) => Round(first * Math.Pow(growth, step));

    /// <summary>Adds up gains: <paramref name="gain"/> in the first step, and in each later one more by the factor.</summary>
    public static BigInteger Sum(double first, double gain, double growth, int step) =>
        Round(first + gain * (Math.Pow(growth, step) - 1) / (growth - 1));

    private static BigInteger Round(double value)
    {
        int zeros = Math.Max(0, (int)Math.Floor(Math.Log10(Math.Max(value, 1))) - 2);
        return new BigInteger(Math.Round(value / Math.Pow(10, zeros))) * BigInteger.Pow(10, zeros);
    }
}
