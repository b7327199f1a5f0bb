using Kestrune.Network;
using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>
/// Where the player stands in the campaign, and how fast the battle runs. Results are kept at once: the fight goes on
/// without waiting for the server.
/// </summary>
public sealed class MainStageMgr : BaseMgr<MainStageMgr>
{
    public const int firstStageId = MainStageConfigTable.FirstStageId;
    public const int speedAdId = AdvertId.FasterFight;
    private const int BossRound = MainStageConfigTable.BossRound;

    private float SpeedAddConst = 1.25f;
    private int currentStageId, round;
    private bool failed, inCycle;
    private bool isReEnter;
    private bool isPause;  // by a game mode
    private float timer;
    private int topWonStageId;  // 0 until a boss falls in this login
    private bool hasRetold;     // since the last round ended

    /// <summary>The guide holds the battle.</summary>
    public bool isFouce { get; private set; }

    /// <summary>0 while the battle is paused.</summary>
    public float BattleSpeed { get; private set; } = 1;

    public bool IsSpeedAdd { get; private set; }

    /// <summary>Seconds of the speed-up that are left.</summary>
    public int SpeedAddDuration { get; private set; }

    public int SpeedAddStartTime { get; private set; }

    /// <summary>The highest stage that was cleared, the first one before that.</summary>
    public int TopStageId { get; private set; }

    /// <summary>The first stage that was not.</summary>
    public int FirstEnterId { get; private set; }

    public string GetTopStageName => NameOf(TopStageId);
    public string GetCurStageName => NameOf(currentStageId);

    public override void AddEvent()
    {
        Handle(Game.StageMainProgress, AckMainProgress);
        Handle(Game.StageFightSpeedUp, AckFightSpeedUp);
        Handle(Game.StageRefreshFightSpeedUp, AckRefreshFightSpeedUp);
        Listen(EventID.AD_REMOVE_CHANGE, OnAdRemoveChange);
    }

    public override void ResetData()
    {
        failed = inCycle = IsSpeedAdd = isPause = isFouce = false;
        currentStageId = round = topWonStageId = TopStageId = FirstEnterId = SpeedAddDuration = SpeedAddStartTime = 0;
        timer = 0;
        BattleSpeed = 1;
    }

    /// <summary>While a speed-up runs, the server is asked once a second how much of it is left.</summary>
    public override void Update()
    {
        if (AdMgr.Ins.IsRemoveAd || SpeedAddDuration < 1) return;
        timer += Time.UnscaledDeltaTime;
        if (timer <= 1) return;
        timer = 0;
        ReqRefreshFightSpeedUp();
    }

    // ---- Progress

    private void AckMainProgress(ByteBuf buffer)
    {
        var progress = NetUtil.Deserialize<S2CFightStage>(buffer);
        if (progress.TopStageId < topWonStageId)
        {
            RetellAfter(progress.TopStageId);
            return;
        }
        (currentStageId, round, failed, inCycle) = (progress.CurrentStageId, progress.Round, progress.Failed, progress.InCycle);
        if (progress.TopStageId == 0)
        {
            TopStageId = FirstEnterId = firstStageId;
        }
        else
        {
            TopStageId = progress.TopStageId;
            FirstEnterId = NextOf(TopStageId) is >= 1 and var next ? next : TopStageId;
        }
        isReEnter = true;
    }

    /// <summary>Where the fight goes on; false when the campaign has no further stage.</summary>
    public bool GetCurStageInfo(out int stageId, out int round, out bool inCycle)
    {
        inCycle = this.inCycle;
        stageId = currentStageId;
        round = 1;
        if (failed)
        {
            // Lost to common enemies: the stage before is the better training ground.
            if (this.round < BossRound && currentStageId != firstStageId) stageId--;
            return true;
        }
        if (this.round < BossRound)
        {
            // A login begins the stage anew.
            if (isReEnter) isReEnter = false;
            else if (!inCycle || this.round + 1 < BossRound) round = this.round + 1;
            return true;
        }
        int next = NextOf(currentStageId, this.round);
        if (next < 1) return false;
        stageId = next;
        return true;
    }

    /// <param name="enemys">The config id of each kill, in order.</param>
    public void ReqDefeatEnemy(List<int> enemys, int stageId, int round) =>
        NetUtil.Send(Game.StageDefeatEnemy, new C2SDefeatEnemy { Enemys = { enemys }, StageId = stageId, Round = round });

    public void ReqEndRound(int stageId, int round, bool wasBeated, bool inCycle)
    {
        SendRound(stageId, round, wasBeated, inCycle);
        (currentStageId, this.round, failed, this.inCycle) = (stageId, round, wasBeated, inCycle);
        hasRetold = false;
        if (round == BossRound && !wasBeated) OnStageCleared(stageId);
    }

