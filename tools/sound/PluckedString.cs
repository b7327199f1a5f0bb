namespace Kestrune.Sound;

/// <summary>A string as a loop of noise that is smoothed on every round: bright when plucked, soft when it rings.</summary>
public static class PluckedString
{
    public static void Add(float[] samples, float hertz, ref Noise random)
    {
        // Smoothing delays by half a sample; what is left of the fraction is read between two samples.
        float period = Oscillator.SampleRate / hertz - 0.5f;
        int length = (int)period;
        float fraction = period - length;
        var loop = new float[length + 1];

        // A soft finger: noise without its highest tones, and without a mean, which would never die away.
        float previous = 0, mean = 0;
        for (int i = 0; i < loop.Length; i++)
        {
            previous += 0.5f * (random.Next() - previous);
            loop[i] = previous;
            mean += previous / loop.Length;
        }
        for (int i = 0; i < loop.Length; i++) loop[i] = 1.8f * (loop[i] - mean);

        int at = 0;
        float last = 0;
        for (int i = 0; i < samples.Length; i++)
        {
            int next = at + 1 == loop.Length ? 0 : at + 1;
            float value = loop[next] * (1 - fraction) + loop[at] * fraction;
            samples[i] += value;
            loop[at] = 0.4985f * (value + last);
            last = value;
            at = next;
        }
    }
}
