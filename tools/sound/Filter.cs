/*
 * Works in place on one buffer with two running states that start at zero on each call, so a sound
 * must be passed whole, not in pieces. The coefficients follow the frequency curve in steps of 32
 * samples; a flat curve is read once.
 */
namespace Kestrune.Sound;

/// <summary>A state variable filter: it stays stable while its frequency sweeps.</summary>
public static class Filter
{
    public enum Kind { Low, High, Band }

    public static void Apply(float[] samples, Kind kind, Curve frequency, float resonance)
    {
        float first = 0, second = 0, damping = 1 / resonance;
        float a1 = 0, a2 = 0, a3 = 0;
        for (int i = 0; i < samples.Length; i++)
        {
            if (i == 0 || (i % 32 == 0 && !frequency.IsFlat))
            {
                // The tangent below grows without bound towards half the sample rate, so the
                // cutoff stops at 0.45 of it, 19845 Hz.
                float hertz = Math.Clamp(frequency.At((float)i / Oscillator.SampleRate), 10, 0.45f * Oscillator.SampleRate);
                float g = MathF.Tan(MathF.PI * hertz / Oscillator.SampleRate);
                a1 = 1 / (1 + g * (g + damping));
                a2 = g * a1;
                a3 = g * a2;
            }
            float input = samples[i];
            float v3 = input - second;
            float band = a1 * first + a2 * v3;
            float low = second + a2 * first + a3 * v3;
            first = 2 * band - first;
            second = 2 * low - second;
            samples[i] = kind switch
            {
                Kind.Low => low,
                Kind.Band => band * damping,
                _ => input - damping * band - low,
            };
        }
    }
}
