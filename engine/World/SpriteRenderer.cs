using System.Numerics;

namespace Kestrune.Engine;

/// <summary>A picture in the world; 100 picture units are one world unit, and its pivot lies on the object.</summary>
public sealed class SpriteRenderer : WorldRenderer
{
    public const float PictureUnits = 100;

    public Sprite? Sprite { get; set; }

    public string Picture
    {
        get => Sprite?.Key ?? "";
        set => Sprite = Sprites.Find(value);
    }

    public bool Flip { get; set; }

    /// <summary>Width in picture units from the left edge on, 0 for the picture's own. Its slice keeps the ends in shape.</summary>
    public float Width { get; set; }

    protected internal override void Draw(DrawList list, Camera camera, in Matrix3x2 toCanvas)
    {
        if (Sprite == null || Color.A == 0) return;
        TextureRegion region = Sprite.Region(toCanvas.ScaleAlongX() / PictureUnits * Screen.PixelsPerUnit);
        if (region.IsEmpty) return;
        if (Flip) region = region with { U0 = region.U1, U1 = region.U0 };
        var pivot = Sprite.Picture.Pivot;
        float left = -pivot.X / PictureUnits, bottom = (pivot.Y - Sprite.Height) / PictureUnits;
        var area = new Box(left, bottom, Sprite.Width / PictureUnits, Sprite.Height / PictureUnits);
        if (Width > 0) DrawStretched(list, toCanvas, area, region, Sprite.Picture.Slice);
        else list.Quad(toCanvas, area, region, Color, Look);
    }

    private void DrawStretched(DrawList list, in Matrix3x2 toCanvas, Box area, in TextureRegion region, Insets slice)
    {
        // What is narrower than its two ends shrinks them.
        float ends = MathF.Min(1, Width / MathF.Max(1, slice.Left + slice.Right)), du = (region.U1 - region.U0) / Sprite!.Width;
        ReadOnlySpan<float> x = [0, slice.Left * ends, Width - slice.Right * ends, Width];
        ReadOnlySpan<float> u = [region.U0, region.U0 + slice.Left * du, region.U1 - slice.Right * du, region.U1];
        for (int i = 0; i < 3; i++)
        {
            float width = x[i + 1] - x[i];
            if (width <= 0.01f) continue;
            Box piece = area with { X = area.X + x[i] / PictureUnits, Width = width / PictureUnits };
            list.Quad(toCanvas, piece, region with { U0 = u[i], U1 = u[i + 1] }, Color, Look);
        }
    }
}