    private void OnStageCleared(int stageId)
    {
        topWonStageId = Math.Max(topWonStageId, stageId);
        // Only the stage after the highest one opens anything; the first is the highest before it was ever cleared.
        int next = NextOf(TopStageId);
        if (next <= 0 || next != stageId) return;
        TopStageId = next;
        EventDispatcher.TriggerEvent(EventID.MODULE_CHECK_UNLOCK, (int)ConditionTypes.PassStage);
        int first = NextOf(TopStageId);
        if (first < 1) return;
        FirstEnterId = first;
        EventDispatcher.TriggerEvent(EventID.MODULE_CHECK_UNLOCK, (int)ConditionTypes.EnterStage);
    }

    private static void SendRound(int stageId, int round, bool wasBeated, bool inCycle) =>
        NetUtil.Send(Game.StageEndRound,
            new C2SPassStage { StageId = stageId, Round = round, WasBeated = wasBeated, InCycle = inCycle });

    /// <summary>
    /// The server has missed victories, over a cut link or a full disk, and lets nobody past a boss who still stands for it. They
    /// are told again, and then the present round. Once a round: while its trouble lasts, each of them draws the same answer.
    /// </summary>
    private void RetellAfter(int knownStageId)
    {
        if (hasRetold) return;
        hasRetold = true;
        for (int stageId = Math.Max(knownStageId + 1, firstStageId); stageId <= topWonStageId; stageId++)
            SendRound(stageId, BossRound, false, false);
        SendRound(currentStageId, round, failed, inCycle);
    }

    private static int NextOf(int stageId, int wave = 1) => MainStageConfigTable.Ins.Find(stageId, wave)?.NextStage ?? 0;
    private static string NameOf(int stageId) => MainStageConfigTable.Ins.Find(stageId, 1)?.StageName ?? "";

    // ---- Battle speed

    public void PauseGame(bool isFouce)
    {
        if (isFouce) this.isFouce = true;
        else isPause = true;
        ApplySpeed();
    }

    public void ResumeGame(bool isFouce)
    {
        if (isFouce) this.isFouce = false;
        else isPause = false;
        ApplySpeed();
    }

    public void DoubleSpeed(bool isOn)
    {
        IsSpeedAdd = isOn;
        ApplySpeed();
    }

    /// <summary>A pause is told once; a speed every time, since listeners may have come during the pause.</summary>
    private void ApplySpeed()
    {
        float speed = isPause || isFouce ? 0 : IsSpeedAdd ? SpeedAddConst : 1;
        if (speed == 0 && BattleSpeed == 0) return;
        BattleSpeed = speed;
        EventDispatcher.TriggerEvent(EventID.BATTLE_SPEED_CHANGED, speed);
    }

    /// <summary>Ten times the speed, for those who test.</summary>
    public void shibeisu() => SpeedAddConst = 10;

    // ---- Speed-up for an advert

    public void WatchAdSpeedUp() => UIRoot.ShowUI<WatchAdUIView>((Action)OnAdWatched, speedAdId, "收看广告，体验双倍游戏速度。");

    private void OnAdWatched() => ReqFightSpeedUp(speedAdId);

    public void ReqFightSpeedUp(int adId) => NetUtil.Send(Game.StageFightSpeedUp, new C2SFightSpeedUp { AdId = adId });
    public void ReqRefreshFightSpeedUp() => NetUtil.Send(Game.StageRefreshFightSpeedUp, new C2SRefreshFightSpeedUp());

    private void AckFightSpeedUp(ByteBuf buffer)
    {
        var reply = NetUtil.Deserialize<S2CFightSpeedUp>(buffer);
        if (!reply.Success) return;
        LogUtil.Debug("加速成功!!!");
        SetSpeedUp(reply.Duration, reply.StartTime);
    }

    private void AckRefreshFightSpeedUp(ByteBuf buffer)
    {
        var reply = NetUtil.Deserialize<S2CRefreshFightSpeedUp>(buffer);
        SetSpeedUp(reply.Duration, reply.StartTime);
    }

    private void SetSpeedUp(int duration, int startTime)
    {
        (SpeedAddDuration, SpeedAddStartTime) = (duration, startTime);
        DoubleSpeed(duration > 0);
        EventDispatcher.TriggerEvent(EventID.BATTLE_SPEEDADD_CHANGED);
    }

    private void OnAdRemoveChange()
    {
        if (!AdMgr.Ins.IsRemoveAd) return;
        DoubleSpeed(true);
        EventDispatcher.TriggerEvent(EventID.BATTLE_SPEEDADD_CHANGED);
    }
}
