namespace Kestrune.Sound;

/// <summary>A small warm room: eight echoes that feed each other and lose their highs on the way.</summary>
public sealed class Reverb(float seconds)
{
    // Without common divisors, so that the echoes never fall on one another and ring.
    private static readonly int[] Lengths = [1031, 1327, 1523, 1871, 2137, 2411, 2713, 3011];
    private const float Damping = 0.35f;

    /// <summary>The echoes of <paramref name="input"/>, as long as it is; leave room for them at its end.</summary>
    public (float[] Left, float[] Right) Render(float[] input)
    {
        var left = new float[input.Length];
        var right = new float[input.Length];
        float[][] lines = [.. Lengths.Select(length => new float[length])];
        float[] gains = [.. Lengths.Select(length => MathF.Pow(10, -3f * length / Oscillator.SampleRate / seconds))];
        Span<int> at = stackalloc int[8];
        Span<float> soft = stackalloc float[8];
        Span<float> x = stackalloc float[8];
        for (int i = 0; i < input.Length; i++)
        {
            for (int k = 0; k < 8; k++)
            {
                soft[k] += (1 - Damping) * (lines[k][at[k]] - soft[k]);
                x[k] = soft[k] * gains[k];
            }
            left[i] = x[0] + x[2] - x[4] + x[6];
            right[i] = x[1] - x[3] + x[5] + x[7];

            // Every echo goes into every line (a Hadamard matrix), which makes a room of them within a few rounds.
            for (int half = 1; half < 8; half *= 2)
            {
                for (int k = 0; k < 8; k++)
                {
                    if ((k & half) != 0) continue;
                    (x[k], x[k | half]) = (x[k] + x[k | half], x[k] - x[k | half]);
                }
            }
            for (int k = 0; k < 8; k++)
            {
                lines[k][at[k]] = input[i] * 0.5f + x[k] * 0.35355339f;
                if (++at[k] == Lengths[k]) at[k] = 0;
            }
        }
        return (left, right);
    }
}
