/*
 * Runs the gold dungeon as a chase after a single truck. Entering takes the hero's AI away and
 * gives the partners a running one; when the battle starts, the truck is spawned and the hero gets
 * his chasing AI. Each hit updates a coin counter from the health lost, and the kill wins. Leaving
 * the mode restores the AIs, the hero's speed and the camera, however the fight ended.
 */
using System.Globalization;
using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>The gold dungeon: the party runs after a cash truck, which spills its load as it is hit.</summary>
public sealed class MoneyGameMode() : DungeonGameMode(GameModeTypes.MoneyGame, battleType: 3)
{
    /// <summary>Of truck and hero alike, per 10000.</summary>
    private const int ChaseSpeed = 8000;

    private const string Coins = "Effect/Prefab/Monster/FX_Boss_Cash truck_10001_jinbi";

    /// <summary>
    /// Set in SpawnEnemy before any hit can land; OnUnitTakeDamage divides by it.
    /// </summary>
    private BigInteger enemyMaxHP;
    private float tempCameraOffset;

    protected override float spawnOffset => 2;
    protected override float LosePause => 2;
    protected override object[] DisplayArgs => [DungeonBattleUIView.Gold, stageConfig.Name];

    protected override void ShowTime(string time) => battleUI?.SetGoldTime(time);

    public override void EnterGameMode()
    {
        // The base call comes first because it loads stageConfig and opens the battle display.
        base.EnterGameMode();
        // The hero stands still until there is something to run after.
        Steer(Hero, null, canMoveAttack: true);
        foreach (PartnerEntity partner in GameRules.Partners) Steer(partner, new GoldPartnerAI(partner), canMoveAttack: true);
        CameraEntity camera = GameRules.Camera!;
        (tempCameraOffset, camera.MovingOffset) = (camera.MovingOffset, camera.StopOffset);
    }

    public override void ExitGameMode()
    {
        Steer(Hero, new HeroAI(Hero), canMoveAttack: false);
        // Needed here as well as in OnKill, since a timeout or an escape ends the chase without a
        // kill.
        Hero.OverrideMoveSpeed = 0;
        foreach (PartnerEntity partner in GameRules.Partners) Steer(partner, new PartnerAI(partner), canMoveAttack: false);
        GameRules.Camera!.MovingOffset = tempCameraOffset;
        base.ExitGameMode();
    }

    private static void Steer(Combat unit, AIComponent? ai, bool canMoveAttack)
    {
        unit.aiComp = ai;
        unit.attackComp?.CanMoveAttack = canMoveAttack;
    }

    /// <summary>
    /// Replaces the base's StartMove, so the truck is there at once, without a walk before it.
    /// </summary>
    protected override void OnBattleStart()
    {
        hasSpawn = true;
        SpawnEnemy();
    }

    protected override void SpawnEnemy()
    {
        // Only the first id of the first wave is used.
        GoldEnemyConfig row = GoldEnemyConfigTable.Ins.GetConfigItemById(stageConfig.Waves[0][0])!;
        enemyMaxHP = BigInteger.Parse(row.HP, CultureInfo.InvariantCulture);
        EnemyEntity truck = UnitManager.CreateEnemyByRescId(row.EnemyRescId, null);
        truck.configId = row.TypeId;
        truck.IsBoss = row.EnemyType != 1;
        truck.IsSteady = true;
        truck.SetStrength(enemyMaxHP, attack: 0, atkSpeed: 0, ChaseSpeed);
        Place(truck, new Vector2(spawnOffset, 0));
        // Comes after SetStrength, which supplies the maximum health to fill up to.
        truck.FillHealth();
        truck.LoadBar(truck.IsBoss);
        truck.SetAttackType(AttackTypes.No_Attack);
        truck.aiComp = new GoldEnemyAI(truck);

        Hero.aiComp = new GoldHeroAI(Hero);
        // The same speed as the truck's, so the hero neither catches it up nor falls behind by
        // speed alone.
        Hero.OverrideMoveSpeed = ChaseSpeed;
        battleUI?.SetGoldCount("0");
    }

    /// <summary>The counter is only for the eye: the server pays for a truck that was stopped, and for nothing less.</summary>
    public override void OnUnitTakeDamage(Combat attacker, Combat victim, BigInteger damage, bool isCrit)
    {
        base.OnUnitTakeDamage(attacker, victim, damage, isCrit);
        if (victim.unitType != UnitTypes.Enemy) return;
        // A last blow may take the health below 0; counting that as 0 keeps the loss from
        // exceeding the maximum.
        BigInteger lost = enemyMaxHP - BigInteger.Max(victim.GetHealth(), 0);
        // Multiplying first matters, as the integer division drops fractions. A reward of 500 with
        // 300 of 1000 health lost shows 150; dividing first would give 0.
        battleUI?.SetGoldCount(AttrUtil.Short(stageConfig.Reward * lost / enemyMaxHP));
        var aside = new Vector2(Chance.Looks.Range(-0.2f, 0.2f), Chance.Looks.Range(-0.2f, 0.2f));
        ParticleManager.CreateParticleAtTarget(victim, aside, Coins, 1, 0);
    }

    protected override void OnKill()
    {
        // The chase speed is dropped before OnBattleWin makes the party walk off.
        Hero.OverrideMoveSpeed = 0;
        OnBattleWin();
    }
}
