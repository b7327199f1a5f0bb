namespace Kestrune.Sound;

/// <summary>Loudness as ears judge it (ITU-R BS.1770): bass counts less, the upper middle more.</summary>
public static class Loudness
{
    /// <summary>The loudest tenth of a second, in LUFS: what decides how loud a short sound seems.</summary>
    public static float Peak(params float[][] channels) => Windows(0.1f, channels).Max();

    /// <summary>The mean of a whole piece, in LUFS, its pauses left out.</summary>
    public static float Mean(params float[][] channels)
    {
        float[] windows = Windows(0.4f, channels);
        float gate = Average(windows.Where(window => window > -70)) - 10;
        return Average(windows.Where(window => window > gate));

        static float Average(IEnumerable<float> levels) => 10 * MathF.Log10(levels.Average(level => MathF.Pow(10, level / 10)));
    }

    private static float[] Windows(float seconds, float[][] channels)
    {
        int hop = (int)(seconds * Oscillator.SampleRate / 4);
        var energy = new float[Math.Max(1, channels[0].Length / hop + 1) + 3];
        foreach (float[] channel in channels)
        {
            float[] weighted = Weight(channel);
            for (int i = 0; i < weighted.Length; i++) energy[i / hop + 3] += weighted[i] * weighted[i] / (4 * hop);
        }
        return [.. Enumerable.Range(0, energy.Length - 3)
            .Select(i => -0.691f + 10 * MathF.Log10(energy[i] + energy[i + 1] + energy[i + 2] + energy[i + 3] + 1e-12f))];
    }

    private static float[] Weight(float[] samples)
    {
        // The shelf above 1.5 kHz, then the slope below 60 Hz, worked out for this sample rate.
        double k = Math.Tan(Math.PI * 1681.974450955533 / Oscillator.SampleRate), q = 0.7071752369554196;
        double high = Math.Pow(10, 3.999843853973347 / 20), middle = Math.Pow(high, 0.4996667741545416), a0 = 1 + k / q + k * k;
        float[] shelf = Biquad(samples,
            (high + middle * k / q + k * k) / a0, 2 * (k * k - high) / a0, (high - middle * k / q + k * k) / a0,
            2 * (k * k - 1) / a0, (1 - k / q + k * k) / a0);

        k = Math.Tan(Math.PI * 38.13547087602444 / Oscillator.SampleRate);
        q = 0.5003270373238773;
        a0 = 1 + k / q + k * k;
        return Biquad(shelf, 1, -2, 1, 2 * (k * k - 1) / a0, (1 - k / q + k * k) / a0);
    }

    private static float[] Biquad(float[] samples, double b0, double b1, double b2, double a1, double a2)
    {
        var result = new float[samples.Length];
        double s1 = 0, s2 = 0;
        for (int i = 0; i < samples.Length; i++)
        {
            double x = samples[i], y = b0 * x + s1;
            s1 = b1 * x - a1 * y + s2;
            s2 = b2 * x - a2 * y;
            result[i] = (float)y;
        }
        return result;
    }
}
