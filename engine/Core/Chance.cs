namespace Kestrune.Engine;

/// <summary>A source of random numbers that a test can seed or replace.</summary>
public interface IRandom
{
    /// <summary>A whole number from <paramref name="from"/> up to but not including <paramref name="to"/>.</summary>
    int Range(int from, int to);

    /// <summary>A number from 0 up to but not including 1.</summary>
    float Value { get; }

    float Range(float from, float to) => from + (to - from) * Value;
}

/// <summary>Small, fast and the same on every machine for the same seed.</summary>
public sealed class RandomStream(ulong seed) : IRandom
{
    private ulong _state = seed;

    private ulong Next()
    {
        ulong z = _state += 0x9E3779B97F4A7C15;
        z = (z ^ (z >> 30)) * 0xBF58476D1CE4E5B9;
        z = (z ^ (z >> 27)) * 0x94D049BB133111EB;
        return z ^ (z >> 31);
    }

    public int Range(int from, int to) => to <= from ? from : from + (int)(Next() % (ulong)((long)to - from));

    public float Value => (Next() >> 40) / (float)(1 << 24);
}

/// <summary>
/// The game's two streams. Whatever changes the course of a fight draws from <see cref="Fight"/>; sparks, offsets of
/// numbers and everything else that only looks draws from <see cref="Looks"/>, so that a replay stays the same.
/// </summary>
public static class Chance
{
    public static IRandom Fight { get; set; } = new RandomStream((ulong)Environment.TickCount64);
    public static IRandom Looks { get; set; } = new RandomStream((ulong)Environment.TickCount64 + 1);

    public static void Seed(ulong seed)
    {
        Fight = new RandomStream(seed);
        Looks = new RandomStream(~seed);
    }
}
