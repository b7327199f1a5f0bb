/*
 * Runs the campaign as a state machine over curPhase. Deaths, the distance walked and the boss
 * clock decide what comes next; a Goto or Backto method then darkens the picture and calls
 * LoadLevel, and Visualize calls the matching Inner method when the time is up and the place has
 * loaded. Stage and round together pick the table row, and inCycle decides whether round four
 * leads to the boss or back to round one. Kills gather in defeatEnemies and go out about once a
 * second, and before each round result. EnterGameMode sets the first phase, which Visualize then
 * carries on.
 */
using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>
/// The campaign: the hero walks right, four rounds of enemies wait for him in each stage, then a boss against the clock.
/// A lost round leads a stage back; a lost boss lets the stage go round until the player calls the boss again.
/// </summary>
public sealed class MainGameMode : GameModeBase
{
    private const int LastCommonRound = 4, BossRound = 5;
    private const float spawnDistance = 6;

    /// <summary>Further than anybody walks in a round; renewed on the way, so that the hero never arrives.</summary>
    private const float Endless = 1000, RenewAfter = 900;

    private const int FlyingCoins = 3, DefeatSound = 2052;
    private const string NoMoreStages = "敬请期待";

    /// <summary>
    /// Unit ids of the present wave; only their number counts, against killCount.
    /// </summary>
    private List<int> enemyList = [];
    private readonly List<int> defeatEnemies = [];
    private int currentStageId, currentRound, killCount, curBossRescId;
    private string currentStageName = "";
    /// <summary>
    /// hasStage turns false after the last stage, hasSpawn stops a second wave in the same round,
    /// and waitForWin holds a win back while enemy shots are in the air.
    /// </summary>
    private bool inCycle, hasStage, hasSpawn, waitForWin;
    /// <summary>
    /// Set by OnRoundLose and read by BacktoRound after the pause, to tell which way the stage
    /// goes.
    /// </summary>
    private bool lostToBoss;
    private float moveDistance, stageTime, stageTimer, fadeTimer, reqTimer;
    private StagePhase curPhase;

    /// <summary>What the phase waits for has loaded. Numbered, because an older load may answer late.</summary>
    private bool hasLoad;
    private int _load;

    /// <summary>Killed enemies send a coin to the counter; off while a view covers it.</summary>
    public static bool showFlyGold = true;

    public StagePhase Phase => curPhase;
    public int StageId => currentStageId;
    public int Round => currentRound;

    /// <summary>The boss waits until the player calls him.</summary>
    public bool InCycle => inCycle;

    private static HeroEntity? Hero => GameRules.player?.heroEntity;
    /// <summary>
    /// None until the view has loaded, so whatever is shown through it before then is simply
    /// dropped.
    /// </summary>
    private static MainUIView? Display => UIRoot.GetSingleUI<MainUIView>() is { HasLoad: true } view ? view : null;

    public override void Initialize(Vector2 pos)
    {
        GameModeType = GameModeTypes.MainGame;
        stageTimer = 0;
        defeatEnemies.Clear();
    }

    public override void EnterGameMode()
    {
        base.EnterGameMode();
        curPhase = StagePhase.WaitFirst;
        hasLoad = false;
        fadeTimer = 0.5f;
        defeatEnemies.Clear();
        UIRoot.ShowUI<BattleLevelFadeUIView>();
        EventDispatcher.AddEventListener(EventID.MAINSTAGE_ENTER_BOSS, ActiveGotoBoss);
        waitForWin = false;
        ResetHero(true);
    }

    public override void ExitGameMode()
    {
        // The coins of the last second are his, wherever he goes.
        ReportKills(currentStageId, currentRound);
        Deactive();
        UnitManager.ClearAllEnemy();
        ResetHero(true);
        Display?.ShowStageView(false);
        // The boss who was just being announced would hide the next fight for seconds.
        Display?.ShowBossFade(false, "", "");
    }

