using System.Numerics;

namespace Kestrune.Engine;

/// <summary>What a fight must know of a figure, in world units from its feet. Derived from the drawn figure.</summary>
/// <param name="Head">Above the head, where bars and numbers float.</param>
/// <param name="Muzzle">Where its bullets start.</param>
/// <param name="Centre">Where others aim.</param>
/// <param name="BoxCorner">Lower left corner of the body, without weapon, cape and tail.</param>
/// <param name="BoxSize">Size of the body.</param>
/// <param name="Reach">From its middle to the end of its wings or whatever is furthest, without the weapon.</param>
public sealed record FigureInfo(Vector2 Head, Vector2 Muzzle, Vector2 Centre, Vector2 BoxCorner, Vector2 BoxSize, float Reach);
