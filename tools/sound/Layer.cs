namespace Kestrune.Sound;

public enum Wave { Sine, Triangle, Saw, Pulse, Noise, Pluck }

/// <summary>One tone or noise of a patch: what swings, how its pitch moves, how it swells and fades, what is filtered away.</summary>
public sealed class Layer
{
    public required Wave Wave { get; init; }

    /// <summary>Its own pitches. Null: it takes the pitch that is played.</summary>
    public Curve[]? Pitches { get; init; }
    public required Rhythm Rhythm { get; init; }
    public float Volume { get; init; }

    /// <summary>Factor on the pitch: an overtone, or a slide into the note.</summary>
    public Curve? Ratio { get; init; }

    // Seconds. A layer without sustain rings out by itself, however short the note.
    public float Attack { get; init; }
    public float Hold { get; init; }
    public float Decay { get; init; }
    public float Sustain { get; init; }
    public float Release { get; init; }

    public (float Hertz, float Cents) Vibrato { get; init; }
    public (float Hertz, float Depth) Tremolo { get; init; }
    public (float Ratio, float Depth) Modulator { get; init; }
    public (float Count, float Cents) Voices { get; init; }
    public float PulseWidth { get; init; }
    public float Drive { get; init; }

    public Curve? Low { get; init; }
    public Curve? High { get; init; }
    public Curve? Band { get; init; }
    public float Resonance { get; init; }

    public static Layer Read(Wave wave, Settings settings)
    {
        float decay = settings.Number("decay", 200);
        float sustain = settings.Number("sustain", 0);
        return new Layer
        {
            Wave = wave,
            Pitches = settings.Curves("pitch"),
            Rhythm = Rhythm.Read(settings),
            Volume = settings.Number("volume", 1),
            Ratio = settings.Curve("ratio"),
            Attack = settings.Number("attack", 1) / 1000,
            Hold = settings.Number("hold", 0) / 1000,
            Decay = decay / 1000,
            Sustain = sustain,
            Release = settings.Number("release", sustain > 0 ? 80 : 0) / 1000,
            Vibrato = settings.Pair("vibrato"),
            Tremolo = settings.Pair("tremolo"),
            Modulator = settings.Pair("fm"),
            Voices = settings.Pair("voices"),
            PulseWidth = settings.Number("width", 0.5f),
            Drive = settings.Number("drive", 0),
            Low = settings.Curve("low"),
            High = settings.Curve("high"),
            Band = settings.Curve("band"),
            Resonance = settings.Number("q", 0.7f),
        };
    }
}
