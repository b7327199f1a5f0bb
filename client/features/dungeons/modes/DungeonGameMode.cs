using System.Globalization;
using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>
/// One level of a dungeon against the clock. Win and loss are reported after their pause, when the campaign is back; an
/// escape at once. It is entered only through <see cref="DungeonMgr.StartFight"/>, which has found the level's rows sound.
/// </summary>
/// <param name="mode">Several dungeons may share one: which is fought, the level's id says.</param>
/// <param name="battleType">What <see cref="EventID.BATTLE_ENTER_BATTLE"/> calls it.</param>
public abstract class DungeonGameMode(GameModeTypes mode, int battleType) : SideGameMode
{
    /// <summary>The config id of each kill, in order.</summary>
    protected readonly List<int> defeatEnemies = [];

    protected DungeonStage stageConfig = null!;
    protected DungeonBattleUIView? battleUI;

    public int DungeonId => LevelId - Level;
    public DungeonPhase curPhase { get; protected set; }

    public override bool IsHeroSafe => curPhase != DungeonPhase.Battle;
    public override bool CanEscape => curPhase != DungeonPhase.Win;

    /// <summary>Seconds for which a lost fight stands still.</summary>
    protected virtual float LosePause => 3.5f;

    /// <summary>The parameters of the display, but for the time, which comes last.</summary>
    protected abstract object[] DisplayArgs { get; }

    /// <summary>The picture is about to brighten.</summary>
    protected virtual void OnBattleStart() => StartMove();

    public override void Initialize(Vector2 pos) => GameModeType = mode;

    public override void EnterGameMode()
    {
        base.EnterGameMode();
        stageConfig = DungeonStage.Find(ConfigTables.Client, LevelId)!;
        SetClock(stageConfig.Time);
        hasSpawn = false;
        defeatEnemies.Clear();
        curPhase = DungeonPhase.WaitStart;
        StartBattle(stageConfig.Scene);
        battleUI = UIRoot.ShowUI<DungeonBattleUIView>([.. DisplayArgs, levelTimer.ToString(CultureInfo.InvariantCulture)]);
    }

    protected override void CloseViews()
    {
        UIRoot.CloseSingleUI<DungeonBattleUIView>(true);
        battleUI = null;
    }

    public override void Simulate()
    {
        switch (curPhase)
        {
            case DungeonPhase.WaitStart when IsWaitOver(): InnerStartBattle(); break;
            case DungeonPhase.Battle when IsTimeUp(): OnBattleLose(timeout: true); break;
            case DungeonPhase.Win when IsWaitOver(): InnerEndBattle(isLose: false); break;
            case DungeonPhase.Lose when IsWaitOver(): InnerEndBattle(isLose: true); break;
            case DungeonPhase.Reward when IsResultLeft(): ReturnToCampaign(); break;
        }
    }

    private void InnerStartBattle()
    {
        curPhase = DungeonPhase.Battle;
        ResetHero(true);
        OnBattleStart();
        Brighten(battleType);
    }

    public override void OnUnitDead(Combat attacker, Combat victim)
    {
        if (victim.unitType == UnitTypes.Hero) OnBattleLose(timeout: false);
        if (victim.unitType != UnitTypes.Enemy) return;
        defeatEnemies.Add(victim.configId);
        if (curPhase != DungeonPhase.Lose) OnKill();
    }

    /// <summary>An enemy has fallen while the fight could still be won.</summary>
    protected virtual void OnKill() { }

    protected void OnBattleWin()
    {
        curPhase = DungeonPhase.Win;
        battleUI?.ShowVictory();
        WalkOff();
    }

    protected virtual void OnBattleLose(bool timeout)
    {
        curPhase = DungeonPhase.Lose;
        Freeze(LosePause);
        if (timeout) TellEscape();
    }

    /// <summary>The victory's popup comes with the server's answer.</summary>
    protected virtual void InnerEndBattle(bool isLose)
    {
        ReturnToCampaign();
        Report(win: !isLose);
        if (isLose) UIRoot.ShowUI<DungeonLoseUIView>(DungeonId);
    }

    public override void EscapeBattle()
    {
        if (!CanEscape) return;
        Report(win: false);
        ReturnToWindow();
    }

    protected void ReturnToWindow()
    {
        ReturnToCampaign();
        UIRoot.ShowUI<DungeonUIView>(DungeonId, DungeonMgr.Ins.GetSelectLevel(DungeonId));
    }

    private void Report(bool win) => DungeonMgr.Ins.ReqEndDungeon(DungeonId, LevelId, defeatEnemies, win, "", 0);
}