    public override void Deactive()
    {
        EventDispatcher.RemoveEventListener(EventID.MAINSTAGE_ENTER_BOSS, ActiveGotoBoss);
        // Nobody would brighten the picture again.
        UIRoot.CloseSingleUI<BattleLevelFadeUIView>(true);
    }

    /// <summary>The player calls the boss.</summary>
    public void ActiveGotoBoss() => GotoBossRound(false);

    // ---- Every frame

    public override void Visualize()
    {
        if (curPhase == StagePhase.WaitFirst)
        {
            fadeTimer -= Time.UnscaledDeltaTime;
            // InnerEnterGame needs the main view, so the phase lasts until that has loaded, and at
            // least half a second.
            if (Display != null && fadeTimer <= 0) InnerEnterGame();
        }

        // The conditions take time off fadeTimer, but only the one of the present phase is asked,
        // so it runs down once a frame.
        switch (curPhase)
        {
            case StagePhase.NextStageFade when IsFadeOver(): InnerEnterStage(); break;
            case StagePhase.BackRoundFade when IsFadeOver(): InnerBacktoRound(); break;
            case StagePhase.RoundWin when IsFadeOver(): GotoBossRound(false); break;
            case StagePhase.BossFade when IsFadeOver(): InnerEnterBoss(); break;
            case StagePhase.BossWin when IsPauseOver(): GotoNextStage(false); break;
            case StagePhase.CommonFailure when IsPauseOver(): BacktoRound(lostToBoss); break;
            case StagePhase.BossBattle:
                // Real time multiplied by the battle speed: at speed 2 a clock of 30 seconds is
                // over after 15.
                stageTimer -= Time.UnscaledDeltaTime * MainStageMgr.Ins.BattleSpeed;
                Display?.ShowStage(currentStageName, currentRound, stageTimer / stageTime, inCycle);
                Display?.ShowBossSeconds(stageTimer);
                if (stageTimer <= 0) OnRoundLose(true);
                break;
        }

        if (reqTimer <= 0)
        {
            reqTimer = 1;
            ReportKills(currentStageId, currentRound);
        }
        else
        {
            reqTimer -= Time.DeltaTime;
        }

        // The last enemy may fall while his arrow is still on its way to the hero.
        if (waitForWin && ProjectileManager.GetAllProjectileCount(UnitTypes.Enemy) == 0)
        {
            waitForWin = false;
            // If the late shot did kill him, OnUnitDead has already made a defeat of it.
            if (Hero is { } hero && hero.IsAlive())
            {
                hero.ForeDead = false;
                OnRoundWin();
            }
        }
    }

    /// <summary>
    /// Changes the timer as it answers, so it may be asked only once a frame. Unscaled time lets it
    /// run out even while OnRoundLose keeps the game paused.
    /// </summary>
    private bool IsPauseOver() => (fadeTimer -= Time.UnscaledDeltaTime) <= 0;

    /// <summary>
    /// The timer comes first so that it also runs while the place loads. With 0.5 seconds at least
    /// and a load of 2, the fade ends after 2, not 2.5.
    /// </summary>
    private bool IsFadeOver() => IsPauseOver() && hasLoad;

    // ---- The stage and its rounds

    private MainStageConfig? Row => MainStageConfigTable.Ins.Find(currentStageId, currentRound);

    private void LoadLevel(string levelKey, float atLeast)
    {
        // Must be cleared before ChangeLevel, which calls back at once when the place already
        // stands.
        hasLoad = false;
        fadeTimer = atLeast;
        // If load 3 answers after load 4 has begun, 3 == 4 is false and hasLoad stays as it is.
        int load = ++_load;
        if (GameRules.Scene == null) hasLoad = true;
        else GameRules.Scene.ChangeLevel(levelKey, SceneEntity.TileWidth, () => hasLoad |= load == _load);
    }

    private void InnerEnterGame()
    {
        hasStage = MainStageMgr.Ins.GetCurStageInfo(out currentStageId, out currentRound, out inCycle);
        currentStageName = Row?.StageName ?? "";
        UIRoot.CloseSingleUI<LoadingFadeUIView>(true);
        // True keeps the stage and round that were just read instead of moving on from them.
        if (currentRound == BossRound) GotoBossRound(true);
        else GotoNextStage(true);
        GameRules.ActiveAllPartner(true);
        Display?.ShowStageView(true);
    }

