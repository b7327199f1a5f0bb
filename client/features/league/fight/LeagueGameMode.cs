/*
 * Runs a league fight as a state machine over curStage. EnterGameMode loads the battle and opens
 * its view, then Simulate moves the stages on: WaitStart to Battle, and Win or Lose by way of
 * Reward back to the campaign. OnUnitDead counts the kills and sends the fight to the next wave,
 * to Win or to Lose. EscapeBattle can cut in from outside and has a stage of its own. Each ending
 * is reported to the server, whose answer raises hasLoad.
 */
using System.Globalization;
using System.Numerics;
using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>
/// One battle of the league: its waves against one clock, each met in full health. Whatever ends it first is its outcome,
/// and the campaign comes back when the server has heard of it.
/// </summary>
public sealed class LeagueGameMode : SideGameMode
{
    private const int BattleType = 6, BossLayers = 10;
    private const float DeathPause = 3.5f, TimeoutPause = 1.5f;

    private readonly Subscriptions _subscriptions = new();

    /// <summary>The config id of each kill, in order.</summary>
    private readonly List<int> enemies = [];

    private RankingMatchBattleConfig battleConfig = null!;
    private List<List<int>> _waves = [];
    private LeagueBattleUIView? battleUI;
    /// <summary>
    /// Set together with curStage in AwaitReward and EscapeBattle. It is not reset on entry, so it
    /// only has a meaning from Reward or Escape on.
    /// </summary>
    private LeagueOutcome _outcome;
    /// <summary>
    /// curRound counts from 1, so its wave lies at curRound - 1. curRoundEnemyCount is the number
    /// of enemies of that wave still to be killed.
    /// </summary>
    private int curRound, curRoundEnemyCount;

    public LeagueStage curStage { get; private set; }

    protected override float spawnDistance => 6;
    protected override float spawnOffset => 4;

    /// <summary>
    /// The hero is open to harm only in Battle, not on the way to a wave or after the outcome.
    /// </summary>
    public override bool IsHeroSafe => curStage != LeagueStage.Battle;
    /// <summary>
    /// A win cannot be escaped, neither during its pause nor while its report is on the way. A lost
    /// fight that waits for its answer can, which lets EscapeBattle send the report again.
    /// </summary>
    public override bool CanEscape => curStage != LeagueStage.Win && (curStage, _outcome) != (LeagueStage.Reward, LeagueOutcome.Win);

    private bool IsUndecided => curStage is LeagueStage.WaitStart or LeagueStage.Battle;

    /// <summary>Follows the server's answer to an entry.</summary>
    public static void EnterIf(bool accepted)
    {
        if (accepted) GameRules.EnterGameMode(GameModeTypes.LeagueStage, 0, 0);
        else LogUtil.Debug("联赛入场失败！！！！！！！！！！！！！！！");
    }

    public override void Initialize(Vector2 pos) => GameModeType = GameModeTypes.LeagueStage;

    public override void EnterGameMode()
    {
        base.EnterGameMode();
        battleConfig = RankingMatchBattleConfigTable.Ins.GetConfigItemById(LeagueMgr.Ins.LeagueBattleId)!;
        LogUtil.Debug($"联赛模式开始 ID:{battleConfig.TypeId} , Config{battleConfig} - EnemyConfig{battleConfig.Wave}");
        RankingMatchStageConfig stageConfig = RankingMatchStageConfigTable.Ins.GetConfigItemById(LeagueMgr.Ins.LeagueActivityTypeId)!;
        _waves = battleConfig.Waves();
        (curStage, curRound, hasSpawn) = (LeagueStage.WaitStart, 1, false);
        // The list lives as long as this object. Without this, kills of an earlier entry would go
        // into the next report.
        enemies.Clear();
        SetClock(stageConfig.Time);
        battleUI = UIRoot.ShowUI<LeagueBattleUIView>(battleConfig.StageName, MathUtil.SecondToTime(levelTimer));
        StartBattle(stageConfig.SceneRsc);
        StartMove();
        _subscriptions.Listen(EventID.LeagueSeasonFightEnd, OnLeagueSeasonFightEnd);
    }

    public override void Deactive()
    {
        base.Deactive();
        // Ends the subscription made in EnterGameMode, so a mode that is no longer active does not
        // react to fight answers.
        _subscriptions.End();
    }

    protected override void CloseViews()
    {
        UIRoot.CloseSingleUI<LeagueBattleUIView>(true);
        // From here on the calls through battleUI? do nothing, so late events of the fight do not
        // reach a closed view.
        battleUI = null;
    }

    public override void Simulate()
    {
        // At most one case runs in a call. While its condition does not hold the stage stays, and
        // a new stage is first looked at in the next call.
        switch (curStage)
        {
            case LeagueStage.WaitStart when IsWaitOver(): InnerStartBattle(); break;
            case LeagueStage.Battle when IsTimeUp(): OnBattleLose(timeout: true); break;
            case LeagueStage.Win when IsWaitOver(): InnerWin(); break;
            case LeagueStage.Lose when IsWaitOver(): InnerLose(); break;
            case LeagueStage.Reward or LeagueStage.Escape when IsWaitOver(): ReturnToCampaign(); break;
        }
    }

    // ---- The waves

