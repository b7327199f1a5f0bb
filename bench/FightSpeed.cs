using System.Diagnostics;
using Kestrune.Driver;
using Kestrune.GamePlay;

namespace Kestrune.Bench;

/// <summary>The fullest fight without a window, against the clock.</summary>
internal static class FightSpeed
{
    private const int Seconds = 600;

    public static void Run()
    {
        using var game = new GameDriver();
        Crowd crowd = Crowd.Begin(game);

        // Until they are at it, and the runtime has compiled the code as it has after seconds of play.
        for (var warming = Stopwatch.StartNew(); warming.Elapsed.TotalSeconds < 5;) game.Play(20);
        int hits = crowd.Hits;
        long bytes = GC.GetAllocatedBytesForCurrentThread();
        double milliseconds = Watch.Time(() => game.Play(Seconds));
        Budget.Detail($"{(GC.GetAllocatedBytesForCurrentThread() - bytes) / (crowd.Hits - hits)} bytes a hit");
        Budget.AtLeast(300, "times", "the full fight without a window, against real time", Math.Floor(Seconds * 1000 / milliseconds),
            $"{UnitManager.GetAllEnemies(true).Count} enemies, {(crowd.Hits - hits) / Seconds} hits a second");
    }
}
