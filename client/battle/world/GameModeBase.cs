using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>
/// One kind of fight: it places enemies, hears what happens to units and decides who has won. A mode is made once and
/// entered many times, so entering has to reset whatever an earlier visit left.
/// </summary>
public abstract class GameModeBase : EntityBase
{
    private const string DeathPuff = "Effect/Prefab/common/FX_Monster_die01";

    /// <summary>Further than anybody walks in a fight.</summary>
    public const float Endless = 1000;

    private int _placesAsked;

    /// <summary>How far ahead of the hero enemies appear.</summary>
    protected virtual float spawnOffset => 4.5f;

    public GameModeTypes GameModeType { get; protected set; }

    /// <summary>The level that the player chose, and the id of its row; set before each entry.</summary>
    public int Level, LevelId;

    /// <summary>The hero's death ends nothing here: others fight on.</summary>
    public virtual bool GoesOnWithoutHero => false;

    /// <summary>No fight is on, or it is won: what is still in the air no longer hurts the hero.</summary>
    public virtual bool IsHeroSafe => false;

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
        UnitManager.ClearAllEnemy();
        ClearEffects();
        GameRules.StopAllPartner();
    }

    /// <summary>Ends whatever was called, cast, shot or shown.</summary>
    protected static void ClearEffects()
    {
        UnitManager.ClearAllSummon();
        SkillManager.Ins.ClearAll();
        ProjectileManager.ClearAllProjectile();
        ParticleManager.ClearAll();
        FlyHPManager.ClearFlyHP();
    }

    /// <summary>Changes the place behind a fade.</summary>
    /// <param name="loaded">Not called when another place has been asked for by then.</param>
    protected void Darken(string place, Action loaded)
    {
        UIRoot.ShowUI<BattleLevelFadeUIView>();
        int asked = ++_placesAsked;
        GameRules.Scene!.ChangeLevel(place, SceneEntity.TileWidth, () =>
        {
            if (asked == _placesAsked) loaded();
        });
    }

    /// <param name="battleType">What <see cref="EventID.BATTLE_ENTER_BATTLE"/> calls the fight that begins.</param>
    protected static void Brighten(int battleType)
    {
        UIRoot.CloseSingleUI<BattleLevelFadeUIView>(true);
        EventDispatcher.TriggerEvent(EventID.BATTLE_ENTER_BATTLE, battleType);
    }

    /// <summary>A row's seconds, and the hero's battle time on top.</summary>
    protected static float TimeLimit(int seconds) =>
        seconds + PerTenThousand.Real(GameRules.player!.heroEntity!.GetIntAttrValue(AttrId.BattleTime, true));

    /// <summary>Lets a wave of the campaign appear, its enemies a little apart from each other. Answers with their slots.</summary>
    protected List<int> SpawnWave(List<int> enemies)
    {
        List<EnemyEntity> wave = enemies.ConvertAll(id =>
        {
            var apart = new Vector2(Chance.Fight.Range(-1f, 1f), Chance.Fight.Range(-0.5f, 0.5f));
            EnemyEntity enemy = UnitManager.CreateEnemy(id, -1);
            Place(enemy, new Vector2(spawnOffset, 0) + apart);
            enemy.FillHealth();
            enemy.LoadBar(enemy.IsBoss);
            return enemy;
        });
        Formation.Arrange(wave);
        return wave.ConvertAll(static enemy => enemy.unitId);
    }

    /// <summary>Puts an enemy in the hero's way. Its health and its bar are the mode's to give.</summary>
    /// <param name="ahead">Seen from the hero.</param>
    protected static void Place(EnemyEntity enemy, Vector2 ahead)
    {
        enemy.DeathEffect = DeathPuff;
        enemy.moveComp?.ResetPosition(GameRules.player!.heroEntity!.GetPosition() + ahead);
    }
}