    /// <summary>The way is counted from the entry on, so only the first wave is walked to.</summary>
    private void InnerStartBattle()
    {
        curStage = LeagueStage.Battle;
        ResetHero(true);
        Hero.moveComp?.MoveOffset(Endless);
        Brighten(BattleType);
    }

    protected override void ShowTime(string time) => battleUI?.SetBattleTime(time);

    protected override void SpawnEnemy()
    {
        // Hidden before the spawning, because Spawn shows it again for a boss. The other way round
        // a boss would lose its bar.
        battleUI?.ShowHpBar(false);
        List<int> wave = _waves[curRound - 1];
        // Taken from the wave's list, which has one id for each enemy. OnUnitDead counts it down
        // to zero.
        curRoundEnemyCount = wave.Count;
        Formation.Arrange(wave.ConvertAll(id => Spawn(RankingMatchEnemyConfigTable.Ins.GetConfigItemById(id)!)));
    }

    private EnemyEntity Spawn(RankingMatchEnemyConfig row)
    {
        EnemyEntity enemy = UnitManager.CreateEnemyByRescId(MathUtil.ParseInt(row.show), null);
        enemy.configId = row.TypeId;
        enemy.IsBoss = row.IsBoss();
        // Health and attack are stored as text and read as BigInteger, so they may exceed the
        // range of a long. Text that is not a whole number throws here.
        enemy.SetStrength(BigInteger.Parse(row.BossHP, CultureInfo.InvariantCulture),
            BigInteger.Parse(row.Attack, CultureInfo.InvariantCulture), row.AtkSpeed, row.MoveSpeed);
        Place(enemy, new Vector2(spawnOffset, 0));
        enemy.FillHealth();
        // A boss uses the large bar of the view, 10000 units over 10 layers and so 1000 to a
        // layer. The others get a bar of their own.
        if (enemy.IsBoss)
        {
            battleUI?.ShowHpBar(true);
            battleUI?.InitHpBar(BossLayers);
        }
        else
        {
            enemy.LoadBar(false);
        }
        return enemy;
    }

    public override void OnUnitTakeDamage(Combat attacker, Combat victim, BigInteger damage, bool isCrit)
    {
        base.OnUnitTakeDamage(attacker, victim, damage, isCrit);
        // The health itself may be too large for the bar, so only its fraction is handed on.
        if (victim is { unitType: UnitTypes.Enemy, IsBoss: true }) battleUI?.SetBossHpBar(victim.GetHealthPercent());
    }

    public override void OnUnitDead(Combat attacker, Combat victim)
    {
        // Deaths after the outcome change nothing: a hero who falls after the last kill does not
        // turn the win into a loss, and no kill is added to the report.
        if (!IsUndecided) return;
        if (victim.unitType == UnitTypes.Hero) OnBattleLose(timeout: false);
        if (victim.unitType != UnitTypes.Enemy) return;
        enemies.Add(victim.configId);
        // With three enemies the count goes 2, 1, 0, and only the third kill ends the round.
        if (--curRoundEnemyCount == 0) OnRoundWin();
    }

    private void OnRoundWin()
    {
        // With three waves, rounds 1 and 2 lead back to WaitStart with the next number, and round
        // 3 falls through to the win.
        if (curRound < _waves.Count)
        {
            (curStage, curRound, hasSpawn) = (LeagueStage.WaitStart, curRound + 1, false);
            return;
        }
        curStage = LeagueStage.Win;
        battleUI?.ShowVictory();
        WalkOff();
    }

    // ---- The end

    private void OnBattleLose(bool timeout)
    {
        // Leaving the undecided stages first makes later deaths count for nothing. The report is
        // not sent here but by InnerLose, once the pause is over.
        curStage = LeagueStage.Lose;
        Freeze(timeout ? TimeoutPause : DeathPause);
        if (timeout) TellEscape();
    }

    /// <summary>A pause that is running is seen to its end.</summary>
    public override void EscapeBattle()
    {
        if (!CanEscape || curStage == LeagueStage.Escape) return;
        // From WaitStart, Battle or Lose the fight becomes an escape, and as the stage is no
        // longer Lose, InnerLose does not run any more. In Reward the outcome stays as it was, and
        // only the report is repeated.
        if (curStage != LeagueStage.Reward) (curStage, _outcome) = (LeagueStage.Escape, LeagueOutcome.Escape);
        Report();
    }

    private void InnerWin() => AwaitReward(LeagueOutcome.Win);

    private void InnerLose() => AwaitReward(LeagueOutcome.Loss);

    private void AwaitReward(LeagueOutcome outcome)
    {
        (curStage, _outcome) = (LeagueStage.Reward, outcome);
        // The stage and the wait are set before the report goes out, because
        // OnLeagueSeasonFightEnd only accepts an answer in Reward or Escape.
        Wait(0, isReady: false);
        Report();
    }

    private void Report() => LeagueMgr.Ins.RequestLeagueFightEnd(battleConfig.TypeId, enemies, (int)_outcome);

    /// <summary>Before this fight was reported, an answer is a late one to the fight before.</summary>
    private void OnLeagueSeasonFightEnd(S2CLeaguesFightEnd answer) => hasLoad |= curStage is LeagueStage.Reward or LeagueStage.Escape;
}
