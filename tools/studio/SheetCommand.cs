using System.Globalization;
using Kestrune.Engine;
using SkiaSharp;

namespace Kestrune.Studio;

/// <summary>Puts a family of pictures on one labelled sheet, where a stray piece shows at once.</summary>
public static class SheetCommand
{
    public const string Usage = "sheet FOLDER_OR_KEY... OUT.png [--ground #rrggbb] [--on KEY] [--scale N] [--width PIXELS]";

    private const float Gap = 14, LabelHeight = 16, LabelSize = 11;

    public static int Run(string[] args)
    {
        var names = new List<(string Name, string? Frame)>();
        SKColor ground = SKColor.Parse("#8fb7c9");
        float scale = 1, width = 1400;
        string? under = null;
        for (int i = 0; i < args.Length; i++)
            switch (args[i])
            {
                case "--ground": ground = SKColor.Parse(args[++i]); break;
                case "--on": under = args[++i]; break; // a frame behind the pictures named after it, as in the game
                case "--scale": scale = float.Parse(args[++i], CultureInfo.InvariantCulture); break;
                case "--width": width = float.Parse(args[++i], CultureInfo.InvariantCulture); break;
                default: names.Add((args[i], under)); break;
            }
        if (names.Count < 2)
        {
            Console.Error.WriteLine(Usage);
            return 2;
        }

        string output = names[^1].Name;
        names.RemoveAt(names.Count - 1);
        var library = new PictureLibrary(Path.Combine(ContentFolder.Sources, "pictures"));
        var pictures = new List<(Picture Picture, Picture? Under)>();
        foreach ((string name, string? frame) in names)
        {
            List<string> keys = library.KeysUnder(name).ToList();
            if (keys.Count == 0) keys.Add(name);
            foreach (string key in keys)
                if (library.Find(key) is { } picture)
                    pictures.Add((picture, frame == null ? null : library.Find(frame)));
                else
                    Console.Error.WriteLine($"no picture {key}");
        }
        if (pictures.Count == 0) return 1;

        Draw(pictures, output, ground, scale, width);
        Console.WriteLine($"{pictures.Count} pictures on {output}");
        return 0;
    }

    private static void Draw(List<(Picture Picture, Picture? Under)> pictures, string output, SKColor ground, float scale, float width)
    {
        using var font = new SKFont(SKTypeface.Default, LabelSize);
        string Label(Picture p) => $"{p.Key[(p.Key.LastIndexOfAny(['/', '[']) + 1)..].TrimEnd(']')} {p.Width:0}x{p.Height:0}";

        // Rows from left to right, each as high as its highest picture.
        var places = new List<SKPoint>();
        float x = Gap, y = Gap, row = 0;
        foreach ((Picture picture, _) in pictures)
        {
            float w = Math.Max(picture.Width * scale, font.MeasureText(Label(picture)));
            float h = picture.Height * scale + LabelHeight;
            if (x > Gap && x + w + Gap > width)
            {
                x = Gap;
                y += row + Gap;
                row = 0;
            }
            places.Add(new SKPoint(x, y));
            x += w + Gap;
            row = Math.Max(row, h);
        }

        float right = pictures.Zip(places).Max(p => p.Second.X + p.First.Picture.Width * scale) + Gap;
        var size = new SKImageInfo((int)Math.Max(width, right), (int)(y + row + Gap));
        using var bitmap = new SKBitmap(size);
        using var canvas = new SKCanvas(bitmap);
        using var ink = new SKPaint { Color = ground.Red + ground.Green + ground.Blue > 380 ? SKColors.Black : SKColors.White, IsAntialias = true };
        canvas.Clear(ground);
        foreach (((Picture picture, Picture? under), SKPoint place) in pictures.Zip(places))
        {
            canvas.Save();
            canvas.Translate(place.X, place.Y);
            canvas.Scale(scale);
            canvas.ClipRect(new SKRect(0, 0, picture.Width, picture.Height)); // the game cuts here, too
            if (under != null)
            {
                canvas.Save();
                canvas.Scale(picture.Width / under.Width, picture.Height / under.Height);
                canvas.DrawPicture(under.Drawing);
                canvas.Restore();
            }
            canvas.DrawPicture(picture.Drawing);
            canvas.Restore();
            canvas.DrawText(Label(picture), place.X, place.Y + picture.Height * scale + LabelSize + 1, SKTextAlign.Left, font, ink);
        }

        using var file = File.Create(output);
        bitmap.Encode(file, SKEncodedImageFormat.Png, 100);
    }
}
