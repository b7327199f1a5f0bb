using Kestrune.Network;
using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>The turns that are left on the lucky wheel: free ones, which the server counts, and those for an advert.</summary>
public sealed class WheelMgr : BaseMgr<WheelMgr>
{
    public const int AD_ID = AdvertId.Wheel;

    private const double Announced = -1;

    /// <summary>When the last wheel info came. A cool-down that was running then is announced once, at its end.</summary>
    private double _noticeTime;

    public int FreeRemainCount { get; private set; }

    public int RemainCount => FreeRemainCount + AdMgr.Ins.UsesLeft(AD_ID);

    /// <summary>Server time before which there is no turn, not even a free one.</summary>
    public int NextTime => AdMgr.Ins.GetAdWatchNextTime(AD_ID);

    public override void AddEvent()
    {
        Handle(Game.WheelInfo, WheelInfoUpdate);
        Handle(Game.WheelTurn, ShowReward);
    }

    public override void ResetData() => FreeRemainCount = 0;

    public override void Update()
    {
        if (_noticeTime == Announced || _noticeTime >= NextTime || TimeUtil.ServerTime < NextTime || RemainCount <= 0) return;
        _noticeTime = Announced;
        EventDispatcher.TriggerEvent(EventID.WheelInfoUpdate);
    }

    public void ReqWheelTurn()
    {
        Asking.Wait();
        NetUtil.Send(Game.WheelTurn, new C2SWheelTurn());
    }

    private void WheelInfoUpdate(ByteBuf buffer)
    {
        FreeRemainCount = NetUtil.Deserialize<S2CWheelInfo>(buffer).RemainCount;
        _noticeTime = TimeUtil.ServerTime;
        EventDispatcher.TriggerEvent(EventID.WheelInfoUpdate);
    }

    private void ShowReward(ByteBuf buffer)
    {
        Asking.Answered();
        var turn = NetUtil.Deserialize<S2CWheelTurn>(buffer);
        // The window may have gone while the advert ran or the answer was on its way.
        if (UIRoot.GetSingleUI<WheelUIView>() is { HasLoad: true }) EventDispatcher.TriggerEvent(EventID.WheelReward, turn);
        else RewardMgr.Ins.ShowReceived(turn.Rewards);
    }
}
