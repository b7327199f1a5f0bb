using System.Numerics;

namespace Kestrune.Skill.SkillSystem;

/// <summary>Points of curved flights; t is the share of the way that lies behind.</summary>
public static class BezierCurve
{
    public static Vector2 Bezier(Vector2 p0, Vector2 p1, float t) => Vector2.Lerp(p0, p1, t);

    /// <summary>From the first point to the last, bent towards the one between.</summary>
    public static Vector2 Bezier(Vector2 p0, Vector2 p1, Vector2 p2, float t) => Bezier(Bezier(p0, p1, t), Bezier(p1, p2, t), t);

    /// <summary>The same for any number of points, at least one.</summary>
    public static Vector2 Bezier(IReadOnlyList<Vector2> points, float t) =>
        points.Count < 2 ? points[0] : Bezier([.. points.Zip(points.Skip(1), (from, to) => Bezier(from, to, t))], t);

    /// <summary>The point towards which a flight from a to b bends.</summary>
    /// <param name="curve">How far it bends to its left, as a part of the way.</param>
    /// <param name="midOffset">Where on the way the bend is strongest.</param>
    public static Vector2 GetMiddlePos(Vector2 a, Vector2 b, float curve, float midOffset)
    {
        Vector2 way = b - a;
        return a + way * Math.Clamp(midOffset, 0, 1) + curve * new Vector2(-way.Y, way.X);
    }
}
