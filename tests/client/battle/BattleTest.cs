using System.Numerics;

namespace Kestrune.Tests.Client.Battle;

/// <summary>A test in the battle world, with a hero who stands alone until the test places somebody.</summary>
public abstract class BattleTest : ClientTest
{
    /// <summary>Enters the main stage with this mode; nothing happens by itself in the default one.</summary>
    protected static void Begin(GameModeBase? mode = null, AttrSet? attributes = null, params int[] companions)
    {
        Chance.Seed(7);
        PracticeFight.Start(mode ?? new Stillness(),
            attributes ?? new AttrSet { Attack = 10, Hp = 1000, AtkSpeed = 10000, CritDmgPercent = 15000 }, companions);
        Play(0.04f);
    }

    protected static EnemyEntity AddEnemy(float x, long hp = 1_000_000, int attack = 0)
    {
        EnemyEntity enemy = UnitManager.CreateEnemy(MainStageMgr.firstStageId * 10 + 1, 0);
        enemy.moveComp!.ResetPosition(new Vector2(x, 0));
        enemy.EnemyAttack = attack;
        enemy.attrComp.GetAttributeById(AttrId.Hp)!.SetBigValue(hp);
        enemy.attrComp.CalculateAllAttribute();
        enemy.ResetHealth();
        return enemy;
    }

    protected static void Set(Combat unit, int attribute, long value)
    {
        AttributeBase it = unit.attrComp.GetAttributeById(attribute)!;
        it.SetIntValue(value);
        it.SetBigValue(value);
    }

    protected sealed class Stillness : GameModeBase;
}
