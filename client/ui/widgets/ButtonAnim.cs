using System.Numerics;

namespace Kestrune.Client;

/// <summary>How a button looks while it is pressed, or afterwards, and how it gets there.</summary>
public sealed record ButtonAnim(Vector2 scale, Ease ease, float duration)
{
    public static readonly ButtonAnim Down = new(new Vector2(0.9f), Ease.Linear, 0.1f);
    public static readonly ButtonAnim Up = new(Vector2.One, Ease.OutElastic, 0.2f);
}
