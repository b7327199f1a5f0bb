using System.Numerics;

namespace Kestrune.Engine;

/// <summary>The turning points of punches and shakes, measured from the place of rest.</summary>
internal static class Swings
{
    public static Vector2[] Punch(Vector2 punch, float count, float elasticity)
    {
        var turns = new Vector2[Math.Max(1, (int)count)];
        for (int i = 0; i < turns.Length; i++) turns[i] = punch * Calm(i, turns.Length) * (i % 2 == 0 ? 1 : -elasticity);
        return turns;
    }

    public static Vector2[] Shake(Vector2 strength, float count, float randomness, bool fadeOut)
    {
        var turns = new Vector2[Math.Max(2, (int)count)];
        // A shake along one axis begins along it, or it could stay across it for good.
        float degrees = strength.Y == 0 ? 0 : strength.X == 0 ? 90 : Chance.Looks.Range(0f, 360f);
        for (int i = 0; i < turns.Length; i++)
        {
            (float sin, float cos) = MathF.SinCos(float.DegreesToRadians(degrees));
            turns[i] = strength * new Vector2(cos, sin) * (fadeOut ? Calm(i, turns.Length) : 1);
            degrees += 180 + Chance.Looks.Range(-randomness, randomness);
        }
        return turns;
    }

    private static float Calm(int index, int count) => 1 - index / (float)count;
}
