using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>What the battle knows of a unit's model, in world units from its feet at size 1.</summary>
/// <param name="top">Where bars and numbers float.</param>
/// <param name="shoot">Where its shots start.</param>
/// <param name="center">Where others aim.</param>
/// <param name="rect">What can be hit.</param>
public sealed record EntityVertex(Vector2 top, Vector2 shoot, Vector2 center, Box rect)
{
    public static readonly EntityVertex Default = new(default, default, default, new Box(-0.1f, -0.1f, 0.2f, 0.2f));
}

/// <summary>What the battle knows of a shot's model.</summary>
/// <param name="rect">What hits, relative to the shot.</param>
/// <param name="shadowScale">Size of its shadow on the ground.</param>
public sealed record ProjectileVertex(Box rect, float shadowScale)
{
    public static readonly ProjectileVertex Default = new(new Box(-0.05f, -0.05f, 0.1f, 0.1f), 1);
}
