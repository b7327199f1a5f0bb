namespace Kestrune.Sound;

/// <summary>A value that glides through points (seconds, value) in equal ratios, as ears hear pitch and brightness.</summary>
public sealed class Curve(params (float Time, float Value)[] points)
{
    public bool IsFlat => points.Length == 1;

    public float At(float time)
    {
        for (int i = 1; i < points.Length; i++)
        {
            (float start, float from) = points[i - 1];
            (float end, float to) = points[i];
            if (time < end) return from * MathF.Pow(to / from, Math.Max(0, time - start) / (end - start));
        }
        return points[^1].Value;
    }
}
