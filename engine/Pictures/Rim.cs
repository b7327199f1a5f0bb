using SkiaSharp;

namespace Kestrune.Engine;

/// <summary>The flat white shape of a picture and a little around it. Drawn behind, it is a line around the whole.</summary>
internal static class Rim
{
    /// <summary>How far it reaches beyond the picture on each side, in picture units.</summary>
    public const float Reach = 9;

    /// <summary>What is left of a blurred edge this far out is made solid again, which rounds every corner.</summary>
    private const float Blur = 4.5f, Cut = 0.05f, Strength = 12, SolidFrom = 0.82f;

    public static Picture Of(Picture picture) =>
        new(picture.Key + " (rim)", canvas => Paint(canvas, picture), picture.Width + 2 * Reach, picture.Height + 2 * Reach);

    private static void Paint(SKCanvas canvas, Picture picture)
    {
        // A glow is no part of the body.
        using SKColorFilter solid = SKColorFilter.CreateColorMatrix(White(SolidFrom));
        using SKColorFilter firm = SKColorFilter.CreateColorMatrix(White(Cut));
        using SKImageFilter body = SKImageFilter.CreateColorFilter(solid);
        using SKImageFilter blur = SKImageFilter.CreateBlur(Blur, Blur, body);
        using SKImageFilter shape = SKImageFilter.CreateColorFilter(firm, blur);
        using var paint = new SKPaint { ImageFilter = shape };
        canvas.SaveLayer(paint);
        canvas.Translate(Reach, Reach);
        canvas.DrawPicture(picture.Drawing);
        canvas.Restore();
    }

    /// <summary>Turns everything white, and what is fainter than this clear.</summary>
    private static float[] White(float from) =>
    [
        0, 0, 0, 0, 1,
        0, 0, 0, 0, 1,
        0, 0, 0, 0, 1,
        0, 0, 0, Strength, -from * Strength,
    ];
}
