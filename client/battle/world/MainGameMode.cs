using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>
/// The campaign: the hero walks right, four rounds of enemies wait for him in each stage, then a boss against the clock.
/// A lost round leads a stage back; a lost boss lets the stage go round until the player calls the boss again.
/// This file leads from one <see cref="StagePhase"/> to the next; hero and enemies are moved in the one beside it.
/// </summary>
public sealed partial class MainGameMode : GameModeBase
{
    private const int BossRound = MainStageConfigTable.BossRound, LastCommonRound = BossRound - 1;

    // Seconds of real time. A fade lasts longer when its place is slow to load.
    private const float StageFade = 0.5f, BossFade = 2.4f, DefeatFade = 1;
    private const float RoundWinPause = 0.3f, VictoryPause = 1.5f, DefeatPause = 3.5f;
    private const float LongestBossIntro = 5;

    /// <summary>What <see cref="EventID.BATTLE_ENTER_BATTLE"/> calls them.</summary>
    private const int CommonBattle = 0, BossBattle = 1;

    private readonly KillReport _kills = new();
    private StagePhase curPhase;
    private int currentStageId, currentRound;
    private bool inCycle;

    /// <summary>False once the last stage is won: the hero walks on, and nobody comes.</summary>
    private bool hasStage;

    /// <summary>Seconds that the boss allows, and those that are left.</summary>
    private float stageTime, stageTimer;

    /// <summary>What a phase waits for: its time, and its place.</summary>
    private float fadeTimer;
    private bool hasLoad;

    private Tween? _bossIntroEnd;

    public StagePhase Phase => curPhase;
    public int StageId => currentStageId;
    public int Round => currentRound;

    /// <summary>The boss waits until the player calls him.</summary>
    public bool InCycle => inCycle;

    private MainStageConfig? Row => MainStageConfigTable.Ins.Find(currentStageId, currentRound);
    private string currentStageName => hasStage ? Row?.StageName ?? "" : "敬请期待";
    private static MainUIView? Display => UIRoot.GetSingleUI<MainUIView>() is { HasLoad: true } view ? view : null;

    // ---- Coming and going

    public override void Initialize(Vector2 pos) => GameModeType = GameModeTypes.MainGame;

    public override void EnterGameMode()
    {
        base.EnterGameMode();
        _kills.Clear();
        waitForWin = false;
        Pause(StagePhase.WaitFirst, StageFade);
        UIRoot.ShowUI<BattleLevelFadeUIView>();
        EventDispatcher.AddEventListener(EventID.MAINSTAGE_ENTER_BOSS, ActiveGotoBoss);
        ResetHero(refresh: true);
    }

    public override void ExitGameMode()
    {
        // The coins of the last second are his, wherever he goes.
        _kills.Send(currentStageId, currentRound);
        Deactive();
        UnitManager.ClearAllEnemy();
        ResetHero(refresh: true);
        Display?.ShowStageView(false);
    }

    public override void Deactive()
    {
        EventDispatcher.RemoveEventListener(EventID.MAINSTAGE_ENTER_BOSS, ActiveGotoBoss);
        // Nobody else would take these away from what comes next.
        UIRoot.CloseSingleUI<BattleLevelFadeUIView>(true);
        EndBossIntro();
    }

    // ---- Phases

    public override void Visualize()
    {
        // The phase that the first wait leads to takes its first step in the same frame.
        if (curPhase == StagePhase.WaitFirst && IsWaitOver() && Display != null) InnerEnterGame();

        switch (curPhase)
        {
            case StagePhase.NextStageFade when IsWaitOver(): InnerEnterStage(); break;
            case StagePhase.BackRoundFade when IsWaitOver(): InnerBacktoRound(); break;
            case StagePhase.RoundWin when IsWaitOver(): GotoBossRound(); break;
            case StagePhase.BossFade when IsWaitOver(): InnerEnterBoss(); break;
            case StagePhase.BossBattle: RunBossClock(); break;
            case StagePhase.BossWin when IsWaitOver(): GotoNextStage(isFirst: false); break;
            case StagePhase.CommonFailure when IsWaitOver(): BacktoRound(isBoss: currentRound == BossRound); break;
        }
        _kills.SendWhenDue(currentStageId, currentRound);
        if (waitForWin) DecidePendingWin();
    }

    /// <summary>Begins a phase that only waits for its time.</summary>
    private void Pause(StagePhase phase, float seconds) => (curPhase, fadeTimer, hasLoad) = (phase, seconds, true);

    /// <summary>Begins a phase in the dark that also waits for the place of the present round.</summary>
    private void Fade(StagePhase phase, float seconds)
    {
        (curPhase, fadeTimer, hasLoad) = (phase, seconds, false);
        Darken(Row?.SceneRsc ?? "", () => hasLoad = true);
    }

    /// <summary>One frame of the present wait.</summary>
    private bool IsWaitOver() => (fadeTimer -= Time.UnscaledDeltaTime) <= 0 && hasLoad;

    private void ShowStage(float bossTime = 0) => Display?.ShowStage(currentStageName, currentRound, bossTime, inCycle);

    // ---- Stages and common rounds

    private void InnerEnterGame()
    {
        GetCurrentStageInfo();
        UIRoot.CloseSingleUI<LoadingFadeUIView>(true);
        if (currentRound == BossRound) GotoBossRound();
        else GotoNextStage(isFirst: true);
        GameRules.ActiveAllPartner(true);
        Display?.ShowStageView(true);
    }

