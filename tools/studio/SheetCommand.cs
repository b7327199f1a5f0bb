/*
 * Lays pictures from the library out in rows and saves them as one labelled PNG. Run reads the
 * options, lets Find turn the words into entries, has Arrange work out a place for each and the
 * size of the sheet, and only then creates the sheet and draws. Entries and places are matched by
 * their position in the two lists, so both must keep the same order.
 */
using SkiaSharp;

namespace Kestrune.Studio;

/// <summary>Puts a family of pictures on one labelled sheet, where a stray piece shows at once.</summary>
internal static class SheetCommand
{
    public const string Usage = "sheet FOLDER_OR_KEY... OUT.png [--ground #rrggbb] [--on KEY] [--scale N] [--width PIXELS]";

    private const float Gap = 14, LabelHeight = 16, UsualWidth = 1400;

    public static int Run(Arguments arguments)
    {
        var ground = SKColor.Parse(arguments.Option("--ground") ?? "#8fb7c9");
        float scale = arguments.Option("--scale", 1f), width = arguments.Option("--width", UsualWidth);
        // A frame lies behind the pictures named after it, as in the game.
        if (arguments.WordsAfter("--on") is not [_, .., var (file, _)] words) throw new UsageException(Usage);

        // The last word is the output file and is left out. The others carry along the value of
        // the --on option that applies to them, which becomes the key of their frame.
        List<Entry> entries = [.. words[..^1].SelectMany(word => Find(word.Word, frame: word.Value))];
        // Needs no message of its own, since Find has already named the missing keys.
        if (entries.Count == 0) return 1;
        List<SKPoint> places = Arrange(entries, scale, width, out SKSize size);

        using var sheet = new Sheet(size.Width, size.Height, ground);
        foreach ((Entry entry, SKPoint place) in entries.Zip(places)) Draw(sheet, entry, place, scale);
        sheet.Save(file);
        Console.WriteLine($"{entries.Count} pictures on {file}");
        return 0;
    }

    /// <summary>
    /// Takes a name as a folder first. If no keys lie under it, DefaultIfEmpty puts the name itself
    /// in their place, so a single picture is found by its key. A missing picture is reported and
    /// skipped, and a missing frame just leaves the picture without one.
    /// </summary>
    private static IEnumerable<Entry> Find(string name, string? frame)
    {
        PictureLibrary library = Drawings.Pictures;
        foreach (string key in library.KeysUnder(name).DefaultIfEmpty(name))
        {
            if (library.Find(key) is { } picture) yield return new Entry(picture, frame == null ? null : library.Find(frame));
            else Console.Error.WriteLine($"no picture {key}");
        }
    }

    /// <summary>Rows from left to right, each as high as its highest picture. A picture that is too wide widens the sheet.</summary>
    private static List<SKPoint> Arrange(List<Entry> entries, float scale, float width, out SKSize size)
    {
        List<SKPoint> places = [];
        float x = Gap, y = Gap, highest = 0, right = width;
        foreach (Entry entry in entries)
        {
            // A label wider than its picture sets the room, so that neighbouring labels do not run
            // into each other.
            float room = Math.Max(entry.Picture.Width * scale, Sheet.WidthOf(entry.Label)) + Gap;
            // With a width of 1400, a picture at x = 1314 that needs 94 would end at 1408 and
            // starts a new row. The test for x > Gap keeps the first picture of a row where it is;
            // without it, one that is too wide would leave an empty row behind.
            if (x > Gap && x + room > width) (x, y, highest) = (Gap, y + highest + Gap, 0);
            places.Add(new SKPoint(x, y));
            x += room;
            right = Math.Max(right, x);
            highest = Math.Max(highest, entry.Picture.Height * scale + LabelHeight);
        }
        size = new SKSize(right, y + highest + Gap);
        return places;
    }

    private static void Draw(Sheet sheet, Entry entry, SKPoint place, float scale)
    {
        (SKCanvas canvas, Picture picture) = (sheet.Canvas, entry.Picture);
        canvas.Save();
        canvas.Translate(place);
        canvas.Scale(scale);
        canvas.ClipRect(SKRect.Create(picture.Width, picture.Height));  // the game cuts here, too
        // Stretches the frame to the picture's size, each axis on its own: a frame 100 wide behind
        // a picture 200 wide is scaled by 2.
        if (entry.Frame is { } frame)
            canvas.DrawPicture(frame.Drawing, SKMatrix.CreateScale(picture.Width / frame.Width, picture.Height / frame.Height));
        canvas.DrawPicture(picture.Drawing);
        // Must come before the label, which would otherwise be scaled and clipped with the
        // picture.
        canvas.Restore();
        // The baseline lies 12 below the picture, within the 16 that Arrange keeps free for it.
        sheet.Label(entry.Label, place.X, place.Y + picture.Height * scale + Sheet.LabelSize + 1, SKTextAlign.Left);
    }

    private sealed record Entry(Picture Picture, Picture? Frame)
    {
        /// <summary>
        /// Keeps the last piece of the key: "ui/hero[3]" loses its closing bracket, is split at the
        /// slash and the opening one, and leaves "3".
        /// </summary>
        public string Label => $"{Picture.Key.TrimEnd(']').Split('/', '[')[^1]} {Picture.Width:0}x{Picture.Height:0}";
    }
}
