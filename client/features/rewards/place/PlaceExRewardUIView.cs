/*
 * Shows the extra idle reward and requests it in return for an advert. Open fills in coins and
 * items from PlaceMgr, which must already hold them from an earlier info reply. A tap on the
 * button leads to WatchAdvert, which asks for the advert only while the quota is ready;
 * GetExReward is its callback, sending the request and starting the icons.
 */
namespace Kestrune.Client;

public sealed class PlaceExRewardUIBingding : BaseUIBinding
{
    public RectTransform window = null!;
    public Text exCoinGet = null!;
    public CommonRewardList rewardsList = null!;
    public AdQuota sureBtn = null!;
}

/// <summary>Offers more of the idle reward for an advert.</summary>
public sealed class PlaceExRewardUIView : BaseUI<PlaceExRewardUIBingding>
{
    protected override string _resKey => "UIAssets/main/Place/PlaceExRewardUIView";

    protected override void Open(object[] args)
    {
        string coins = PlaceMgr.Ins.ExtraCoins;
        _uib.exCoinGet.Content = coins is "" ? "" : AttrUtil.Short(coins);
        _uib.rewardsList.ClearItemScripts();
        _uib.rewardsList.ShowItemRewardList(PlaceMgr.Ins.ExItems, showCount: true);
        _uib.sureBtn.Advert = PlaceMgr.ExPlaceRewardAdId;
        Grow(_uib.window);
    }

    protected override void AddEvent() => ListenToFlags((flag, _) =>
    {
        if (flag == "Close") Shrink(_uib.window);
        if (flag == "ClickSure") WatchAdvert();
    });

    private void WatchAdvert()
    {
        if (_uib.sureBtn.IsReady) WatchAdUIView.Ask(PlaceMgr.ExPlaceRewardAdId, GetExReward);
        else Asking.Tell("今日次数已用完");
    }

    private void GetExReward()
    {
        // Sent before the window is checked, so the reward is requested even if the window has
        // gone; only the flight and the shrinking need it.
        PlaceMgr.Ins.RequestChestIdleRewardGain(IdleRequest.Extra, PlaceMgr.ExPlaceRewardAdId);
        // The window may have been closed behind the advert.
        if (!_uib.Exists()) return;
        IdleRewardFlight.Start(IdleRequest.Extra, _uib.exCoinGet, Chance.Looks.Range(12, 15), _uib.rewardsList);
        Shrink(_uib.window);
    }
}
