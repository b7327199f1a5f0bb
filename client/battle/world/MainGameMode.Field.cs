using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>The campaign's battlefield: the hero's walk, the enemies whom it brings, and their deaths.</summary>
public sealed partial class MainGameMode
{
    /// <summary>How far the hero walks in a round before its enemies appear.</summary>
    private const float spawnDistance = 6;

    /// <summary>His goal moves on after this distance, so that he never arrives.</summary>
    private const float RenewGoalAfter = 0.9f * Endless;

    /// <summary>Some hours of a stage that goes round. Much further out a float is too coarse for his steps.</summary>
    private const float FarthestWalk = 8000;

    private const int FlyingCoins = 3;

    /// <summary>Killed enemies send coins to the counter; off while a view covers the battle.</summary>
    public static bool showFlyGold = true;

    private float moveDistance;
    private bool hasSpawn;

    /// <summary>The slots of this round's enemies.</summary>
    private List<int> enemyList = [];

    private int killCount;

    /// <summary>Which of his looks the boss has; it is shown before he appears.</summary>
    private int curBossRescId;

    /// <summary>The last enemy has fallen, but a blow that would kill the hero is still on its way.</summary>
    private bool waitForWin;

    /// <summary>Between two rounds, too: to a late arrow he would lose one that has not begun.</summary>
    public override bool IsHeroSafe => !hasSpawn || curPhase is not (StagePhase.RoundGoing or StagePhase.BossBattle);

    private static HeroEntity? Hero => GameRules.player?.heroEntity;

    // ---- The hero

    /// <summary>Back to the beginning of the path, with nothing left in the air.</summary>
    /// <param name="refresh">In full health.</param>
    private static void ResetHero(bool refresh)
    {
        if (Hero is not { } hero) return;
        MainStageMgr.Ins.ResumeGame(false);
        hero.attackComp?.StopAttack();
        hero.moveComp?.ResetPosition(Vector2.Zero);
        hero.attrComp.CalculateAllAttribute();
        GameRules.CalculateFight(false);
        ClearEffects();
        hero.ResetHero();
        GameRules.Camera?.ResetCameraPos();
        Follow(true);
        if (refresh) hero.FillHealth();
    }

    private static void Follow(bool follow) => GameRules.Camera?.NeedFollow = follow;

    private void StartMove()
    {
        WalkOn();
        Hero?.PlayAnimation(EntityActionType.Walk, 1);
    }

    private void WalkOn()
    {
        Hero?.moveComp?.MoveOffset(Endless);
        moveDistance = 0;
    }

    public override void OnUnitMoved(Combat unit, float dx)
    {
        if (unit != Hero) return;
        moveDistance += dx;
        bool awaitsEnemies = hasStage && !hasSpawn && curPhase == StagePhase.RoundGoing;
        if (awaitsEnemies && moveDistance >= spawnDistance) SpawnEnemy();
        else if (moveDistance >= RenewGoalAfter) WalkOn();
    }

    // ---- Enemies

    private void SpawnEnemy()
    {
        UnitManager.ClearAllEnemy();
        Meet(SpawnWave(Row!.EnemyList));
    }

    private EnemyConfig? ChooseBossLook()
    {
        List<int> looks = MainStageEnemyConfigTable.Ins.GetConfigItemById(Row!.EnemyList[0])!.EnemyRescId;
        curBossRescId = Chance.Fight.Range(0, looks.Count);
        return EnemyConfigTable.Ins.GetConfigItemById(looks[curBossRescId]);
    }

    private void SpawnBoss()
    {
        UnitManager.ClearAllEnemy();
        EnemyEntity boss = UnitManager.CreateEnemy(Row!.EnemyList[0], curBossRescId);
        Place(boss, new Vector2(spawnOffset, 0));
        boss.FillHealth();
        boss.LoadBar(boss.IsBoss);
        Meet([boss.unitId]);
    }

    private void Meet(List<int> enemies) => (enemyList, killCount, hasSpawn) = (enemies, 0, true);

    // ---- Wounds and deaths

    public override void OnUnitTakeDamage(Combat attacker, Combat victim, BigInteger damage, bool isCrit) =>
        FlyHPManager.ShowFlyHP(victim, damage, isCrit);

    public override void OnUnitDead(Combat attacker, Combat victim)
    {
        if (victim == Hero) OnRoundLose(isEscape: false);
        else if (victim.unitType == UnitTypes.Enemy) OnEnemyDead(victim);
    }

    private void OnEnemyDead(Combat enemy)
    {
        if (showFlyGold) DropCoins(enemy);
        _kills.Add(enemy.configId);
        killCount++;
        if (killCount < enemyList.Count || curPhase == StagePhase.CommonFailure) return;
        if (Hero is { ForeDead: true }) waitForWin = true;
        else OnRoundWin();
    }

    /// <summary>The round is won if the hero outlives the last shot.</summary>
    private void DecidePendingWin()
    {
        if (ProjectileManager.GetAllProjectileCount(UnitTypes.Enemy) > 0) return;
        waitForWin = false;
        if (Hero is not { } hero || !hero.IsAlive()) return;
        hero.ForeDead = false;
        OnRoundWin();
    }

    private static void DropCoins(Combat enemy)
    {
        if (GameRules.Camera is not { } camera) return;
        Vector2 start = camera.GetCamera().WorldToCanvas(enemy.GetGoPosition() + new Vector3(enemy.Center, 0));
        FlyIconBattle.Fly(ItemId.Coin, start, FlyIconPool.GetGeneralEndPos(ItemId.Coin), FlyingCoins, null);
    }
}