    private void GotoNextStage(bool isFirst)
    {
        if (!isFirst)
        {
            // Looked up with the stage and round just finished, so it has to come before both
            // change.
            int next = Row?.NextStage ?? 0;
            // No next stage: the id stays, so that the row still gives a scene, but OnUnitMoved
            // spawns nobody and the hero walks on alone.
            if (next < 1) hasStage = false;
            else currentStageId = next;
            currentRound = 1;
        }
        UIRoot.ShowUI<BattleLevelFadeUIView>();
        curPhase = StagePhase.NextStageFade;
        currentStageName = Row?.StageName ?? "";
        // Its name already stands over the dark.
        Display?.ShowStage(hasStage ? currentStageName : NoMoreStages, currentRound, 0, inCycle);
        LoadLevel(Row?.SceneRsc ?? "", 0.5f);
    }

    private void InnerEnterStage() => BeginRounds(hasStage ? currentStageName : NoMoreStages);

    private void InnerBacktoRound()
    {
        BeginRounds(currentStageName);
        EventDispatcher.TriggerEvent(EventID.MAIN_BATTLE_LOSE);
    }

    private void BeginRounds(string name)
    {
        curPhase = StagePhase.RoundGoing;
        ResetHero(true);
        StartMove(Endless);
        hasSpawn = false;
        Display?.ShowStage(name, currentRound, 0, inCycle);
        UIRoot.CloseSingleUI<BattleLevelFadeUIView>(true);
        EventDispatcher.TriggerEvent(EventID.BATTLE_ENTER_BATTLE, 0);
    }

    /// <summary>The hero just walks on, with the wounds he has.</summary>
    private void GotoNextRound()
    {
        // No fade, no load and no ResetHero here, and curPhase stays RoundGoing, so the next wave
        // comes after another spawnDistance.
        currentRound++;
        Follow(true);
        WalkOn(Endless);
        stageTimer = 0;
        hasSpawn = false;
        Display?.ShowStage(currentStageName, currentRound, 0, inCycle);
    }

    private void GotoBossRound(bool isFirst)
    {
        // Row depends on the round, so this comes before the boss is looked up below.
        if (!isFirst) currentRound = BossRound;
        curPhase = StagePhase.BossFade;
        // A win that was still pending belongs to the round that is given up here.
        waitForWin = false;
        UnitManager.ClearAllEnemy();
        ResetHero(true);
        moveDistance = 0;

        List<int> looks = MainStageEnemyConfigTable.Ins.GetConfigItemById(Row!.EnemyList[0])!.EnemyRescId;
        // Drawn here and not in SpawnBoss, so that the portrait announced is that of the boss who
        // appears.
        curBossRescId = Chance.Fight.Range(0, looks.Count);
        if (Display is { } display)
        {
            string heroIcon = HeroListConfigTable.Ins.GetConfigItemById(HeroMgr.Ins.Dresses) is { } hero ? Portraits.Of(hero.heroresource) : "";
            display.ShowBossFade(true, heroIcon, EnemyConfigTable.Ins.GetConfigItemById(looks[curBossRescId])?.GetPortrait() ?? "");
            // In real time, so the announcement goes after five seconds even if the place is still
            // loading.
            Tween.After(5, () => Display?.ShowBossFade(false, "", "")).Unscaled();
        }
        LoadLevel(Row.SceneRsc, 2.4f);
        UIRoot.ShowUI<BattleLevelFadeUIView>();
    }

