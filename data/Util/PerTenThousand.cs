using System.Numerics;

namespace Kestrune.Data;

/// <summary>How tables, documents and messages write fractions as whole numbers: 10000 is one second, one time or 100 %.</summary>
public static class PerTenThousand
{
    public const int One = 10000;

    /// <summary>The seconds, world units or factor that such a number stands for.</summary>
    public static float Real(long value) => value / (float)One;

    /// <summary>Multiplies first and then cuts off, so the order of several factors counts.</summary>
    public static BigInteger Times(this BigInteger amount, long rate) => rate == One ? amount : amount * rate / One;
}
