/*
 * Three commands for figures and their drawings, each returning an exit code: 0 when done, 2 for
 * wrong usage or an unknown name, 1 for a drawing without ink. Cast and Film load the figures from
 * their sources, pose them with a FigurePlayer and paint them through Draw into one bitmap, which
 * Save writes as PNG. Trim works on the SVG files themselves and rewrites them in place. Figures
 * measure upwards from their feet in world units, while bitmaps count pixels downwards, so heights
 * change sign on the way.
 */
using System.Globalization;
using System.Numerics;
using System.Text.RegularExpressions;
using Kestrune.Engine;
using SkiaSharp;

namespace Kestrune.Studio;

/// <summary>Shows the cast and its animations at the size of the game, and trims the drawings they are made of.</summary>
public static partial class FigureCommands
{
    public const string CastUsage = "figures OUT.png [PART_OF_KEY...] [--scale PIXELS_A_UNIT] [--boxes]";
    public const string FilmUsage = "film KEY,... ANIMATION|all OUT.png [FRAMES]";
    public const string TrimUsage = "trim FOLDER_OR_FILE...   (crops part drawings around their joint at 0,0)";

    private static readonly SKColor Ground = SKColor.Parse("#a8d38a"), Sky = SKColor.Parse("#bfe6f2");

    /// <summary>Everyone whose key holds one of the words, standing in rows.</summary>
    public static int Cast(string[] args)
    {
        float scale = 1;
        bool boxes = false;
        var words = new List<string>();
        for (int i = 0; i < args.Length; i++)
            if (args[i] == "--scale") scale = float.Parse(args[++i], CultureInfo.InvariantCulture);
            else if (args[i] == "--boxes") boxes = true;
            else words.Add(args[i]);
        if (words.Count == 0) return Refuse(CastUsage);

        FigureLibrary library = Library();
        // The first word stands for the picture and is no filter, so a single word shows everyone.
        List<Figure> figures = library.Keys.Where(key => words.Count == 1 || words.Skip(1).Any(key.Contains)).Select(key => library.Find(key)!).ToList();

        // Each figure gets the room it takes, the tallest of a row setting its height.
        const int width = 1500, gap = 16;
        // Where the feet go. X is final at once, but Y holds only how far the feet must rise until
        // EndRow knows the height of the row.
        var places = new List<SKPoint>();
        float x = gap, top = 0, row = 0;
        int rowStart = 0;
        foreach (Figure figure in figures)
        {
            SKRect bounds = Bounds(figure, scale);
            // The middle of what is drawn, not the feet, goes to the middle of this room, so a
            // figure that reaches far to one side does not run into its neighbour.
            float w = MathF.Max(bounds.Width, 90);
            // Closes the row before this figure is added, so that it opens the next one.
            if (x + w + gap > width) EndRow();
            places.Add(new SKPoint(x + w / 2 - bounds.MidX, -bounds.Bottom));
            x += w + gap;
            row = MathF.Max(row, bounds.Height);
        }
        // Nothing runs over after the last figure, so its row is closed here; without this its
        // places would keep their provisional heights.
        EndRow();

        void EndRow()
        {
            // Lines up the lowest pixels of a row rather than the feet. With top 0, a row 200 high
            // and a gap of 16, a figure that reaches 30 below its feet has them at 186.
            for (int i = rowStart; i < places.Count; i++) places[i] = new SKPoint(places[i].X, top + row + gap + MathF.Min(0, places[i].Y));
            (x, top, row, rowStart) = (gap, top + row + 40, 0, places.Count);
        }

        // EndRow has moved top below the last row, so it now gives the height of the whole
        // picture.
        using var bitmap = new SKBitmap(width, (int)top + 10);
        using var canvas = new SKCanvas(bitmap);
        using var font = new SKFont(SKTypeface.Default, 11);
        using var ink = new SKPaint { Color = SKColor.Parse("#3a2338"), IsAntialias = true };
        using var frame = new SKPaint { Color = SKColors.Red, IsStroke = true };
        canvas.Clear(Ground);
        foreach ((Figure figure, SKPoint place) in figures.Zip(places))
        {
            Draw(canvas, new FigurePlayer(figure).Pose(), place, scale);
            // Without a slash LastIndexOf gives -1, and the whole key is kept. "cast/Monster_Wolf"
            // is shown as "Wolf".
            string label = figure.Key[(figure.Key.LastIndexOf('/') + 1)..].Replace("Monster_", "").Replace("Partner_", "").Replace("Hero_", "");
            canvas.DrawText(label, place.X, place.Y + 16, SKTextAlign.Center, font, ink);
            if (!boxes) continue;
            FigureInfo info = figure.Info;
            float unit = Figure.UnitsPerWorld * scale;
            // The corner is the lower one in the figure's upward measure, so its height is added
            // to reach the top edge the canvas wants.
            canvas.DrawRect(place.X + info.BoxCorner.X * unit, place.Y - (info.BoxCorner.Y + info.BoxSize.Y) * unit, info.BoxSize.X * unit, info.BoxSize.Y * unit, frame);
            foreach (Vector2 point in (Vector2[])[info.Head, info.Muzzle, info.Centre])
                canvas.DrawCircle(place.X + point.X * unit, place.Y - point.Y * unit, 4, frame);
        }

        return Save(bitmap, args[0]);
    }

