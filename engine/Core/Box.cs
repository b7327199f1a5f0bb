/*
 * Plain geometry on immutable values: each operation returns a new box, and the far edges follow
 * from corner and size, which nothing keeps from being negative.
 */
using System.Numerics;

namespace Kestrune.Engine;

/// <summary>An upright rectangle; x and y are its lower left corner.</summary>
public readonly record struct Box(float X, float Y, float Width, float Height)
{
    public float Right => X + Width;
    public float Top => Y + Height;
    public Vector2 Center => new(X + Width / 2, Y + Height / 2);

    public static Box Around(Vector2 center, Vector2 size) => new(center.X - size.X / 2, center.Y - size.Y / 2, size.X, size.Y);

    /// <summary>
    /// Left and bottom edges count as inside, right and top do not, so boxes side by side never
    /// both claim a point.
    /// </summary>
    public bool Contains(Vector2 point) => point.X >= X && point.X < Right && point.Y >= Y && point.Y < Top;

    /// <summary>Touching edges do not overlap.</summary>
    public bool Overlaps(Box other) => X < other.Right && other.X < Right && Y < other.Top && other.Y < Top;

    public Box Intersect(Box other)
    {
        float x = Math.Max(X, other.X), y = Math.Max(Y, other.Y);
        // Boxes that lie apart give size 0, not a negative one: x from 0 to 2 against 5 to 9 gives
        // X 5, Width 0.
        return new Box(x, y, Math.Max(0, Math.Min(Right, other.Right) - x), Math.Max(0, Math.Min(Top, other.Top) - y));
    }

    public Box Union(Box other)
    {
        // A box of size 0 still stretches the result to its corner.
        float x = Math.Min(X, other.X), y = Math.Min(Y, other.Y);
        return new Box(x, y, Math.Max(Right, other.Right) - x, Math.Max(Top, other.Top) - y);
    }

    /// <summary>
    /// A negative margin shrinks unchecked: Width 4 with -3 gives -2.
    /// </summary>
    public Box Grow(float margin) => new(X - margin, Y - margin, Width + 2 * margin, Height + 2 * margin);

    /// <summary>The upright rectangle around this one after it was moved, scaled or turned.</summary>
    public Box Transform(in Matrix3x2 matrix)
    {
        Vector2 a = Vector2.Transform(new Vector2(X, Y), matrix), b = Vector2.Transform(new Vector2(Right, Y), matrix);
        Vector2 c = Vector2.Transform(new Vector2(X, Top), matrix), d = Vector2.Transform(new Vector2(Right, Top), matrix);
        // After a turn or mirroring any corner may be outermost, so all four are compared.
        Vector2 min = Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d)), max = Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d));
        return new Box(min.X, min.Y, max.X - min.X, max.Y - min.Y);
    }
}
