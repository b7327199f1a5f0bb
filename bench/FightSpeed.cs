using System.Diagnostics;
using Kestrune.Engine;
using Kestrune.GamePlay;

namespace Kestrune.Bench;

/// <summary>The fight without a window, against the clock.</summary>
internal static class FightSpeed
{
    public static void Run()
    {
        Crowd.Begin();

        // Everybody still walks: nobody strikes, so nothing may be allocated.
        Play(0.5f);
        long before = GC.GetAllocatedBytesForCurrentThread();
        int frames = Play(2);
        long bytes = GC.GetAllocatedBytesForCurrentThread() - before;
        Console.WriteLine($"fight, nobody is hit: {bytes / (double)frames:F1} bytes allocated a frame (budget 0)");

        // Until they are at it, and the runtime has compiled the code as it has after seconds of play.
        for (var warming = Stopwatch.StartNew(); warming.Elapsed.TotalSeconds < 3;) Play(20);
        const int Seconds = 600;
        var watch = Stopwatch.StartNew();
        Play(Seconds);
        Console.WriteLine($"fight, 6 with six skills against {UnitManager.GetAllEnemies(true).Count}, no window: {Seconds / watch.Elapsed.TotalSeconds:F0} times real time (budget 300)");
    }

    private static int Play(float seconds)
    {
        int frames = (int)MathF.Round(seconds / Time.FixedDeltaTime);
        for (int i = 0; i < frames; i++) MainLoop.StepUnseen(Time.FixedDeltaTime);
        return frames;
    }
}