    private void InnerEnterBoss()
    {
        curPhase = StagePhase.BossBattle;
        // GotoBossRound has already healed him, so this only puts him back in his place and clears
        // the field.
        ResetHero(false);
        StartMove(Endless);
        Follow(true);
        SpawnBoss();
        // The attribute counts in ten-thousandths of a second: 50000 adds 5 seconds.
        stageTime = stageTimer = Row!.Time + (Hero?.GetIntAttrValue(AttrId.BattleTime, true) ?? 0) / 10000f;
        if (Display is { } display)
        {
            display.ShowStage(currentStageName, currentRound, 0, inCycle);
            display.ShowBossSeconds(stageTimer);
            display.ShowBossFade(false, "", "");
        }
        UIRoot.CloseSingleUI<BattleLevelFadeUIView>(true);
        EventDispatcher.TriggerEvent(EventID.BATTLE_ENTER_BATTLE, 1);
    }

    private void OnRoundWin()
    {
        (int stage, int round) = (currentStageId, currentRound);
        if (round < LastCommonRound)
        {
            GotoNextRound();
        }
        else if (round == LastCommonRound && inCycle)
        {
            // GotoNextRound adds one, so 4 becomes 0 and then 1. The result below still goes out
            // with round 4, which was kept at the top.
            currentRound = 0;
            GotoNextRound();
        }
        else
        {
            if (round == LastCommonRound)
            {
                curPhase = StagePhase.RoundWin;
                fadeTimer = 0.3f;
                // Nothing loads in this phase, but IsFadeOver asks for it; without this the boss
                // would never come.
                hasLoad = true;
            }
            else
            {
                inCycle = false;
                curPhase = StagePhase.BossWin;
                fadeTimer = 1.5f;
                Display?.ShowVictory();
            }
            // The hero may not fall to a late arrow any more: this win is reported.
            ProjectileManager.EndShotsOf(UnitTypes.Enemy);
            // He walks out of the picture.
            Follow(false);
            // curPhase is no longer RoundGoing, so this walk brings no new wave.
            StartMove(Endless);
        }
        ReportKills(stage, round);
        MainStageMgr.Ins.ReqEndRound(stage, round, false, inCycle);
    }

    private void OnRoundLose(bool isEscape)
    {
        waitForWin = false;
        // Losing to the boss starts the cycle; losing any other round ends it.
        lostToBoss = currentRound == BossRound;
        inCycle = lostToBoss;
        ReportKills(currentStageId, currentRound);
        MainStageMgr.Ins.ReqEndRound(currentStageId, currentRound, true, inCycle);
        fadeTimer = 3.5f;
        curPhase = StagePhase.CommonFailure;
        MainStageMgr.Ins.PauseGame(false);
        // Only the clock running out counts as an escape; when the hero has died there is neither
        // sound nor tip.
        if (!isEscape) return;
        SoundMgr.Ins.PlayByAudioId(DefeatSound);
        UIRoot.ShowUI<FlyTipsUIView>("敌人已经逃跑");
    }

    private void BacktoRound(bool isBoss)
    {
        // An ordinary defeat in stage 12 leads to stage 11, one against the boss to round 1 of
        // stage 12. The first stage has none before it.
        if (!isBoss && currentStageId != MainStageMgr.firstStageId) currentStageId--;
        currentRound = 1;
        stageTimer = 0;
        MainStageMgr.Ins.ResumeGame(false);
        UnitManager.ClearAllEnemy();
        UIRoot.ShowUI<BattleLevelFadeUIView>();
        curPhase = StagePhase.BackRoundFade;
        ResetHero(true);
        StartMove(Endless);
        currentStageName = Row?.StageName ?? "";
        LoadLevel(Row?.SceneRsc ?? "", 1);
    }

    private void ReportKills(int stage, int round)
    {
        // Called every second and at each change of round, so mostly there is nothing to send.
        // Emptying the list afterwards keeps a kill from being reported twice.
        if (defeatEnemies.Count == 0) return;
        MainStageMgr.Ins.ReqDefeatEnemy(defeatEnemies, stage, round);
        defeatEnemies.Clear();
    }

    // ---- The hero

    private static void Follow(bool follow)
    {
        if (GameRules.Camera != null) GameRules.Camera.NeedFollow = follow;
    }

