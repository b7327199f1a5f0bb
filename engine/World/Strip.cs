using System.Numerics;

namespace Kestrune.Engine;

/// <summary>A picture laid side by side with itself.</summary>
internal static class Strip
{
    /// <summary>
    /// Fills the stretch between <paramref name="from"/> and <paramref name="to"/> with copies of a region, each as large
    /// as <paramref name="first"/>, which says where one of them lies. What reaches beyond the stretch is cut.
    /// </summary>
    public static void Draw(
        DrawList list, in Matrix3x2 plane, float from, float to, Box first, in TextureRegion region, Color colour, Look look)
    {
        float du = (region.U1 - region.U0) / first.Width;
        for (float x = first.X + MathF.Floor((from - first.X) / first.Width) * first.Width; x < to; x += first.Width)
        {
            float left = Math.Max(x, from), right = Math.Min(x + first.Width, to);
            if (right <= left) continue;
            var part = region with { U0 = region.U0 + (left - x) * du, U1 = region.U0 + (right - x) * du };
            list.Quad(plane, new Box(left, first.Y, right - left, first.Height), part, colour, look);
        }
    }
}
