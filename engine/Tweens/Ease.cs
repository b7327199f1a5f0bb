namespace Kestrune.Engine;

/// <summary>How a movement gathers and loses speed.</summary>
public enum Ease
{
    Linear,
    InSine, OutSine, InOutSine,
    InQuad, OutQuad, InOutQuad,
    InCubic, OutCubic, InOutCubic,
    InQuart, OutQuart, InOutQuart,
    InQuint, OutQuint, InOutQuint,
    InCirc, OutCirc, InOutCirc,
    InExpo, OutExpo, InOutExpo,
    InBack, OutBack, InOutBack,
    InElastic, OutElastic, InOutElastic,
    InBounce, OutBounce, InOutBounce,
}

/// <summary>The curve of each ease.</summary>
public static class Easing
{
    private const float Overshoot = 1.70158f;

    /// <summary>After the linear one, <see cref="Ease"/> lists each of these curves in each of these ways.</summary>
    private enum Curve { Sine, Quad, Cubic, Quart, Quint, Circ, Expo, Back, Elastic, Bounce }
    private enum Way { In, Out, InOut, Count }

    /// <summary>The share of the way that is done after this share of the time; some curves pass the goal on the way.</summary>
    public static float At(Ease ease, float t)
    {
        if (t <= 0) return 0;
        if (t >= 1) return 1;
        if (ease == Ease.Linear) return t;
        (int row, int column) = Math.DivRem(ease - Ease.InSine, (int)Way.Count);
        var curve = (Curve)row;
        return (Way)column switch
        {
            Way.In => In(curve, t),
            Way.Out => 1 - In(curve, 1 - t),
            _ => t < 0.5f ? In(curve, t * 2) / 2 : 1 - In(curve, 2 - t * 2) / 2,
        };
    }

    private static float In(Curve curve, float t) => curve switch
    {
        Curve.Sine => 1 - MathF.Cos(t * MathF.PI / 2),
        Curve.Quad => t * t,
        Curve.Cubic => t * t * t,
        Curve.Quart => t * t * t * t,
        Curve.Quint => t * t * t * t * t,
        Curve.Circ => 1 - MathF.Sqrt(1 - t * t),
        Curve.Expo => MathF.Pow(2, 10 * (t - 1)),
        Curve.Back => t * t * ((Overshoot + 1) * t - Overshoot),
        Curve.Elastic => -MathF.Pow(2, 10 * (t - 1)) * MathF.Sin((t - 1.075f) * MathF.Tau / 0.3f),
        _ => 1 - Bounce(1 - t),
    };

    private static float Bounce(float t)
    {
        const float strength = 7.5625f, unit = 2.75f;
        return t switch
        {
            < 1 / unit => strength * t * t,
            < 2 / unit => strength * (t -= 1.5f / unit) * t + 0.75f,
            < 2.5f / unit => strength * (t -= 2.25f / unit) * t + 0.9375f,
            _ => strength * (t -= 2.625f / unit) * t + 0.984375f,
        };
    }
}
