namespace Kestrune.Sound;

/// <summary>A chord by its usual name: "G", "Am7", "D/F#".</summary>
public sealed record Chord(int Root, int[] Tones, int Bass)
{
    private static readonly Dictionary<string, int[]> Kinds = new()
    {
        [""] = [0, 4, 7], ["m"] = [0, 3, 7], ["7"] = [0, 4, 7, 10], ["m7"] = [0, 3, 7, 10], ["maj7"] = [0, 4, 7, 11],
        ["sus4"] = [0, 5, 7], ["sus2"] = [0, 2, 7], ["add9"] = [0, 2, 4, 7], ["6"] = [0, 4, 7, 9], ["dim"] = [0, 3, 6], ["5"] = [0, 7],
    };

    // Semitones from the root to the first seven steps; the chord's own third, fifth and seventh replace these.
    private static readonly int[] Scale = [0, 2, 4, 5, 7, 9, 10];

    public static Chord? Parse(string name)
    {
        string[] halves = name.Split('/');
        int letters = halves[0].Length > 1 && halves[0][1] is '#' or 'b' ? 2 : 1;
        if (halves.Length > 2 || !Pitch.TryParseClass(halves[0][..Math.Min(letters, halves[0].Length)], out int root)) return null;
        if (!Kinds.TryGetValue(halves[0][letters..], out int[]? tones)) return null;
        int bass = root;
        return halves.Length == 1 || Pitch.TryParseClass(halves[1], out bass) ? new Chord(root, tones, bass) : null;
    }

    /// <summary>The first note of that pitch class at or above <paramref name="floor"/>.</summary>
    public static int Above(int pitchClass, int floor) => floor + ((pitchClass - floor) % 12 + 12) % 12;

    /// <summary>Step 1 is the root, 3 the third, 8 the root again an octave higher.</summary>
    public int Step(int step, int floor)
    {
        int inOctave = (step - 1) % 7;
        int semitones = inOctave switch
        {
            2 => Tones.FirstOrDefault(tone => tone is 3 or 4, 5),
            4 => Tones.FirstOrDefault(tone => tone is 6 or 7, 7),
            6 => Tones.FirstOrDefault(tone => tone is 10 or 11, 10),
            _ => Scale[inOctave],
        };
        return Above(Root, floor) + semitones + 12 * ((step - 1) / 7);
    }

    /// <summary>The chord's notes from <paramref name="floor"/> up, in whatever order they lie: neighbouring chords stay close.</summary>
    public int[] Upwards(int floor) => [.. Tones.Select(tone => Above(Root + tone, floor)).Order()];
}