    /// <summary>Animations as strips of frames, a row each; the frame nearest to the contact has a red line under it.</summary>
    public static int Film(string[] args)
    {
        if (args.Length < 3) return Refuse(FilmUsage);
        FigureLibrary library = Library();
        var rows = new List<(Figure Figure, string Animation)>();
        foreach (string name in args[0].Split(','))
        {
            // Takes the first key that contains the name, so a short name may fit several figures
            // and still show one.
            string? key = library.Keys.FirstOrDefault(k => k.Contains(name));
            if (key == null) return Refuse($"nobody is called {name}");
            Figure figure = library.Find(key)!;
            rows.AddRange(figure.Animations.Keys.Where(a => args[1] == a || args[1] == "all").Select(a => (figure, a)));
        }

        int frames = args.Length > 3 ? int.Parse(args[3]) : 10;
        // All frames are squares of one size, set by the row that needs most: room for the head
        // and a little above it, or for the box and a margin, but at least 200 pixels.
        float size = rows.Max(r => MathF.Max(200, MathF.Max(r.Figure.Info.Head.Y + 0.25f, r.Figure.Info.BoxSize.X * 1.3f) * Figure.UnitsPerWorld));
        using var bitmap = new SKBitmap((int)(frames * size), (int)(rows.Count * size));
        using var canvas = new SKCanvas(bitmap);
        using var font = new SKFont(SKTypeface.Default, 12);
        using var ink = new SKPaint { Color = SKColor.Parse("#3a2338"), IsAntialias = true };
        using var ground = new SKPaint { Color = Ground };
        using var mark = new SKPaint { Color = SKColors.Red };
        canvas.Clear(Sky);
        for (int row = 0; row < rows.Count; row++)
        {
            (Figure figure, string name) = rows[row];
            FigureAnimation animation = figure.Animations[name];
            float floor = (row + 1) * size - 24;
            canvas.DrawRect(0, floor - 6, bitmap.Width, 30, ground);
            for (int i = 0; i < frames; i++)
            {
                // The first frame shows the start and the last the end: 10 frames of a 0.9 s
                // animation lie 0.1 s apart.
                float time = animation.Length * i / (frames - 1);
                // A new player for each frame, because Advance is given the time from the start
                // and not the step since the last frame.
                var player = new FigurePlayer(figure);
                player.Play(name);
                player.Advance(time);
                Draw(canvas, player.Pose(), new SKPoint((i + 0.5f) * size, floor), 1);
                canvas.DrawText($"{name} {time:0.00}", (i + 0.5f) * size, floor + 20, SKTextAlign.Center, font, ink);
                // Within half a step counts as nearest: at 0.1 s apart, a contact at 0.33 marks
                // the frame at 0.3. A contact of 0 marks none.
                if (animation.Contact > 0 && MathF.Abs(time - animation.Contact) <= animation.Length / (frames - 1) / 2)
                    canvas.DrawRect(i * size + 20, floor + 6, size - 40, 2, mark);
            }
        }

        return Save(bitmap, args[2]);
    }

