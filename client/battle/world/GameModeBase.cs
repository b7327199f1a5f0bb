using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>
/// One kind of fight: it places enemies, hears what happens to units and decides who has won. A mode is made once and
/// entered many times, so entering has to reset whatever an earlier visit left.
/// </summary>
public abstract class GameModeBase : EntityBase
{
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
}
