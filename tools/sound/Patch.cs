namespace Kestrune.Sound;

/// <summary>An instrument or a whole effect: layers of its own, and phrases played on other patches.</summary>
public sealed class Patch(string name, int line)
{
    public string Name => name;

    /// <summary>Where it stands in its source.</summary>
    public int Line => line;

    public List<Layer> Layers { get; } = [];
    public List<Phrase> Phrases { get; } = [];

    /// <summary>How loud the loudest tenth of a second shall be, in LUFS.</summary>
    public float Loudness { get; init; } = -20;

    /// <summary>Share of echo from the walls.</summary>
    public float Room { get; init; }

    /// <summary>Whether it has a tone that waits to be told its pitch.</summary>
    public bool WantsPitch =>
        Layers.Any(layer => layer.Pitches == null && layer.Wave != Wave.Noise)
        || Phrases.Any(phrase => phrase.Pitches == null && phrase.Patch.WantsPitch);

    private static readonly Curve NoPitch = new((0, 440));

    public float[] Render(Curve? pitch, float seconds, uint seed)
    {
        var sounds = new List<(float Start, float Volume, float[] Samples)>();
        uint part = seed * 977;
        foreach (Layer layer in Layers)
        {
            foreach ((float start, Curve own) in layer.Rhythm.Spread(layer.Pitches ?? [pitch ?? NoPitch]))
                sounds.Add((start, 1, Oscillator.Render(layer, own, seconds, ++part)));
        }
        foreach (Phrase phrase in Phrases)
        {
            foreach ((float start, Curve? own) in phrase.Rhythm.Spread(phrase.Pitches ?? [pitch]))
                sounds.Add((start, phrase.Volume, phrase.Patch.Render(own, phrase.Length, ++part)));
        }

        var mix = new float[sounds.Max(sound => (int)(sound.Start * Oscillator.SampleRate) + sound.Samples.Length)];
        foreach ((float start, float volume, float[] samples) in sounds)
        {
            int offset = (int)(start * Oscillator.SampleRate);
            for (int i = 0; i < samples.Length; i++) mix[offset + i] += volume * samples[i];
        }
        return mix;
    }
}
