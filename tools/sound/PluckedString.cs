namespace Kestrune.Sound;

/// <summary>A string as a loop that is smoothed on every round: bright when plucked, soft when it rings.</summary>
public static class PluckedString
{
    public static void Add(float[] samples, float hertz, ref Noise random)
    {
        // High strings make more rounds a second, so each round may dull them less.
        float smoothing = MathF.Min(0.5f, 0.5f * MathF.Sqrt(250 / hertz));

        // Smoothing delays by its share of a sample; what is left of the fraction is read between two samples.
        float period = Oscillator.SampleRate / hertz - smoothing;
        int length = (int)period;
        float fraction = period - length;
        var loop = new float[length + 1];

        // Plucked at a fifth of its length, by a soft finger, with a little scratch. Without a mean, which would never die away.
        float previous = 0, mean = 0;
        for (int i = 0; i < loop.Length; i++)
        {
            float pull = i < loop.Length / 5 ? 0.8f : -0.2f;
            previous += 0.45f * (pull + 0.12f * random.Next() - previous);
            loop[i] = previous;
            mean += previous / loop.Length;
        }
        for (int i = 0; i < loop.Length; i++) loop[i] = 0.9f * (loop[i] - mean);

        int at = 0;
        float last = 0;
        for (int i = 0; i < samples.Length; i++)
        {
            int next = at + 1 == loop.Length ? 0 : at + 1;
            float value = loop[next] * (1 - fraction) + loop[at] * fraction;
            samples[i] += value;
            loop[at] = 0.997f * (value + smoothing * (last - value));
            last = value;
            at = next;
        }
    }
}
