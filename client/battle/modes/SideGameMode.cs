using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>
/// The steps that all fights beside the campaign have in common: a place behind a fade, a walk until the enemies appear, a
/// clock, a pause at the end, the way back. Each mode puts them in its own order. All times here run by fixed steps, whatever
/// the battle speed, and also during a pause.
/// </summary>
public abstract class SideGameMode : GameModeBase
{
    private const float StartFade = 0.5f, VictoryPause = 1.5f;

    /// <summary>For so long a result holds the campaign at least.</summary>
    protected const float ResultPause = 60;

    private float fadeTimer, moveDistance;
    private int _shownSecond;

    /// <summary>What the present wait needs besides its time has come: the place, or an answer.</summary>
    protected bool hasLoad;

    /// <summary>While this is false, the enemies appear as soon as the hero has walked <see cref="spawnDistance"/>.</summary>
    protected bool hasSpawn;

    /// <summary>Seconds left of the fight.</summary>
    protected float levelTimer;

    protected virtual float spawnDistance => 5;

    /// <summary>Side modes are only entered while there is one.</summary>
    protected static HeroEntity Hero => GameRules.player!.heroEntity!;

    /// <summary>The player may give up. What he has won he cannot give away.</summary>
    public abstract bool CanEscape { get; }

    /// <summary>The hero has walked far enough.</summary>
    protected abstract void SpawnEnemy();

    /// <summary>Closes the mode's display.</summary>
    protected abstract void CloseViews();

    public override void ExitGameMode()
    {
        MainStageMgr.Ins.ResumeGame(false);
        UnitManager.ClearAllEnemy();
        Deactive();
    }

    public override void Deactive()
    {
        CloseViews();
        // Nobody would brighten the picture again.
        UIRoot.CloseSingleUI<BattleLevelFadeUIView>(true);
    }

    // ---- Waits and the clock

    /// <param name="isReady">False: it also waits until <see cref="hasLoad"/> is set.</param>
    protected void Wait(float seconds, bool isReady = true) => (fadeTimer, hasLoad) = (seconds, isReady);

    /// <summary>One step of the present wait.</summary>
    protected bool IsWaitOver() => (fadeTimer -= Time.FixedDeltaTime) <= 0 && hasLoad;

    protected void SetClock(int seconds) => (levelTimer, _shownSecond) = (TimeLimit(seconds), -1);

    /// <summary>One step of the clock.</summary>
    protected bool IsTimeUp()
    {
        levelTimer -= Time.FixedDeltaTime;
        int second = Math.Max(0, (int)MathF.Round(levelTimer));
        if (second != _shownSecond) ShowTime(MathUtil.SecondToTime(_shownSecond = second));
        return levelTimer <= 0;
    }

    /// <summary>The clock has reached another second.</summary>
    protected virtual void ShowTime(string time) { }

    // ---- The beginning

    /// <summary>Darkens the picture and begins a wait for the place.</summary>
    protected void StartBattle(string scene)
    {
        Wait(StartFade, isReady: false);
        Darken(scene, () => hasLoad = true);
    }

    /// <param name="refresh">In full health.</param>
    protected static void ResetHero(bool refresh)
    {
        Hero.attackComp?.StopAttack();
        Hero.moveComp?.StopMove();
        Hero.attrComp.CalculateAllAttribute();
        GameRules.Camera!.ResetCameraPos();
        GameRules.Camera.NeedFollow = true;
        if (refresh) Hero.FillHealth();
    }

    // ---- The fight

    protected void StartMove()
    {
        Hero.moveComp?.MoveOffset(Endless);
        moveDistance = 0;
    }

    public override void OnUnitMoved(Combat unit, float dx)
    {
        if (unit != Hero) return;
        moveDistance += dx;
        if (hasSpawn || moveDistance < spawnDistance) return;
        hasSpawn = true;
        UnitManager.ClearAllEnemy();
        SpawnEnemy();
    }

    public override void OnUnitTakeDamage(Combat attacker, Combat victim, BigInteger damage, bool isCrit) =>
        FlyHPManager.ShowFlyHP(victim, damage, isCrit);

    // ---- The end

    /// <summary>The hero walks out of the picture, and a wait begins.</summary>
    protected void WalkOff(bool isReady = true)
    {
        Wait(VictoryPause, isReady);
        GameRules.Camera!.NeedFollow = false;
        StartMove();
    }

    /// <summary>Everybody stands still, and a wait begins.</summary>
    protected void Freeze(float seconds, bool isReady = true)
    {
        Wait(seconds, isReady);
        MainStageMgr.Ins.PauseGame(false);
    }

    /// <summary>One step of a result's wait for its reader. The campaign does not stand for who has left it open.</summary>
    protected bool IsResultLeft() => IsWaitOver() && GameIdleMgr.IsAway;

    protected static void TellEscape() => Asking.Tell("敌人已经逃跑");

    /// <summary>The campaign fades in by itself. One that runs already is left alone.</summary>
    public static void ReturnToCampaign()
    {
        if (GameRules.GameMode is SideGameMode) GameRules.EnterGameMode(GameModeTypes.MainGame, 0, 0);
    }
}
