namespace Kestrune.Sound;

/// <summary>White noise from a seed: the same source gives the same file on every machine.</summary>
public struct Noise(uint seed)
{
    private uint _state = seed * 2654435761 | 1;

    /// <summary>The next value in [-1, 1).</summary>
    public float Next()
    {
        _state ^= _state << 13;
        _state ^= _state >> 17;
        _state ^= _state << 5;
        return (int)_state / 2147483648f;
    }
}