    /// <summary>
    /// Stops the hero, puts him back at zero and clears summons, shots, effects and numbers. With
    /// refresh he also gets his health back; without it he keeps what he has.
    /// </summary>
    private void ResetHero(bool refresh)
    {
        if (Hero is not { } hero) return;
        // Lifts the pause that a lost round has set.
        MainStageMgr.Ins.ResumeGame(false);
        hero.attackComp?.StopAttack();
        hero.moveComp?.StopMove();
        hero.attrComp.CalculateAllAttribute();
        GameRules.CalculateFight(false);
        hero.moveComp?.ResetPosition(Vector2.Zero);
        UnitManager.ClearAllSummon();
        FlyHPManager.ClearFlyHP();
        SkillManager.Ins.ClearAll();
        ProjectileManager.ClearAllProjectile();
        ParticleManager.ClearAll();
        hero.ResetHero();
        GameRules.Camera?.ResetCameraPos();
        Follow(true);
        if (!refresh) return;
        hero.ResetHealth();
        hero.hpBarComp?.ShowHPBar(true);
        hero.hpBarComp?.SetCommonHPPercent(hero.GetHealthPercent(), true);
    }

    private void StartMove(float distance)
    {
        WalkOn(distance);
        Hero?.PlayAnimation(EntityActionType.Walk, 1);
    }

    private void WalkOn(float distance)
    {
        Hero?.moveComp?.MoveOffset(distance);
        // Counts from the start of this walk, which both the spawn and the renewal rely on.
        moveDistance = 0;
    }

    public override void OnUnitMoved(Combat unit, float dx)
    {
        if (unit != Hero) return;
        moveDistance += dx;
        // Enemies come after 6; later, at 900 of 1000, the walk is renewed. That sets the distance
        // back to 0, but hasSpawn keeps a second wave away.
        if (hasStage && !hasSpawn && curPhase == StagePhase.RoundGoing && moveDistance >= spawnDistance) SpawnEnemy();
        else if (moveDistance >= RenewAfter) WalkOn(Endless);
    }

    // ---- Enemies

    private void SpawnEnemy()
    {
        UnitManager.ClearAllEnemy();
        Meet(SpawnWave(Row!.EnemyList));
    }

    private void SpawnBoss()
    {
        UnitManager.ClearAllEnemy();
        // The first entry of the row is the boss; curBossRescId is the place of his look in the
        // list of looks.
        EnemyEntity boss = UnitManager.CreateEnemy(Row!.EnemyList[0], curBossRescId);
        Place(boss, new Vector2(spawnOffset, 0));
        boss.FillHealth();
        boss.LoadBar(boss.IsBoss);
        Meet([boss.unitId]);
    }

    private void Meet(List<int> enemies)
    {
        enemyList = enemies;
        hasSpawn = true;
        // Starts again with each wave, or the dead of the last one would count towards this win.
        killCount = 0;
    }

    public override void OnUnitTakeDamage(Combat attacker, Combat victim, BigInteger damage, bool isCrit) =>
        FlyHPManager.ShowFlyHP(victim, damage, isCrit);

    public override void OnUnitDead(Combat attacker, Combat victim)
    {
        if (victim == Hero)
        {
            OnRoundLose(false);
            return;
        }
        if (victim.unitType != UnitTypes.Enemy) return;

        if (GameRules.Camera is { } camera && showFlyGold)
        {
            Vector2 start = camera.GetCamera().WorldToCanvas(victim.GetGoPosition() + new Vector3(victim.Center, 0));
            FlyIconBattle.Fly(ItemConfigTable.COIN, start, FlyIconPool.GetGeneralEndPos(ItemConfigTable.COIN), FlyingCoins, null);
        }
        killCount++;
        defeatEnemies.Add(victim.configId);
        // A kill during the defeat pause is still reported, but can no longer win the round. With
        // three enemies, the third death gets past this line.
        if (curPhase == StagePhase.CommonFailure || killCount < enemyList.Count) return;
        // While ForeDead is set the win is not certain; Visualize decides once no enemy shot is
        // left.
        if (Hero is { ForeDead: true }) waitForWin = true;
        else OnRoundWin();
    }
}
