using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>The running research with its countdown and both speed-ups. When the time is up it asks the server for the level.</summary>
public sealed class ResearchingPanel : UIParts
{
    private ResearchEntry? _running;
    private int _shownSeconds;

    public Text ResearchingName = null!, ResearchingTime = null!, AdAcTimeText = null!, AdLeftTimeText = null!;
    public ImageProgress ResearchingFill = null!;
    public FlagButton AdAccelerateBtn = null!, DiamonAccelerateBtn = null!;
    public GameObject AdBtnAdIcon = null!;

    private static ResearchMgr Mgr => ResearchMgr.Ins;
    private static ResearchConfigTable Levels => ResearchConfigTable.Ins;
    private double SecondsLeft => (_running?.ResearchEndTime ?? 0) - TimeUtil.ServerTime;
    private bool CanPayDiamonds => PlayerMgr.Ins.DiamonCount >= Levels.FinishPrice(SecondsLeft);

    /// <summary>Shows itself while a research has time left, and hides otherwise.</summary>
    public void Refresh()
    {
        _running = Mgr.Researching;
        GameObject.SetActive(SecondsLeft > 0);
        if (_running == null || !GameObject.ActiveSelf) return;

        ResearchingName.Content = $"{ResearchRescConfigTable.Ins.Find(_running.ResearchNodeId)?.Name}Lv.{_running.Level + 1}...";
        AdAcTimeText.Content = $"跳过{Levels.AdvertSeconds / 60}分钟";
        AdAccelerateBtn.onClick.SetListener((_, _) => OnClickAdAccBtn(_running.ResearchNodeId));
        DiamonAccelerateBtn.onClick.SetListener((_, _) => OnClickDiamonAccBtn(_running.ResearchNodeId));
        UpdateAdInfo();
        ShowTime(_running);
    }

    public void UpdateAdInfo()
    {
        AdvertisementDto advert = AdMgr.Ins.GetAdInfo(ResearchMgr.AD_ID) ?? new();
        int left = advert.TotalCount - advert.UsedCount;
        AdAccelerateBtn.GameObject.SetActive(left > 0);
        AdBtnAdIcon.SetActive(!AdMgr.Ins.IsRemoveAd && advert.UsedCount >= advert.Count);
        AdLeftTimeText.Content = $"({left}/{advert.TotalCount})";
    }

    protected override void Update()
    {
        if (_running == null) return;
        if (SecondsLeft <= 0)
        {
            GameObject.SetActive(false);
            Mgr.ReqAccelerate(_running.ResearchNodeId, ResearchSpeedUp.TimeIsUp);
        }
        else if (Math.Ceiling(SecondsLeft) != _shownSeconds)
        {
            ShowTime(_running);
        }
    }

    private void ShowTime(ResearchEntry running)
    {
        _shownSeconds = (int)Math.Ceiling(SecondsLeft);
        long whole = Levels.GetLevelConfig(running.ResearchNodeId, running.Level + 1)?.timeCost ?? _shownSeconds;
        ResearchingTime.Content = TimeUtil.ToTimeFormat(_shownSeconds);
        ResearchingFill.FillAmount = 1 - _shownSeconds / (float)whole;
        DiamonAccelerateBtn.SetGray(CanPayDiamonds, false);
        DiamonAccelerateBtn.ShowPrice(ItemId.Diamond, Levels.FinishPrice(SecondsLeft));
    }

    private void OnClickDiamonAccBtn(int nodeId)
    {
        if (CanPayDiamonds) Mgr.ReqAccelerate(nodeId, ResearchSpeedUp.Diamonds);
        else UIRoot.ShowUI<FlyTipsUIView>("钻石不足");
    }

    /// <summary>The research may end during the video. The watch is then kept for the next one.</summary>
    private static void OnClickAdAccBtn(int nodeId) => AdMgr.Ins.ShowAd(ResearchMgr.AD_ID, watched =>
    {
        if (watched && Mgr.Researching?.ResearchNodeId == nodeId) Mgr.ReqAccelerate(nodeId, ResearchSpeedUp.Advert);
    }, 0);
}
