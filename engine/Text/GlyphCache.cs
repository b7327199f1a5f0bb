using SkiaSharp;

namespace Kestrune.Engine;

/// <summary>The pixels of one character, and where they lie around the pen, in pixels with y down.</summary>
public readonly record struct Glyph(TextureRegion Region, float X, float Y, float Width, float Height);

/// <summary>Characters drawn once for each size, white, to be tinted where they are used.</summary>
public static class GlyphCache
{
    private readonly record struct Key(int Rune, int HalfPixels, int OutlineTenths, bool Bold);

    private static readonly Dictionary<Key, Glyph> _glyphs = [];

    /// <param name="outline">Thickness around the character in pixels; 0 for the character itself.</param>
    public static Glyph Get(int rune, float pixelSize, bool bold, float outline = 0)
    {
        var key = new Key(rune, (int)MathF.Round(pixelSize * 2), (int)MathF.Round(outline * 10), bold);
        if (_glyphs.TryGetValue(key, out Glyph glyph)) return glyph;
        return _glyphs[key] = Draw(rune, Math.Max(1, key.HalfPixels) / 2f, bold, key.OutlineTenths / 10f);
    }

    public static void Clear() => _glyphs.Clear();

    private static Glyph Draw(int rune, float pixelSize, bool bold, float outline)
    {
        if (!Textures.Device.IsVisible || rune is ' ' or '\t' or 0x3000) return default;
        using var font = new SKFont(Fonts.FaceOf(rune, bold), pixelSize) { Subpixel = true, Edging = SKFontEdging.Antialias, Hinting = SKFontHinting.None };
        using SKPath? path = font.GetTextPath(char.ConvertFromUtf32(rune), SKPoint.Empty);
        if (path == null || path.IsEmpty) return default;

        SKRect bounds = path.Bounds;
        int left = (int)MathF.Floor(bounds.Left - outline) - 1, top = (int)MathF.Floor(bounds.Top - outline) - 1;
        int width = (int)MathF.Ceiling(bounds.Right + outline) + 1 - left, height = (int)MathF.Ceiling(bounds.Bottom + outline) + 1 - top;
        using var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear(SKColors.Transparent);
        canvas.Translate(-left, -top);
        using var paint = new SKPaint { Color = SKColors.White, IsAntialias = true };
        if (outline > 0)
        {
            paint.Style = SKPaintStyle.StrokeAndFill;
            paint.StrokeWidth = outline * 2;
            paint.StrokeJoin = SKStrokeJoin.Round;
        }
        canvas.DrawPath(path, paint);
        canvas.Flush();
        return new Glyph(Textures.Add(bitmap), left, top, width, height);
    }
}
