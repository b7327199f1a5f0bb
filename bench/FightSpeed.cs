using System.Diagnostics;
using System.Numerics;
using Kestrune.Client;
using Kestrune.Engine;
using Kestrune.GamePlay;
using Kestrune.Protocol;

namespace Kestrune.Bench;

/// <summary>The fight without a window, against the clock.</summary>
internal static class FightSpeed
{
    private const int Enemies = 60;

    public static void Run()
    {
        Chance.Seed(1);
        var strong = new AttrSet { Attack = 50, Hp = 1_000_000_000, RestoreHp = 100, AtkSpeed = 20000, CritRate = 2000, CritDmgPercent = 15000, DoubleHitRate = 1000 };
        PracticeFight.Start(new Crowd(), strong, 40001, 40002, 40003, 40004, 40005);

        // Everybody still walks: nobody strikes, so nothing may be allocated.
        Play(0.5f);
        long before = GC.GetAllocatedBytesForCurrentThread();
        int frames = Play(2);
        long bytes = GC.GetAllocatedBytesForCurrentThread() - before;
        Console.WriteLine($"fight, nobody is hit: {bytes / (double)frames:F1} bytes allocated a frame (budget 0)");

        Play(20);
        const int Seconds = 600;
        var watch = Stopwatch.StartNew();
        Play(Seconds);
        Console.WriteLine($"fight, 6 against {UnitManager.GetAllEnemies(true).Count}, no window: {Seconds / watch.Elapsed.TotalSeconds:F0} times real time (budget 200)");
    }

    private static int Play(float seconds)
    {
        int frames = (int)MathF.Round(seconds / Time.FixedDeltaTime);
        for (int i = 0; i < frames; i++) MainLoop.StepUnseen(Time.FixedDeltaTime);
        return frames;
    }

    /// <summary>A crowd far ahead that is tough enough to stand to the end.</summary>
    private sealed class Crowd : GameModeBase
    {
        public override void EnterGameMode()
        {
            base.EnterGameMode();
            GameRules.ActiveAllPartner(true);
            for (int i = 0; i < Enemies; i++)
            {
                EnemyEntity enemy = UnitManager.CreateEnemy(MainStageMgr.firstStageId * 10 + 1, -1);
                enemy.attrComp.GetAttributeById(AttrId.Hp)!.SetBigValue(1_000_000_000_000);
                enemy.moveComp!.ResetPosition(new Vector2(14 + i * 0.05f, i % 10 * 0.1f - 0.5f));
                enemy.attrComp.CalculateAllAttribute();
                enemy.ResetHealth();
            }
        }
    }
}
