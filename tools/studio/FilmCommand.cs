/*
 * Draws one row for each pair of figure and animation, with frames spread evenly over the
 * animation's length. Run collects the pairs and takes the largest cell that any of their figures
 * needs, so that all rows share one grid; DrawStrip then fills a row from its bottom edge upwards.
 */
using SkiaSharp;

namespace Kestrune.Studio;

/// <summary>Shows animations as strips of frames, a row each. The frame nearest to the contact has a red line under it.</summary>
internal static class FilmCommand
{
    public const string Usage = "film KEY,... ANIMATION|all OUT.png [FRAMES]";

    private const int UsualFrames = 10;
    private const float LeastCell = 200, GroundHeight = 30, FeetHeight = 24, LabelHeight = 4, MarkHeight = 18, MarkInset = 20;

    /// <summary>Room for jumps and swings: steps of the world above the head, and a factor on the width.</summary>
    private const float Headroom = 0.25f, Swing = 1.3f;

    private static readonly SKColor Ground = SKColor.Parse("#a8d38a"), Sky = SKColor.Parse("#bfe6f2");

    public static int Run(Arguments arguments)
    {
        if (arguments.Words is not [var names, var wanted, var file, ..] words) throw new UsageException(Usage);
        int frames = words.Count > 3 ? Arguments.Number<int>(words[3]) : UsualFrames;
        // DrawStrip divides by frames - 1, so a single frame would divide by zero.
        if (frames < 2) throw new UsageException("a film has at least two frames");

        List<(Figure Figure, string Animation)> strips =
        [
            .. from figure in names.Split(',').Select(Named)
               from animation in figure.Animations.Keys
               where wanted == animation || wanted == "all"
               select (figure, animation),
        ];
        if (strips.Count == 0) throw new UsageException($"none of them has an animation {wanted}");

        float cell = strips.Max(strip => CellFor(strip.Figure.Info));
        using var sheet = new Sheet(frames * cell, strips.Count * cell, Sky);
        foreach ((int row, (Figure figure, string animation)) in strips.Index())
            DrawStrip(sheet, figure, animation, frames, cell, bottom: (row + 1) * cell);
        sheet.Save(file);
        return 0;
    }

    /// <summary>
    /// The first key containing the name wins, so a short name may match several figures but gives
    /// one.
    /// </summary>
    private static Figure Named(string name) => Drawings.Figures.Find(
        Drawings.Figures.Keys.FirstOrDefault(key => key.Contains(name)) ?? throw new UsageException($"nobody is called {name}"))!;

    /// <summary>
    /// Cells are square, so the larger need decides: a head at 1.5 and a box 1 wide give max(1.75,
    /// 1.3) = 1.75 world units, turned into pixels, with 200 as the least.
    /// </summary>
    private static float CellFor(FigureInfo info) =>
        MathF.Max(LeastCell, MathF.Max(info.Head.Y + Headroom, info.BoxSize.X * Swing) * Figure.UnitsPerWorld);

    private static void DrawStrip(Sheet sheet, Figure figure, string name, int frames, float cell, float bottom)
    {
        FigureAnimation animation = figure.Animations[name];
        // The first frame shows time 0 and the last the full length, hence one gap fewer than
        // frames.
        float step = animation.Length / (frames - 1);
        sheet.Fill(SKRect.Create(0, bottom - GroundHeight, frames * cell, GroundHeight), Ground);
        for (int i = 0; i < frames; i++)
        {
            float time = i * step, middle = (i + 0.5f) * cell;
            // Time counts from the animation's start, so each frame advances a new player once.
            var player = new FigurePlayer(figure);
            player.Play(name);
            player.Advance(time);
            sheet.Draw(player.Pose(), new SKPoint(middle, bottom - FeetHeight), scale: 1);
            sheet.Label($"{name} {time:0.00}", middle, bottom - LabelHeight);
            // With a step of 0.1, a contact at 0.34 marks the frame at 0.3, which is 0.04 away,
            // and not the one at 0.4. A contact of 0 marks none.
            if (animation.Contact > 0 && MathF.Abs(time - animation.Contact) <= step / 2)
                sheet.Fill(SKRect.Create(i * cell + MarkInset, bottom - MarkHeight, cell - 2 * MarkInset, 2), SKColors.Red);
        }
    }
}
