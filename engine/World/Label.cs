using System.Numerics;

namespace Kestrune.Engine;

/// <summary>A few characters in the world, such as a number over somebody's head. The object lies in their middle.</summary>
public sealed class Label : WorldRenderer
{
    private static readonly Color Ink = new(0x3a, 0x23, 0x38);

    private readonly TextLayout _layout = new();
    private bool _stale = true;

    [TemplateName("text")]
    public string Content
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            _stale = true;
        }
    } = "";

    /// <summary>Height of the letters in picture units.</summary>
    public float FontSize { get; set { field = value; _stale = true; } } = 24;

    /// <summary>Thickness of the line around the letters, in picture units.</summary>
    public float Outline { get; set; }
    public Color OutlineColor { get; set; } = Ink;

    /// <summary>Thickness of a dark line around the outline, for a light one.</summary>
    public float Edge { get; set; }

    /// <summary>How far the outline is drawn once more below the letters, which makes them stand out.</summary>
    public float Shadow { get; set; }

    protected internal override void Draw(DrawList list, Camera camera, in Matrix3x2 toCanvas)
    {
        if (Content.Length == 0 || Color.A == 0 || !Textures.Device.IsVisible) return;
        if (_stale) _layout.Set(Content, new TextStyle(FontSize, Color.White, true), false, float.PositiveInfinity);
        _stale = false;

        // The camera's usual zoom: letters that grow for a moment shall not be drawn anew for every size on the way.
        float pixels = camera.PixelsPerUnit / SpriteRenderer.PictureUnits * Screen.TextPixelsPerUnit;
        Matrix3x2 plane = Matrix3x2.CreateScale(1 / SpriteRenderer.PictureUnits) * toCanvas;
        // What lies below the letters must fade sooner, or it would show through them.
        float strength = Color.A / 255f;
        Color line = OutlineColor.WithAlpha(OutlineColor.A / 255f * strength * strength);
        Color outermost = Edge > 0 ? Ink.WithAlpha(MathF.Pow(strength, 4)) : line;
        if (Shadow > 0) DrawGlyphs(list, Matrix3x2.CreateTranslation(0, -Shadow) * plane, pixels, Outline + Edge, outermost);
        if (Edge > 0) DrawGlyphs(list, plane, pixels, Outline + Edge, outermost);
        if (Outline > 0) DrawGlyphs(list, plane, pixels, Outline, line);
        DrawGlyphs(list, plane, pixels, 0, Color);
    }

    private void DrawGlyphs(DrawList list, in Matrix3x2 plane, float pixels, float outline, Color colour)
    {
        IReadOnlyList<PlacedGlyph> glyphs = _layout.Glyphs;
        float left = -_layout.Size.X / 2, top = _layout.Size.Y / 2;
        for (int i = 0; i < glyphs.Count; i++)
        {
            PlacedGlyph placed = glyphs[i];
            Glyph glyph = GlyphCache.Get(placed.Rune, FontSize * pixels, true, outline * pixels);
            if (glyph.Region.IsEmpty) continue;
            float x = left + placed.X + glyph.X / pixels, y = top - placed.Baseline - glyph.Y / pixels;
            float width = glyph.Width / pixels, height = glyph.Height / pixels;
            list.Quad(plane, new Box(x, y - height, width, height), glyph.Region, colour, Look);
        }
    }
}
