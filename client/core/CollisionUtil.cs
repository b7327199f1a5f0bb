using System.Numerics;

namespace Kestrune.Client;

public static class CollisionUtil
{
    /// <summary>Each box is given relative to its owner: x and y lead from the owner to the lower left corner.</summary>
    public static bool CheckCollision(Vector2 pos1, Box rect1, Vector2 pos2, Box rect2) =>
        CheckCollision(
            rect1 with { X = rect1.X + pos1.X, Y = rect1.Y + pos1.Y },
            rect2 with { X = rect2.X + pos2.X, Y = rect2.Y + pos2.Y });

    /// <summary>Touching edges do not collide.</summary>
    public static bool CheckCollision(Box r1, Box r2) => r1.Overlaps(r2);
}
