using System.Diagnostics;
using SkiaSharp;

namespace Kestrune.Engine;

/// <summary>The pixels of one character, and where they lie around the pen, in pixels with y down.</summary>
public readonly record struct Glyph(TextureRegion Region, float X, float Y, float Width, float Height);

/// <summary>
/// Characters drawn once for each size, white, to be tinted where they are used. The first few new ones of a frame are drawn at
/// once, so that a number that changes never flickers; a page of them is left to the painters.
/// </summary>
public static class GlyphCache
{
    private readonly record struct Key(int Rune, int HalfPixels, int OutlineTenths, bool Bold);

    private static readonly TimeSpan _timeOfAFrame = TimeSpan.FromMilliseconds(1);

    /// <summary>None while a painter is at it.</summary>
    private static readonly Dictionary<Key, Glyph?> _glyphs = [];
    private static TimeSpan _spent;

    /// <param name="outline">Thickness around the character in pixels; 0 for the character itself.</param>
    public static Glyph Get(int rune, float pixelSize, bool bold, float outline = 0)
    {
        var key = new Key(rune, (int)(pixelSize * 2 + 0.5f), (int)(outline * 10 + 0.5f), bold);
        if (!_glyphs.TryGetValue(key, out Glyph? glyph)) glyph = Make(key);
        if (glyph == null) Sprites.Misses++;
        return glyph.GetValueOrDefault();
    }

    public static void Clear() => _glyphs.Clear();

    internal static void BeginFrame() => _spent = default;

    private static Glyph? Make(Key key)
    {
        if (!Textures.Device.IsVisible || key.Rune is ' ' or '\t' or 0x3000) return _glyphs[key] = default(Glyph);

        SKPointI corner = default;
        void Keep(SKBitmap pixels) => _glyphs[key] = new Glyph(Textures.Add(pixels), corner.X, corner.Y, pixels.Width, pixels.Height);
        if (_spent > _timeOfAFrame)
        {
            Sprites.Order(char.ConvertFromUtf32(key.Rune), () => Paint(key, out corner), Keep);
            return _glyphs[key] = null;
        }

        long start = Stopwatch.GetTimestamp();
        using (SKBitmap pixels = Paint(key, out corner)) Keep(pixels);
        _spent += Stopwatch.GetElapsedTime(start);
        return _glyphs[key];
    }

    /// <param name="corner">Where the upper left pixel lies from the pen.</param>
    private static SKBitmap Paint(Key key, out SKPointI corner)
    {
        (float size, float outline) = (Math.Max(1, key.HalfPixels) / 2f, key.OutlineTenths / 10f);
        SKTypeface face = Fonts.FaceOf(key.Rune, key.Bold);
        using var font = new SKFont(face, size)
        {
            Subpixel = true, Edging = SKFontEdging.Antialias, Hinting = SKFontHinting.None,
            // Many a machine's only Chinese font has one weight, too thin for words on a picture.
            Embolden = key.Bold && face.FontWeight < (int)SKFontStyleWeight.SemiBold,
        };
        using SKPath path = font.GetTextPath(char.ConvertFromUtf32(key.Rune), SKPoint.Empty) ?? new SKPath();

        SKRect bounds = path.Bounds;
        corner = new SKPointI((int)MathF.Floor(bounds.Left - outline) - 1, (int)MathF.Floor(bounds.Top - outline) - 1);
        int width = (int)MathF.Ceiling(bounds.Right + outline) + 1 - corner.X;
        int height = (int)MathF.Ceiling(bounds.Bottom + outline) + 1 - corner.Y;
        var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear(SKColors.Transparent);
        canvas.Translate(-corner.X, -corner.Y);
        using var paint = new SKPaint { Color = SKColors.White, IsAntialias = true };
        if (outline > 0)
        {
            paint.Style = SKPaintStyle.StrokeAndFill;
            paint.StrokeWidth = outline * 2;
            paint.StrokeJoin = SKStrokeJoin.Round;
        }
        canvas.DrawPath(path, paint);
        return bitmap;
    }
}
