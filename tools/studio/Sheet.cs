/*
 * Holds a bitmap with a canvas on it, to which a command adds pictures, labels, filled areas and
 * posed figures before it saves the whole as PNG. The ground colour given at the start also
 * settles the colour of the labels. Callers may draw on Canvas directly, and need to restore any
 * transform they set, because Label, Fill and Draw work on top of the current one.
 */
using System.Numerics;
using SkiaSharp;

namespace Kestrune.Studio;

/// <summary>A picture that a command puts together from many, with labels that can be read on its ground.</summary>
internal sealed class Sheet : IDisposable
{
    public const float LabelSize = 11;

    /// <summary>The sum of the three channels above which a ground is light.</summary>
    private const int Light = 380;

    /// <summary>
    /// Shared by all sheets and therefore left out of Dispose. Being static, it also lets WidthOf
    /// measure labels before a sheet exists, which a layout needs to find the sheet's size.
    /// </summary>
    private static readonly SKFont Font = new(SKTypeface.Default, LabelSize);

    private readonly SKBitmap _bitmap;
    private readonly SKPaint _ink;

    public Sheet(float width, float height, SKColor ground)
    {
        _bitmap = new SKBitmap((int)width, (int)height);
        // For example #8fb7c9 adds up to 143 + 183 + 201 = 527, which is above 380, so its labels
        // are black.
        bool isLight = ground.Red + ground.Green + ground.Blue > Light;
        _ink = new SKPaint { Color = isLight ? SKColors.Black : SKColors.White, IsAntialias = true };
        Canvas = new SKCanvas(_bitmap);
        Canvas.Clear(ground);
    }

    public SKCanvas Canvas { get; }

    public static float WidthOf(string label) => Font.MeasureText(label);

    /// <summary>
    /// The y is the baseline of the text, so the letters stand above it.
    /// </summary>
    public void Label(string text, float x, float y, SKTextAlign align = SKTextAlign.Center) =>
        Canvas.DrawText(text, x, y, align, Font, _ink);

    public void Fill(SKRect area, SKColor colour)
    {
        using var paint = new SKPaint { Color = colour };
        Canvas.DrawRect(area, paint);
    }

    public void Draw(ReadOnlySpan<PosedPart> pose, SKPoint feet, float scale)
    {
        float unit = Figure.UnitsPerWorld * scale;
        using var paint = new SKPaint();
        foreach (PosedPart part in pose)
        {
            Matrix3x2 m = part.Matrix;
            Canvas.Save();
            Canvas.Translate(feet.X, feet.Y);
            // The negative y turns the picture over: parts are posed with y pointing up, while the
            // canvas counts downwards.
            Canvas.Scale(unit, -unit);
            // Matrix3x2 keeps its translation in the third row and SKMatrix in the third column,
            // so the values go in transposed. Passing them in their own order would turn parts the
            // wrong way.
            Canvas.Concat(new SKMatrix(m.M11, m.M21, m.M31, m.M12, m.M22, m.M32, 0, 0, 1));
            paint.Color = SKColors.White.WithAlpha((byte)(part.Alpha * 255));
            Canvas.DrawPicture(part.Picture.Drawing, paint);
            Canvas.Restore();
        }
    }

    public void Save(string file)
    {
        using FileStream stream = File.Create(file);
        _bitmap.Encode(stream, SKEncodedImageFormat.Png, quality: 100);
    }

    public void Dispose()
    {
        // The canvas draws into the bitmap and so has to go before it.
        Canvas.Dispose();
        _ink.Dispose();
        _bitmap.Dispose();
    }
}
