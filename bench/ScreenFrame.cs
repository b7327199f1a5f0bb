using System.Diagnostics;
using Kestrune.Driver;
using Kestrune.Engine;

namespace Kestrune.Bench;

/// <summary>A frame of the main screen over the fullest fight: everything updated and all buffers filled, on one core.</summary>
internal static class ScreenFrame
{
    private const int Frames = 3600, FirstWalks = 3, CountedWalks = 6;

    public static void Run()
    {
        Textures.Use(new NoDrawDevice { IsVisible = true });
        Screen.Resize(720, 1280);
        using var game = new GameDriver();
        Crowd crowd = Crowd.Begin(game);
        CountBytesOfTheWalks(game, crowd);

        // Until they are at it, all pictures are there, and the runtime has compiled the code as it has after seconds of play.
        var warming = Stopwatch.StartNew();
        for (int i = 0; i < 1200 || Sprites.Pending > 0 || warming.Elapsed.TotalSeconds < 5; i++) DrawnFrame.Play(game);
        TimeTheFight(game);
    }

    private static void TimeTheFight(GameDriver game)
    {
        var times = new double[Frames];
        (int quads, int batches) = (0, 0);
        for (int i = 0; i < times.Length; i++)
        {
            times[i] = DrawnFrame.Play(game).Milliseconds;
            (quads, batches) = (Math.Max(quads, FrameRenderer.List.QuadCount), Math.Max(batches, FrameRenderer.List.Batches.Count));
        }
        Budget.AtMost(1, "ms", "main screen in the full fight, 95th percentile", times.Percentile(95),
            $"median {times.Median():F2}, up to {quads} quads in {batches} batches");
    }

    /// <summary>
    /// Each begins at another moment of the fight, and so meets other skills and buffs that come by the clock. The first ones make
    /// what is made once and kept. No frame depends on the machine's pace, so every run counts the same ones.
    /// </summary>
    private static void CountBytesOfTheWalks(GameDriver game, Crowd crowd)
    {
        var bytes = new List<long>();
        for (int walk = 0; walk < FirstWalks + CountedWalks; walk++)
        {
            if (walk == FirstWalks) bytes.Clear();
            bytes.AddRange(crowd.Walk(Frame));
            for (int i = 0; i < (2 + walk % 4) * DrawnFrame.Rate; i++) Frame();
        }
        Budget.AtMost(0, "bytes", "allocated while nobody is hit", bytes.Sum(), $"in {bytes.Count(it => it > 0)} of {bytes.Count} frames");

        long Frame()
        {
            long allocated = DrawnFrame.Play(game).Bytes;
            // Pictures that it asked for count, too, and must not come at the painters' whim.
            long before = GC.GetAllocatedBytesForCurrentThread();
            while (Sprites.Pending > 0) Sprites.Upload();
            return allocated + GC.GetAllocatedBytesForCurrentThread() - before;
        }
    }
}
