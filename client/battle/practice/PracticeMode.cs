/*
 * Loops one wave: the hero walks, OnUnitMoved spawns the enemies once he has gone far enough, and
 * OnUnitDead sends him walking again when the killer finds no further enemy. If he falls, Simulate
 * counts down a pause and Begin starts afresh at the origin. WalkOn clears the state these
 * callbacks share.
 */
using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>Fights one wave of the campaign again and again, for the studio and tests.</summary>
public sealed class PracticeMode(int stageId, int wave) : GameModeBase
{
    private const float FirstSteps = 2, PauseAfterDeath = 2;

    /// <summary>
    /// _fallen holds the seconds until the restart and is above zero only while one is pending.
    /// </summary>
    private float _walked, _fallen;
    private bool _spawned;

    public int Kills { get; private set; }

    public override void EnterGameMode()
    {
        base.EnterGameMode();
        Kills = 0;
        GameRules.Scene?.ChangeLevel(Row.SceneRsc, SceneEntity.TileWidth, null);
        GameRules.ActiveAllPartner(true);
        Begin();
    }

    private MainStageConfig Row => MainStageConfigTable.Ins.Find(stageId, wave)!;

    private void Begin()
    {
        if (GameRules.player?.heroEntity is not { } hero) return;
        UnitManager.ClearAllEnemy();
        hero.attrComp.CalculateAllAttribute();
        hero.FillHealth();
        hero.ResetHero();
        hero.moveComp?.ResetPosition(Vector2.Zero);
        if (GameRules.Camera is { } camera)
        {
            camera.ResetCameraPos();
            camera.NeedFollow = true;
        }
        WalkOn(hero);
    }

    private void WalkOn(HeroEntity hero)
    {
        _walked = _fallen = 0;
        _spawned = false;
        hero.moveComp?.MoveOffset(Endless);
    }

    public override void OnUnitMoved(Combat unit, float dx)
    {
        if (unit.unitType != UnitTypes.Hero || _spawned) return;
        // With moves of 0.5, the fourth reaches 2 and spawns the wave.
        _walked += dx;
        if (_walked < FirstSteps) return;
        _spawned = true;
        UnitManager.ClearAllEnemy();
        SpawnWave(Row.EnemyList);
    }

    public override void OnUnitTakeDamage(Combat attacker, Combat victim, BigInteger damage, bool isCrit) =>
        FlyHPManager.ShowFlyHP(victim, damage, isCrit);

    public override void OnUnitDead(Combat attacker, Combat victim)
    {
        if (victim.unitType == UnitTypes.Enemy) Kills++;
        // The hero must be alive to walk on: WalkOn zeroes _fallen, so an enemy dying after him
        // would otherwise cancel the restart.
        if (victim is HeroEntity) _fallen = PauseAfterDeath;
        else if (UnitManager.GetCloserEnemy(attacker) == null && GameRules.player?.heroEntity is { } hero && hero.IsAlive())
            WalkOn(hero);
    }

    public override void Simulate()
    {
        if (_fallen <= 0) return;
        // Counts unscaled fixed steps, so battle speed does not shorten the pause.
        _fallen -= Time.FixedDeltaTime;
        if (_fallen <= 0) Begin();
    }
}