    private void GetCurrentStageInfo() => hasStage = MainStageMgr.Ins.GetCurStageInfo(out currentStageId, out currentRound, out inCycle);

    /// <param name="isFirst">The stage is the one in which the player stands already.</param>
    private void GotoNextStage(bool isFirst)
    {
        if (!isFirst)
        {
            int next = Row?.NextStage ?? 0;
            hasStage = next > 0;
            if (hasStage) currentStageId = next;
            currentRound = 1;
        }
        // Its name already stands over the dark.
        ShowStage();
        Fade(StagePhase.NextStageFade, StageFade);
    }

    private void InnerEnterStage()
    {
        curPhase = StagePhase.RoundGoing;
        ResetHero(refresh: true);
        StartMove();
        hasSpawn = false;
        ShowStage();
        Brighten(CommonBattle);
    }

    /// <summary>The hero just walks on, with the wounds he has. One who has walked too far enters his stage anew.</summary>
    private void GotoNextRound()
    {
        currentRound = currentRound % LastCommonRound + 1;
        if (currentRound == 1 && Hero?.GetPosition().X > FarthestWalk)
        {
            GotoNextStage(isFirst: true);
            return;
        }
        Follow(true);
        WalkOn();
        hasSpawn = false;
        ShowStage();
    }

    // ---- The boss

    /// <summary>The player calls the boss, in whatever phase.</summary>
    public void ActiveGotoBoss() => GotoBossRound();

    private void GotoBossRound()
    {
        currentRound = BossRound;
        // A win that was still pending belongs to the round that is given up here.
        waitForWin = false;
        UnitManager.ClearAllEnemy();
        ResetHero(refresh: true);
        BeginBossIntro(ChooseBossLook());
        Fade(StagePhase.BossFade, BossFade);
    }

    private void BeginBossIntro(EnemyConfig? boss)
    {
        HeroListConfig? hero = HeroListConfigTable.Ins.GetConfigItemById(HeroMgr.Ins.Dresses);
        Display?.ShowBossFade(true, hero == null ? "" : Portraits.Of(hero.heroresource), boss?.GetPortrait() ?? "");
        _bossIntroEnd?.Kill();
        _bossIntroEnd = Tween.After(LongestBossIntro, EndBossIntro).Unscaled();
    }

    private void EndBossIntro()
    {
        _bossIntroEnd?.Kill();
        _bossIntroEnd = null;
        Display?.ShowBossFade(false);
    }

    private void InnerEnterBoss()
    {
        curPhase = StagePhase.BossBattle;
        ResetHero(refresh: false);
        StartMove();
        SpawnBoss();
        stageTime = stageTimer = TimeLimit(Row!.Time);
        ShowBossClock();
        EndBossIntro();
        Brighten(BossBattle);
    }

    private void RunBossClock()
    {
        stageTimer -= Time.UnscaledDeltaTime * MainStageMgr.Ins.BattleSpeed;
        ShowBossClock();
        // A boss who has fallen does not escape, though the round is decided by a blow that is under way.
        if (stageTimer <= 0 && !waitForWin) OnRoundLose(isEscape: true);
    }

    private void ShowBossClock()
    {
        ShowStage(stageTimer / stageTime);
        Display?.ShowBossSeconds(stageTimer);
    }

    // ---- Won and lost

    private void OnRoundWin()
    {
        int round = currentRound;
        if (round == BossRound)
        {
            inCycle = false;
            Display?.ShowVictory();
            WalkOff(StagePhase.BossWin, VictoryPause);
        }
        // A boss or a new stage would cover what the guide points at, while its player is away.
        else if (round == LastCommonRound && !inCycle && !GuideMgr.Ins.IsGuiding)
        {
            WalkOff(StagePhase.RoundWin, RoundWinPause);
        }
        else
        {
            GotoNextRound();
        }
        ReportRound(round, isLost: false);
    }

    /// <summary>The hero walks out of the picture.</summary>
    private void WalkOff(StagePhase phase, float seconds)
    {
        Pause(phase, seconds);
        Follow(false);
        StartMove();
    }

    /// <param name="isEscape">The boss's time is up.</param>
    private void OnRoundLose(bool isEscape)
    {
        waitForWin = false;
        inCycle = currentRound == BossRound;
        ReportRound(currentRound, isLost: true);
        GotoLose(isEscape);
    }

    private void GotoLose(bool isEscape)
    {
        Pause(StagePhase.CommonFailure, DefeatPause);
        MainStageMgr.Ins.PauseGame(false);
        if (!isEscape) return;
        SoundMgr.Ins.PlayByAudioId(SoundId.Defeat);
        Asking.Tell("敌人已经逃跑");
    }

    private void BacktoRound(bool isBoss)
    {
        if (!isBoss && currentStageId != MainStageMgr.firstStageId) currentStageId--;
        currentRound = 1;
        UnitManager.ClearAllEnemy();
        ResetHero(refresh: true);
        StartMove();
        Fade(StagePhase.BackRoundFade, DefeatFade);
    }

    private void InnerBacktoRound()
    {
        InnerEnterStage();
        EventDispatcher.TriggerEvent(EventID.MAIN_BATTLE_LOSE);
    }

    /// <summary>The kills first: the server begins to count them anew with each result.</summary>
    private void ReportRound(int round, bool isLost)
    {
        _kills.Send(currentStageId, round);
        MainStageMgr.Ins.ReqEndRound(currentStageId, round, isLost, inCycle);
    }
}
