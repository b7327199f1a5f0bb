using System.Numerics;

namespace Kestrune.Skill.SkillSystem;

/// <summary>Directions as degrees around the z axis: 0 points up, more turns counter-clockwise.</summary>
public static class RotationUtil
{
    private const float Degrees = 180 / MathF.PI;

    /// <summary>The angle that points from one place to the other, 360 when they are the same.</summary>
    public static float LookAtTarget(Vector2 position, Vector2 target) => LookAtTarget(position, target, out _);

    public static float LookAtTarget(Vector2 position, Vector2 target, out Vector2 direction)
    {
        direction = Direction(target - position);
        return 360 - MathF.Atan2(direction.X, direction.Y) * Degrees;
    }

    /// <summary>Of length 1, or 0 for a way too short to point anywhere.</summary>
    public static Vector2 Direction(Vector2 way) => way.Length() <= 1e-5f ? Vector2.Zero : Vector2.Normalize(way);

    /// <summary>One step of whoever steers for a point but can only turn so many degrees a step.</summary>
    public static void RotationToTarget(Vector2 point, float speed, float angleSpeed, float deltaTime, ref Vector2 curPos,
        ref float angle)
    {
        float turn = (LookAtTarget(curPos, point) - angle) % 360;
        // The shorter way round.
        if (turn > 180) turn -= 360;
        if (turn < -180) turn += 360;
        angle += Math.Clamp(turn, -angleSpeed, angleSpeed);
        curPos += Facing(angle) * speed * deltaTime;
    }

    /// <summary>A point on a circle. Here 0 is at its top and more goes clockwise.</summary>
    public static Vector2 RotateAround(Vector2 point, float radius, float angled) => point + Facing(-angled) * radius;

    public static Vector2 Facing(float angle)
    {
        (float sin, float cos) = MathF.SinCos(angle / Degrees);
        return new Vector2(-sin, cos);
    }
}
