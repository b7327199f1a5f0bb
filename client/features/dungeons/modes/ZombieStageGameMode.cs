using System.Globalization;
using System.Numerics;
using Kestrune.Protocol;

namespace Kestrune.GamePlay;

/// <summary>
/// The zombie dungeon: a fight for points against a boss who rises a level stronger whenever his health runs out. It ends
/// by the clock or with the hero, and is never won.
/// </summary>
public sealed class ZombieStageGameMode() : DungeonGameMode(GameModeTypes.ZombieStage, battleType: 5)
{
    /// <summary>The camera steps back for the second shape.</summary>
    private const float FarDepth = -29;

    private ZombieStageConfig _row = null!;
    private ZombieLevel _level = null!;
    private ZombieEntity? zombie;
    private BigInteger totalDamage, curHp;

    /// <summary>None before the server's answer.</summary>
    private List<ShowItem>? rewardItems;

    private (float Share, int Level) _shown;

    protected override float spawnDistance => 6;
    protected override float spawnOffset => 4;
    protected override float LosePause => 2;
    protected override object[] DisplayArgs => [DungeonBattleUIView.Zombie, stageConfig.Name, 1f, curLevel];

    private int curLevel => _level.Number;

    protected override void ShowTime(string time) => battleUI?.SetZombieStageTime(time);

    public override void EnterGameMode()
    {
        _row = ZombieStageConfigTable.Ins.GetConfigItemById(LevelId)!;
        _level = ZombieLevel.First(ConfigTables.Client, _row)!;
        (zombie, totalDamage, rewardItems) = (null, 0, null);
        _shown = (1, curLevel);
        base.EnterGameMode();
    }

    public override void ExitGameMode()
    {
        GameRules.Camera!.TargetZOffset = CameraEntity.UsualDepth;
        base.ExitGameMode();
    }

    protected override void SpawnEnemy()
    {
        zombie = new ZombieEntity();
        UnitManager.CreateEnemyByRescId(_row.EnemyRescId, zombie);
        zombie.IsBoss = _row.EnemyType != 1;
        Place(zombie, new Vector2(spawnOffset, 0));
        zombie.TakeFirstShape();
        Raise(zombie, _level, _level.Hp);
    }

    private void Raise(ZombieEntity king, ZombieLevel level, BigInteger health)
    {
        (_level, curHp) = (level, health);
        king.configId = level.Row.TypeId;
        king.SetStrength(level.Hp, level.Attack, level.Row.aspeed, moveSpeed: 0);
        king.attrComp.CalculateAllAttribute();
        king.SetHealth(health);
    }

    /// <summary>Comes before a unit is tested for its death, so health that is given back here keeps the king alive.</summary>
    public override void OnUnitTakeDamage(Combat attacker, Combat victim, BigInteger damage, bool isCrit)
    {
        base.OnUnitTakeDamage(attacker, victim, damage, isCrit);
        if (victim != zombie) return;
        GameRules.Camera!.TargetZOffset = FarDepth;
        totalDamage += damage;
        if (zombie.IsAlive()) curHp -= damage;
        else NextZombieLevel(zombie, lost: _level.Hp - curHp + damage);
        ShowHealth(zombie.GetHealthPercent());
    }

    /// <param name="lost">Of the present life; what exceeds it comes off the next ones.</param>
    private void NextZombieLevel(ZombieEntity king, BigInteger lost)
    {
        ZombieLevel next = _level.After(lost, ConfigTables.Client, _row, out BigInteger health);
        Raise(king, next, health);
    }

    /// <summary>The bar takes the same share twice for a new life, so it hears nothing of a scratch too small to show.</summary>
    private void ShowHealth(float share)
    {
        if (_shown == (share, curLevel)) return;
        _shown = (share, curLevel);
        battleUI?.SetZombieStageHPAndReward(share, curLevel);
    }

    /// <summary>Reported at once, so that the rewards are there when the pause is over.</summary>
    protected override void OnBattleLose(bool timeout)
    {
        base.OnBattleLose(timeout: false);
        DungeonMgr.Ins.ReqEndDungeon(DungeonId, LevelId, zombie == null ? [] : [zombie.configId], false,
            totalDamage.ToString(CultureInfo.InvariantCulture), curLevel);
    }

    /// <summary>
    /// The server's answer. One that is late fills the window that is already open. A refusal brings nothing and takes nothing away:
    /// it also answers a score that was told twice.
    /// </summary>
    public void EnterReward(List<ShowItem> items)
    {
        rewardItems = items.Count > 0 ? items : rewardItems ?? [];
        if (curPhase == DungeonPhase.Reward) InnerEnterReward();
    }

    protected override void InnerEndBattle(bool isLose) => InnerEnterReward();

    private void InnerEnterReward()
    {
        curPhase = DungeonPhase.Reward;
        Wait(ResultPause, isReady: rewardItems != null);
        UIRoot.ShowUI<ZombieRewardUIView>(AttrUtil.Short(totalDamage), rewardItems ?? []);
    }

    /// <summary>A fight that is given up has no score. One that has ended has told its score already.</summary>
    public override void EscapeBattle()
    {
        if (curPhase is DungeonPhase.WaitStart or DungeonPhase.Battle) base.EscapeBattle();
        else ReturnToWindow();
    }
}
