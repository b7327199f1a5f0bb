namespace Kestrune.Sound;

/// <summary>Note names. A note is a semitone number with C4 = 60; "C4", "F#3" and "Bb5" are names.</summary>
public static class Pitch
{
    private const string Letters = "C D EF G A B";

    public static float ToHertz(float note) => 440 * MathF.Pow(2, (note - 69) / 12);

    public static bool TryParseNote(string text, out int note)
    {
        note = 0;
        if (text.Length < 2 || !char.IsAsciiDigit(text[^1]) || !TryParseClass(text[..^1], out int pitchClass)) return false;
        note = pitchClass + 12 * (text[^1] - '0' + 1);
        return true;
    }

    /// <summary>A note name without its octave: 0 for C to 11 for B.</summary>
    public static bool TryParseClass(string text, out int pitchClass)
    {
        pitchClass = text.Length > 0 && text[0] != ' ' ? Letters.IndexOf(text[0]) : -1;
        if (pitchClass < 0 || text.Length > 2) return false;
        if (text.Length == 2)
        {
            if (text[1] is not ('#' or 'b')) return false;
            pitchClass = (pitchClass + (text[1] == '#' ? 1 : 11)) % 12;
        }
        return true;
    }
}
