using System.Numerics;

namespace Kestrune.Skill.SkillSystem;

public static class BezierCurve
{
    /// <summary>
    /// The point after a share of the way from <paramref name="p0"/> to <paramref name="p2"/>, bent towards <paramref
    /// name="p1"/>.
    /// </summary>
    public static Vector2 Bezier(Vector2 p0, Vector2 p1, Vector2 p2, float t) =>
        Vector2.Lerp(Vector2.Lerp(p0, p1, t), Vector2.Lerp(p1, p2, t), t);

    /// <summary>The point towards which a flight from a to b bends.</summary>
    /// <param name="curve">How far it bends to its left, as a part of the way.</param>
    /// <param name="midOffset">Where on the way the bend is strongest.</param>
    public static Vector2 GetMiddlePos(Vector2 a, Vector2 b, float curve, float midOffset)
    {
        Vector2 way = b - a;
        return a + way * Math.Clamp(midOffset, 0, 1) + curve * new Vector2(-way.Y, way.X);
    }
}
