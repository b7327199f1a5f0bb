using System.Diagnostics;
using Kestrune.Client;
using Kestrune.Driver;
using Kestrune.Engine;

namespace Kestrune.Bench;

/// <summary>The player who has everything opens every view over his fight, and then all of them again, in a real window.</summary>
internal sealed class ViewRounds(Window window, GameDriver game)
{
    /// <summary>A window has come in by then, and the server has filled it.</summary>
    private const int OpeningFrames = 40;

    /// <summary>Of the fight alone, before and after each round.</summary>
    private const int RestFrames = 3 * DrawnFrame.Rate;

    /// <summary>What the same memory reads from one moment to the next.</summary>
    private const int MegabytesOfNoise = 5;

    /// <summary>Four are theirs. An evening brings more names, texts and items than this round, and has the rest.</summary>
    private const double PagesToFill = 3.5;

    /// <param name="Wait">Milliseconds from the tap until the view is seen.</param>
    /// <param name="FramesWithGaps">Those in which it was seen while a picture or a letter was still missing.</param>
    private sealed record Opening(string View, double LongestFrame, double Wait, int FramesWithGaps);

    public static void Run()
    {
        using var window = new Window("bench", hidden: true, 720, 1280);
        Textures.Use(window.DrawDevice);
        AppLauncher.Prepare();
        ReadAhead.Begin(views: typeof(UIContainer));
        using var game = new GameDriver();
        game.Enter(Sample.Top);
        Textures.Reserve();
        new ViewRounds(window, game).Measure();
    }

    private void Measure()
    {
        long before = ResidentMegabytes();
        int pages = Textures.PagesMade;

        Judge([.. Views.All.Select(Open)], "first", longestFrame: 16);
        long first = ResidentMegabytes();
        Judge([.. Views.All.Select(Open)], "second", longestFrame: 8);
        long second = ResidentMegabytes();
        Budget.AtMost(500, "MB", "resident after every view", first, $"{Views.All.Count} views, {before} MB before them");
        Budget.AtMost(500, "MB", "resident after a second round", second);
        Budget.AtMost(MegabytesOfNoise, "MB", "more than after the first", second - first);
        Budget.AtMost(0, "pages", "of textures made in play", Textures.PagesMade - pages);
        Budget.AtMost(PagesToFill, "pages", "filled by letters and small pictures", Textures.PagesFilled);
    }

    private static void Judge(List<Opening> round, string time, double longestFrame)
    {
        foreach (Opening opening in round)
            Budget.Detail($"{time} {opening.View,-34} {opening.LongestFrame,6:F1} ms, seen after {opening.Wait,4:F0} ms, "
                + $"gaps in {opening.FramesWithGaps} frames");
        Opening worst = round.MaxBy(opening => opening.LongestFrame)!;
        Budget.AtMost(longestFrame, "ms", $"longest frame while a view opens, {time} time", worst.LongestFrame,
            $"{worst.View}; median {round.ConvertAll(opening => opening.LongestFrame).Median():F1}");
        List<double> waits = round.ConvertAll(opening => opening.Wait);
        Console.WriteLine($"       seen after {waits.Median():F0} ms in the median, {waits.Max():F0} ms at most; "
            + $"a later picture was missing for a moment in {round.Count(opening => opening.FramesWithGaps > 0)} views");
    }

    private Opening Open(Type type)
    {
        Func<object[], UIContainer> show = Views.Shower(type);
        // What belongs to the main screen is opened anew, too, and then stays.
        UIContainer? standing = UIRoot.GetSingleUI(type.Name), view = null;
        standing?.Close(true);
        object[] args = Views.New(type).SampleArgs;
        Frame();

        var waited = Stopwatch.StartNew();
        double longest = Frame(tap: () => view = show(args)), wait = 0;
        int gaps = 0;
        for (int i = 1; i < OpeningFrames || IsLoading; i++)
        {
            longest = Math.Max(longest, Frame(isPaced: IsLoading));
            if (view!.transform?.GetComponent<Curtain>() is not { IsClosed: false } curtain) continue;
            if (wait == 0) wait = waited.Elapsed.TotalMilliseconds;
            if (curtain.HasGaps) gaps++;
        }
        window.DrawDevice.Draw(FrameRenderer.List);

        if (standing == null) view!.Close(true);
        return new Opening(type.Name, longest, wait, gaps);
    }

    private static bool IsLoading => Sprites.Pending + Assets.Pending > 0;

    /// <param name="isPaced">Takes as long as a frame on a screen, so that the workers get the time that they have there.</param>
    private double Frame(Action? tap = null, bool isPaced = false)
    {
        if (isPaced) Thread.Sleep(1000 / DrawnFrame.Rate);
        return DrawnFrame.Play(game, tap).Milliseconds;
    }

    /// <summary>After he has watched the fight for a while.</summary>
    private long ResidentMegabytes()
    {
        for (int i = 0; i < RestFrames || ReadAhead.IsBusy; i++) Frame(isPaced: true);
        return Environment.WorkingSet >> 20;
    }
}
