namespace Kestrune.Sound;

/// <summary>A piece of music, ready to be played.</summary>
public sealed class Score
{
    public required float SecondsPerBeat { get; init; }

    /// <summary>How far the off-beat eighths lag, as a share of a beat.</summary>
    public required float Swing { get; init; }
    public required float Loudness { get; init; }
    public required bool Loops { get; init; }

    /// <summary>Seconds until the room falls silent.</summary>
    public required float Room { get; init; }

    public float Beats { get; set; }
    public List<Note> Notes { get; } = [];

    /// <summary>An instrument with its place in the mix. <see cref="Floor"/> is the lowest note that chords are built from;
    /// their notes follow one another <see cref="Strum"/> seconds apart.</summary>
    public sealed record Part(Patch Patch, float Volume, float Pan, float Room, bool Wide, int Floor, float Strum);

    /// <summary>One sounded note. Without a pitch it is a drum that has its own.</summary>
    public readonly record struct Note(Part Part, int? Pitch, float Beat, float Beats, float Strength, float Delay);
}
