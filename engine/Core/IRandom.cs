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
