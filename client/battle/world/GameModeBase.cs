using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>
/// One kind of fight: it places enemies, hears what happens to units and decides who has won. A mode is made once and
/// entered many times, so entering has to reset whatever an earlier visit left.
/// </summary>
public abstract class GameModeBase : EntityBase
{
    /// <summary>How far ahead of the hero enemies appear.</summary>
    private const float spawnOffset = 4.5f;

    private const string DeathPuff = "Effect/Prefab/common/FX_Monster_die01";

    public GameModeTypes GameModeType { get; protected set; }

    /// <summary>The level that the player chose, and the id of its row; set before each entry.</summary>
    public int Level, LevelId;

    /// <summary>The hero's death ends nothing here: others fight on.</summary>
    public virtual bool GoesOnWithoutHero => false;

    /// <summary>Once, when the mode is made.</summary>
    public override void Initialize(Vector2 pos) { }

    public override void Simulate() { }
    public override void Visualize() { }

    /// <summary>
    /// The player leaves the game. Nobody calls <see cref="ExitGameMode"/> then, so what the mode listens to ends here, too.
    /// </summary>
    public override void Deactive() { }

    public virtual void EnterGameMode()
    {
        GameRules.player?.heroEntity?.ResetAnimation();
        ClearAll();
    }

    public virtual void ExitGameMode() { }

    /// <summary>A unit has walked this far along the path in one step.</summary>
    public virtual void OnUnitMoved(Combat unit, float dx) { }

    /// <summary>Comes before <see cref="OnUnitDead"/> when the blow kills.</summary>
    public virtual void OnUnitTakeDamage(Combat attacker, Combat victim, BigInteger damage, bool isCrit) { }

    public virtual void OnUnitDead(Combat attacker, Combat victim) { }

    /// <summary>The player gives up.</summary>
    public virtual void EscapeBattle() { }

    /// <summary>Empties the battlefield; the hero and the places beside him stay.</summary>
    protected static void ClearAll()
    {
        UnitManager.ClearAllSummon();
        UnitManager.ClearAllEnemy();
        SkillManager.Ins.ClearAll();
        ProjectileManager.ClearAllProjectile();
        ParticleManager.ClearAll();
        FlyHPManager.ClearFlyHP();
        GameRules.StopAllPartner();
    }

    /// <summary>Lets a wave appear, its enemies a little apart from each other. Answers with their slots.</summary>
    protected static List<int> SpawnWave(List<int> enemies) => enemies.ConvertAll(static id =>
    {
        var apart = new Vector2(Chance.Fight.Range(-1f, 1f), Chance.Fight.Range(-0.5f, 0.5f));
        return Place(UnitManager.CreateEnemy(id, -1), apart);
    });

    /// <summary>Puts an enemy in the hero's way, in full health. A boss shows its bar at once, others with the first wound.</summary>
    protected static int Place(EnemyEntity enemy, Vector2 offset)
    {
        enemy.DeathEffect = DeathPuff;
        enemy.moveComp?.ResetPosition(GameRules.player!.heroEntity!.GetPosition() + new Vector2(spawnOffset, 0) + offset);
        enemy.attrComp.CalculateAllAttribute();
        enemy.ResetHealth();
        if (enemy.hpBarComp is not { } bar) return enemy.unitId;

        bar.LoadHPBar();
        bar.ShowHPBar(enemy.IsBoss);
        if (enemy.IsBoss) bar.SetBossHPPercent(AttrUtil.ConverBigAttrToDisplay(enemy.GetHealth(), 1, 10), 1, true);
        else bar.SetCommonHPPercent(1, true);
        return enemy.unitId;
    }
}
