namespace Kestrune.Engine;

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
