/*
 * Draws the idle pose of each chosen figure on one sheet of fixed width and saves it. Run picks
 * figures by key, Bounds measures each pose, and Arrange turns the measures into one feet position
 * per figure, in the same order, plus the height that the sheet needs before it can be made.
 * Measuring, drawing and boxes must share one scale, or they would no longer fit each other.
 */
using System.Numerics;
using System.Text.RegularExpressions;
using SkiaSharp;

namespace Kestrune.Studio;

/// <summary>Shows everyone whose key holds one of the words, standing in rows at the size of the game.</summary>
internal static class FiguresCommand
{
    public const string Usage = "figures OUT.png [PART_OF_KEY...] [--scale N] [--boxes]";

    private const float Width = 1500, Gap = 16, RowGap = 40, LeastWidth = 90, PointRadius = 4;

    private static readonly SKColor Ground = SKColor.Parse("#a8d38a");

    public static int Run(Arguments arguments)
    {
        float scale = arguments.Option("--scale", 1f);
        bool showsBoxes = arguments.Flag("--boxes");
        // The name words covers the whole list, the file included, so a count of 1 means no filter
        // and the filter skips the first.
        if (arguments.Words is not [var file, ..] words) throw new UsageException(Usage);

        List<Figure> figures =
        [
            .. from key in Drawings.Figures.Keys
               where words.Count == 1 || words.Skip(1).Any(key.Contains)
               select Drawings.Figures.Find(key)!,
        ];
        List<SKPoint> places = Arrange(figures.Select(figure => Bounds(figure, scale)), out float height);

        using var sheet = new Sheet(Width, height, Ground);
        foreach ((Figure figure, SKPoint feet) in figures.Zip(places))
        {
            sheet.Draw(new FigurePlayer(figure).Pose(), feet, scale);
            sheet.Label(Regex.Replace(figure.Key, ".*/|Monster_|Partner_|Hero_", ""), feet.X, feet.Y + Gap);
            if (showsBoxes) DrawBox(sheet.Canvas, figure.Info, feet, Figure.UnitsPerWorld * scale);
        }
        sheet.Save(file);
        return 0;
    }

    /// <summary>Where the feet go. Each figure gets the room it takes, and the tallest of a row sets its height.</summary>
    private static List<SKPoint> Arrange(IEnumerable<SKRect> all, out float height)
    {
        List<SKPoint> places = [], row = [];
        float x = Gap, top = 0, tallest = 0;
        foreach (SKRect bounds in all)
        {
            float width = MathF.Max(bounds.Width, LeastWidth);
            if (x + width + Gap > Width) EndRow();
            // Centres the drawing, not the feet: at x 16, bounds from -40 to 60 put the feet at 16
            // + 50 - 10 = 56, so the drawing spans 16 to 116. Y lifts the feet by what hangs below
            // them.
            row.Add(new SKPoint(x + width / 2 - bounds.MidX, MathF.Min(0, -bounds.Bottom)));
            x += width + Gap;
            tallest = MathF.Max(tallest, bounds.Height);
        }
        // The last row is still open; without this call its figures would get no place and Zip
        // would drop them silently.
        EndRow();
        height = top + Gap;
        return places;

        void EndRow()
        {
            // Only now is the row's tallest known, so Y is completed here. AddRange runs the query
            // at once, before top and tallest are reset.
            places.AddRange(row.Select(place => new SKPoint(place.X, place.Y + top + tallest + Gap)));
            (x, top, tallest, row) = (Gap, top + tallest + RowGap, 0, []);
        }
    }

    /// <summary>What the idle figure covers, in pixels from its feet, y down.</summary>
    private static SKRect Bounds(Figure figure, float scale)
    {
        var bounds = new SKRect(0, 0, 1, 1);
        foreach (PosedPart part in new FigurePlayer(figure).Pose())
        {
            (float width, float height) = (part.Picture.Width, part.Picture.Height);
            foreach (Vector2 corner in (Vector2[])[new(0, 0), new(width, 0), new(0, height), new(width, height)])
            {
                Vector2 point = Vector2.Transform(corner, part.Matrix) * Figure.UnitsPerWorld * scale;
                bounds = SKRect.Union(bounds, SKRect.Create(point.X, -point.Y, 1, 1));
            }
        }
        return bounds;
    }

    /// <summary>What the fight knows of a figure: its box, its head, its muzzle and its centre.</summary>
    private static void DrawBox(SKCanvas canvas, FigureInfo info, SKPoint feet, float unit)
    {
        using var line = new SKPaint { Color = SKColors.Red, IsStroke = true };
        // World y points up, sheet y down: a corner of (-0.5, 0) and a size of (1, 2) at unit 100
        // start 50 left of the feet and 200 above them.
        SKPoint topLeft = At(info.BoxCorner + new Vector2(0, info.BoxSize.Y));
        canvas.DrawRect(topLeft.X, topLeft.Y, info.BoxSize.X * unit, info.BoxSize.Y * unit, line);
        foreach (Vector2 point in (Vector2[])[info.Head, info.Muzzle, info.Centre]) canvas.DrawCircle(At(point), PointRadius, line);

        SKPoint At(Vector2 point) => new(feet.X + point.X * unit, feet.Y - point.Y * unit);
    }
}
