using Kestrune.Network;
using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>The weekly sign-in. Its window greets the player by itself, on entering, at a new day in play, or when its gate opens.</summary>
public sealed class WeekSignMgr : BaseMgr<WeekSignMgr>
{
    /// <summary>One part of the guide may follow the other after an answer of the server.</summary>
    private const float AfterGuideSeconds = 1;

    /// <summary>The last week told that has not opened the window yet.</summary>
    private S2CWeekSignInfo? weekSignInfo;

    /// <summary>Claimed, but not shown while the window is open.</summary>
    private List<ShowItem>? Rewards;

    /// <summary>The window closed before the reply came.</summary>
    private bool needShow;

    /// <summary>A claim waits for its reply.</summary>
    private bool _isClaiming;

    private bool _isDue;
    private double _notBefore;

    /// <summary>The stamp is not wasted on the loading screen.</summary>
    private static bool IsFieldInSight =>
        UIRoot.GetSingleUI<MainUIView>() is { HasLoad: true } && UIRoot.GetSingleUI<LoadingFadeUIView>() == null;

    /// <summary>He fights beside the campaign. Whoever has left such a fight to the lock screen would miss his days.</summary>
    private static bool IsFighting => GameRules.GameMode is SideGameMode && UIRoot.GetSingleUI<IdleUIView>() == null;

    public override void AddEvent()
    {
        Listen(EventID.ROLE_ENTER_GAME, EnterGame);
        Listen(EventID.MODULE_UNLOCK, Unlock);
        Handle(Game.WeekSignInInfo, WeekSignInfo);
        Handle(Game.WeekSignInReward, WeekSignInReward);
    }

    public override void ResetData() => (weekSignInfo, Rewards, needShow, _isClaiming, _isDue) = (null, null, false, false, false);

    public override void Update()
    {
        if (!_isDue || _isClaiming) return;
        if (GuideMgr.Ins.IsGuiding || GuideMgr.Ins.IsWaiting) _notBefore = Time.UnscaledNow + AfterGuideSeconds;
        if (Time.UnscaledNow < _notBefore || !IsFieldInSight || IsFighting) return;
        // Yesterday's has its reward to show, and shown again it would keep its stamps.
        UIRoot.CloseSingleUI<WeekSignUIView>(true);
        UIRoot.ShowUI<WeekSignUIView>(weekSignInfo!);
        (weekSignInfo, _isDue) = (null, false);
    }

    public void RequestWeekSignInReward(int day)
    {
        // A window that closed with the last logout waits for no reply.
        (needShow, _isClaiming) = (false, true);
        MessageLog.Send(nameof(WeekSignMgr), Game.WeekSignInReward, new C2SWeekSignReward { ConfigId = day });
    }

    /// <summary>Shows the reward, now or when it has come.</summary>
    public void OpenRewardUI()
    {
        needShow = Rewards == null;
        if (Rewards != null) RewardMgr.Ins.OpenRewardUi("得到了奖励！", Rewards, UILayer.Top, false);
        Rewards = null;
    }

    private void EnterGame() => _isDue = ModuleLockMgr.Ins.IsOpen(ModuleId.SignIn)
        && weekSignInfo != null && weekSignInfo.WeekSignDtos.Any(day => day.Status == WeekSignInConfigTable.Due);

    private void Unlock(int module) => _isDue |= module == ModuleId.SignIn && weekSignInfo != null;

    private void WeekSignInfo(ByteBuf buffer)
    {
        weekSignInfo = MessageLog.Read<S2CWeekSignInfo>(nameof(WeekSignMgr), buffer);
        // Before the player's data has come no gate can be judged.
        if (!LoginMgr.Ins.AwaitsPlayer) EnterGame();
    }

    private void WeekSignInReward(ByteBuf buffer)
    {
        var reply = MessageLog.Read<S2CWeekSignReward>(nameof(WeekSignMgr), buffer);
        Rewards = [.. reply.Rewards];
        _isClaiming = false;
        // It was on its way over the reset, and has taken the day that was told meanwhile.
        if (Rewards.Count > 0) _isDue = false;
        if (needShow) OpenRewardUI();
    }
}
