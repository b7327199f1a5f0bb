using System.Text.RegularExpressions;
using SkiaSharp;

namespace Kestrune.Studio;

/// <summary>
/// Part drawings put their joint at 0,0 and leave the size of the sheet to this command, which finds what is inked and writes
/// size, view and pivot into the root element.
/// </summary>
internal static partial class TrimCommand
{
    public const string Usage = "trim FOLDER_OR_FILE...   crops part drawings around their joint at 0,0";

    /// <summary>How far from its joint a part may be drawn.</summary>
    private const int Reach = 400;

    private const byte FaintestInk = 9;

    public static int Run(Arguments arguments)
    {
        if (arguments.Words.Count == 0) throw new UsageException(Usage);
        foreach (string path in arguments.Words)
            foreach (string file in File.Exists(path) ? [path] : Directory.GetFiles(path, "*.svg", SearchOption.AllDirectories))
                Trim(file);
        return 0;
    }

    private static void Trim(string file)
    {
        string drawing = File.ReadAllText(file);
        SKRectI view = FindInk(drawing) ?? throw new UsageException($"{file}: nothing drawn");
        // One clear pixel all around keeps the edge smooth when the part is turned.
        view.Inflate(1, 1);
        string trimmed = WithView(drawing, view);
        if (trimmed != drawing) File.WriteAllText(file, trimmed);
    }

    private static SKRectI? FindInk(string drawing)
    {
        using var svg = new Svg.Skia.SKSvg();
        using var bitmap = new SKBitmap(2 * Reach, 2 * Reach);
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear(SKColors.Transparent);
        canvas.DrawPicture(svg.FromSvg(WithView(drawing, new SKRectI(-Reach, -Reach, Reach, Reach))));

        SKRectI? ink = null;
        for (int y = 0; y < bitmap.Height; y++)
            for (int x = 0; x < bitmap.Width; x++)
            {
                if (bitmap.GetPixel(x, y).Alpha < FaintestInk) continue;
                var pixel = SKRectI.Create(x - Reach, y - Reach, 1, 1);
                ink = SKRectI.Union(ink ?? pixel, pixel);
            }
        return ink;
    }

    private static string WithView(string drawing, SKRectI view)
    {
        string root = RootTag().Match(drawing).Value;
        string size = $"width=\"{view.Width}\" height=\"{view.Height}\" "
            + $"viewBox=\"{view.Left} {view.Top} {view.Width} {view.Height}\" data-pivot=\"{-view.Left} {-view.Top}\"";
        return drawing.Replace(root, SizeAttributes().Replace(root, "").Replace("<svg", $"<svg {size}"));
    }

    [GeneratedRegex(@"<svg\b[^>]*>")]
    private static partial Regex RootTag();

    [GeneratedRegex(@"\s(width|height|viewBox|data-pivot)=""[^""]*""")]
    private static partial Regex SizeAttributes();
}
