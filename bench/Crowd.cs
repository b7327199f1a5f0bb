using System.Numerics;
using Kestrune.Client;
using Kestrune.Data;
using Kestrune.Engine;
using Kestrune.GamePlay;
using Kestrune.Protocol;

namespace Kestrune.Bench;

/// <summary>The fullest fight there is: six of ours with six skills against a crowd far ahead that stands to the end.</summary>
internal sealed class Crowd : GameModeBase
{
    private const int Enemies = 60;

    public static void Begin()
    {
        // Whatever an earlier measure left.
        AppLauncher.Reset();
        Chance.Seed(1);
        var strong = new AttrSet { Attack = 50, Hp = 1_000_000_000, RestoreHp = 100, AtkSpeed = 20000, CritRate = 2000, CritDmgPercent = 15000, DoubleHitRate = 1000 };
        PracticeFight.Start(new Crowd(), strong, 40001, 40002, 40003, 40004, 40005);
        // Three that call summons, and three that hit everybody again and again.
        PracticeFight.GiveSkills(level: 1, 70011, 70014, 70018, 70016, 70017, 70021);
    }

    public override void EnterGameMode()
    {
        base.EnterGameMode();
        GameRules.ActiveAllPartner(true);
        GameRules.Camera!.NeedFollow = true;
        for (int i = 0; i < Enemies; i++)
        {
            EnemyEntity enemy = UnitManager.CreateEnemy(MainStageMgr.firstStageId * 10 + 1, -1);
            enemy.attrComp.GetAttributeById(AttrId.Hp)!.SetBigValue(1_000_000_000_000);
            enemy.moveComp!.ResetPosition(new Vector2(14 + i * 0.05f, i % 10 * 0.1f - 0.5f));
            enemy.attrComp.CalculateAllAttribute();
            enemy.ResetHealth();
        }
    }

    /// <summary>Whatever the skill bar makes of the player's settings.</summary>
    public override void Simulate() => GameRules.player!.heroEntity!.skillComp!.SetAuto(true);

    public override void OnUnitTakeDamage(Combat attacker, Combat victim, BigInteger damage, bool isCrit) =>
        FlyHPManager.ShowFlyHP(victim, damage, isCrit);
}
