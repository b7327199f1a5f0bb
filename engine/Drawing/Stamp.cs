using System.Numerics;

namespace Kestrune.Engine;

/// <summary>Puts pictures on one plane in one colour: whole, cut, as a pie, or stretched between their borders.</summary>
/// <param name="Matrix">From the plane to the canvas.</param>
internal readonly record struct Stamp(DrawList List, Matrix3x2 Matrix, Color Colour, Look Look)
{
    private const float Hairline = 0.001f;

    public void Whole(Box area, in TextureRegion region) => List.Quad(Matrix, area, region, Colour, Look);

    /// <summary>Of a picture that covers the area, what lies within <paramref name="seen"/>.</summary>
    public void Part(Box area, in TextureRegion region, Box seen)
    {
        Box part = area.Intersect(seen);
        if (part.Width >= Hairline && part.Height >= Hairline) Whole(part, region.Cut(area, part));
    }

    /// <summary>Nine pieces, of which the corners keep their size.</summary>
    public void Sliced(Box area, in TextureRegion region, Picture picture, Box seen)
    {
        Insets slice = picture.Slice;
        // A rectangle smaller than the borders shrinks them instead of turning them inside out.
        float roomAcross = area.Width / Math.Max(1, slice.Left + slice.Right);
        float roomDown = area.Height / Math.Max(1, slice.Top + slice.Bottom);
        float scale = Math.Min(1, Math.Min(roomAcross, roomDown));

        ReadOnlySpan<float> x = [area.X, area.X + slice.Left * scale, area.Right - slice.Right * scale, area.Right];
        ReadOnlySpan<float> y = [area.Top, area.Top - slice.Top * scale, area.Y + slice.Bottom * scale, area.Y];
        ReadOnlySpan<float> u = [0, slice.Left / picture.Width, 1 - slice.Right / picture.Width, 1];
        ReadOnlySpan<float> v = [0, slice.Top / picture.Height, 1 - slice.Bottom / picture.Height, 1];
        for (int row = 0; row < 3; row++)
        {
            for (int column = 0; column < 3; column++)
            {
                var piece = new Box(x[column], y[row + 1], x[column + 1] - x[column], y[row] - y[row + 1]);
                Part(piece, region.Part(u[column], v[row], u[column + 1], v[row + 1]), seen);
            }
        }
    }

    /// <summary>A share of a turn from twelve o'clock, cut into eighths whose outer corners run along the area's edge.</summary>
    public void Pie(Box area, in TextureRegion region, float share)
    {
        const float eighth = 1 / 8f;
        share = Math.Min(share, 1);
        (Vector2 middle, Vector2 middleUv) = Corner(area, region, new Vector2(0.5f));
        for (float from = 0; from < share; from += eighth)
        {
            (Vector2 start, Vector2 startUv) = Corner(area, region, OnEdge(from));
            (Vector2 end, Vector2 endUv) = Corner(area, region, OnEdge(Math.Min(share, from + eighth)));
            List.Triangle(middle, middleUv, start, startUv, end, endUv, region.Texture, Colour, Look);
        }
    }

    /// <summary>Where a clock's hand leaves the square from 0 to 1.</summary>
    private static Vector2 OnEdge(float turn)
    {
        (float sin, float cos) = MathF.SinCos(turn * MathF.Tau);
        float reach = 0.5f / Math.Max(Math.Abs(sin), Math.Abs(cos));
        return new Vector2(0.5f + sin * reach, 0.5f + cos * reach);
    }

    /// <param name="at">From 0 to 1, counted from the lower left.</param>
    private (Vector2 Position, Vector2 Uv) Corner(Box area, in TextureRegion region, Vector2 at) => (
        Vector2.Transform(new Vector2(area.X + at.X * area.Width, area.Y + at.Y * area.Height), Matrix),
        new Vector2(float.Lerp(region.U0, region.U1, at.X), float.Lerp(region.V1, region.V0, at.Y)));
}
