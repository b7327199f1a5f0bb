/*
 * Renders an effect to one finished channel, and holds the level and trim steps that scores share.
 * Effect adds the echoes and cuts the lowest bass before it measures loudness, so that the gain
 * accounts for both. Level changes its arrays in place; Trim returns new ones.
 */
namespace Kestrune.Sound;

/// <summary>The last step of every sound: the wanted loudness, and peaks that bend instead of breaking.</summary>
public static class Master
{
    private const float Knee = 0.6f, Ceiling = 0.9f;

    public static float[] Effect(Patch patch)
    {
        float[] dry = patch.Render(null, 0.2f, 1);
        if (patch.Room > 0)
        {
            // The echoes come out only as long as their input, so a second of silence is added for
            // them to ring in.
            Array.Resize(ref dry, dry.Length + Oscillator.SampleRate);
            (float[] left, float[] right) = new Reverb(0.8f).Render(dry);
            for (int i = 0; i < dry.Length; i++) dry[i] += patch.Room * (left[i] + right[i]);
        }
        Filter.Apply(dry, Filter.Kind.High, new Curve((0, 30)), 0.7f);
        Level(patch.Loudness - Loudness.Peak(dry), dry);
        return Trim(dry)[0];
    }

    public static void Level(float decibels, params float[][] channels)
    {
        float gain = MathF.Pow(10, decibels / 20);
        foreach (float[] samples in channels)
        {
            for (int i = 0; i < samples.Length; i++)
            {
                float value = samples[i] * gain, size = MathF.Abs(value);
                // Up to 0.6 the value stays as it is; above, the excess bends towards 0.9. A size
                // of 0.9 becomes 0.6 + 0.3 * tanh(1), about 0.83.
                if (size > Knee) value = MathF.CopySign(Knee + (Ceiling - Knee) * MathF.Tanh((size - Knee) / (Ceiling - Knee)), value);
                samples[i] = value;
            }
        }
    }

    /// <summary>Cuts what nobody hears at the end, and fades into the cut.</summary>
    public static float[][] Trim(params float[][] channels)
    {
        const int fade = Oscillator.SampleRate / 200;
        // The latest end of all channels counts, so they stay equally long. Pure silence gives -1
        // + 1 = 0.
        int end = channels.Max(samples => Array.FindLastIndex(samples, sample => MathF.Abs(sample) > 0.001f)) + 1;
        int length = Math.Min(channels[0].Length, end + fade);
        return [.. channels.Select(samples =>
        {
            float[] cut = samples[..length];
            for (int i = 0; i < Math.Min(fade, length); i++) cut[^(i + 1)] *= (float)i / fade;
            return cut;
        })];
    }
}
