namespace Kestrune.Sound;

/// <summary>When the sounds of a line start: the first after <see cref="Start"/>, each next one a step later. Times in seconds.</summary>
public sealed record Rhythm(float Start, Curve Step, int Times)
{
    public static Rhythm Read(Settings settings) => new(
        settings.Number("start", 0) / 1000,
        settings.Curve("step") ?? new Curve((0, 100)),
        (int)settings.Number("times", 1));

    /// <summary>The starts of a row of pitches, played through <see cref="Times"/> times. The step may grow or shrink on the way.</summary>
    public IEnumerable<(float Start, T Pitch)> Spread<T>(T[] pitches)
    {
        float time = 0;
        for (int i = 0; i < pitches.Length * Times; i++)
        {
            yield return (Start + time, pitches[i % pitches.Length]);
            time += Step.At(time) / 1000;
        }
    }
}