    /// <summary>
    /// Part drawings put their joint at 0,0 and leave the size of the sheet to this command, which finds what is inked
    /// and writes size, view and pivot into the root element.
    /// </summary>
    public static int Trim(string[] args)
    {
        if (args.Length == 0) return Refuse(TrimUsage);
        const int reach = 400;
        foreach (string path in args.SelectMany(a => File.Exists(a) ? [a] : Directory.GetFiles(a, "*.svg", SearchOption.AllDirectories)))
        {
            string text = File.ReadAllText(path);
            string root = RootTag().Match(text).Value;
            string bare = SizeAttributes().Replace(root, "");
            // Draws one unit to a pixel with the joint at pixel 400,400. Only ink within 400 units
            // of the joint is found.
            string wide = bare.Replace("<svg", $"""<svg width="{2 * reach}" height="{2 * reach}" viewBox="{-reach} {-reach} {2 * reach} {2 * reach}" """);
            using var svg = new Svg.Skia.SKSvg();
            using var bitmap = new SKBitmap(2 * reach, 2 * reach);
            using var canvas = new SKCanvas(bitmap);
            canvas.Clear(SKColors.Transparent);
            canvas.DrawPicture(svg.FromSvg(text.Replace(root, wide)));

            // The edges start the wrong way round, so the first inked pixel sets all four, and a
            // right still less than left means there was none.
            int left = 2 * reach, top = left, right = 0, bottom = 0;
            for (int y = 0; y < bitmap.Height; y++)
                for (int x = 0; x < bitmap.Width; x++)
                    if (bitmap.GetPixel(x, y).Alpha > 8)
                        (left, top, right, bottom) = (Math.Min(left, x), Math.Min(top, y), Math.Max(right, x), Math.Max(bottom, y));
            if (right < left)
            {
                // Ends the whole command; files trimmed before this one stay as written.
                Console.Error.WriteLine($"{path}: nothing drawn");
                return 1;
            }

            // One clear pixel all around keeps the edge smooth when the part is turned.
            (left, top) = (left - 1 - reach, top - 1 - reach);
            (int width, int height) = (right + 2 - reach - left, bottom + 2 - reach - top);
            // Ink from pixel 380 to 419 gives left -21 and width 42, which is 40 pixels and one on
            // each side, and a pivot 21 from the left edge. TrimEnd drops the space before the
            // attributes that follow; otherwise each run would add one and the file would change
            // every time.
            string cropped = bare.Replace("<svg", $"""<svg width="{width}" height="{height}" viewBox="{left} {top} {width} {height}" data-pivot="{-left} {-top}" """.TrimEnd());
            // A drawing that is already trimmed is not written again.
            if (cropped != root) File.WriteAllText(path, text.Replace(root, cropped));
        }

        return 0;
    }

    private static void Draw(SKCanvas canvas, ReadOnlySpan<PosedPart> pose, SKPoint feet, float scale)
    {
        float unit = Figure.UnitsPerWorld * scale;
        using var paint = new SKPaint();
        foreach (PosedPart part in pose)
        {
            Matrix3x2 m = part.Matrix;
            canvas.Save();
            // The order matters: a point goes through the part's matrix first, then is scaled and
            // turned upside down, then moved to the feet.
            canvas.Translate(feet.X, feet.Y);
            canvas.Scale(unit, -unit);
            // Matrix3x2 keeps its shift in the third row and SKMatrix in the third column, so the
            // elements are handed over transposed.
            canvas.Concat(new SKMatrix(m.M11, m.M21, m.M31, m.M12, m.M22, m.M32, 0, 0, 1));
            paint.Color = SKColors.White.WithAlpha((byte)(part.Alpha * 255));
            canvas.DrawPicture(part.Picture.Drawing, paint);
            canvas.Restore();
        }
    }

    /// <summary>What the idle figure covers, in pixels from its feet, y down.</summary>
    private static SKRect Bounds(Figure figure, float scale)
    {
        // Starts as one pixel at the feet, so they are within the bounds even when no part touches
        // them.
        var bounds = new SKRect(0, 0, 1, 1);
        foreach (PosedPart part in new FigurePlayer(figure).Pose())
            for (int corner = 0; corner < 4; corner++)
            {
                // Corners 0 to 3 give (0,0), (1,0), (0,1) and (1,1) times the size. All four are
                // needed, because a turned part may reach furthest with any of them.
                Vector2 p = Vector2.Transform(new Vector2(corner % 2 * part.Picture.Width, corner / 2 * part.Picture.Height), part.Matrix) * Figure.UnitsPerWorld * scale;
                bounds = SKRect.Union(bounds, new SKRect(p.X, -p.Y, p.X + 1, -p.Y + 1));
            }
        return bounds;
    }

    private static FigureLibrary Library()
    {
        string pictures = Path.Combine(ContentFolder.Sources, "pictures");
        return new FigureLibrary(Path.Combine(pictures, "..", "figures"), new PictureLibrary(pictures));
    }

    private static int Save(SKBitmap bitmap, string path)
    {
        using FileStream file = File.Create(path);
        bitmap.Encode(file, SKEncodedImageFormat.Png, 100);
        return 0;
    }

    private static int Refuse(string why)
    {
        Console.Error.WriteLine(why);
        return 2;
    }

    /// <summary>
    /// Matches across line breaks too, up to the first "&gt;".
    /// </summary>
    [GeneratedRegex(@"<svg\b[^>]*>")]
    private static partial Regex RootTag();

    /// <summary>
    /// The space in front belongs to the match: it goes along with the attribute, and it keeps
    /// "stroke-width" from being taken for "width".
    /// </summary>
    [GeneratedRegex(@"\s(width|height|viewBox|data-pivot)=""[^""]*""")]
    private static partial Regex SizeAttributes();
}
