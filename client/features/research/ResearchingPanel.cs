/*
 * Counts down the running research and offers to shorten it by advert or diamonds. Refresh takes
 * the research from ResearchMgr and fills the panel; after that Update redraws it when the shown
 * second changes and hides it once IsOver. The panel does not collect the research: ResearchUIView
 * uses the same IsOver to ask the server, and calls Refresh when an answer changes the state.
 */
using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>The running research with its countdown and both speed-ups.</summary>
public sealed class ResearchingPanel : UIParts
{
    /// <summary>The server's clock shall have passed the end, too, before it is asked.</summary>
    private const double LingerSeconds = 0.1;

    private ResearchEntry? _running;
    /// <summary>
    /// The whole seconds last drawn, compared in each Update to avoid needless redraws.
    /// </summary>
    private int _shownSeconds;

    public Text ResearchingName = null!, ResearchingTime = null!, AdAcTimeText = null!, AdLeftTimeText = null!;
    public ImageProgress ResearchingFill = null!;
    public FlagButton AdAccelerateBtn = null!, DiamonAccelerateBtn = null!;
    public GameObject AdBtnAdIcon = null!;

    private static ResearchMgr Mgr => ResearchMgr.Ins;
    private static ResearchConfigTable Levels => ResearchConfigTable.Ins;
    /// <summary>
    /// Fractional, and negative once the end has passed.
    /// </summary>
    private double SecondsLeft => (_running?.ResearchEndTime ?? 0) - TimeUtil.ServerTime;
    private bool CanPayDiamonds => PlayerMgr.Ins.DiamonCount >= Levels.FinishPrice(SecondsLeft);

    public static bool IsOver(ResearchEntry research) => TimeUtil.ServerTime >= research.ResearchEndTime + LingerSeconds;

    /// <summary>Shows itself while a research has time left, and hides otherwise.</summary>
    public void Refresh()
    {
        _running = Mgr.Researching;
        if (_running != null && SecondsLeft > 0) UpdateResearchingItem(_running);
        else StopResearching();
    }

    public void UpdateAdInfo()
    {
        AdvertisementDto advert = AdMgr.Ins.GetAdInfo(ResearchMgr.AD_ID) ?? new();
        int left = AdMgr.Ins.UsesLeft(ResearchMgr.AD_ID);
        AdAccelerateBtn.GameObject.SetActive(left > 0);
        // The advert mark appears only after the first Count uses are spent: with a Count of 1 it
        // is hidden at 0 uses and shown at 1, unless adverts are removed.
        AdBtnAdIcon.SetActive(!AdMgr.Ins.IsRemoveAd && advert.UsedCount >= advert.Count);
        AdLeftTimeText.Content = $"({left}/{advert.TotalCount})";
    }

    protected override void Update()
    {
        if (_running != null) CountdownResearching(_running);
    }

    private void UpdateResearchingItem(ResearchEntry running)
    {
        GameObject.SetActive(true);
        // The entry still holds the level before the research, so the one being worked on is a
        // level higher.
        ResearchingName.Content = $"{ResearchRescConfigTable.Ins.Find(running.ResearchNodeId)?.Name}Lv.{running.Level + 1}...";
        AdAcTimeText.Content = $"跳过{Levels.AdvertSeconds / TimeSpan.SecondsPerMinute}分钟";
        AdAccelerateBtn.onClick.SetListener((_, _) => OnClickAdAccBtn(running.ResearchNodeId));
        DiamonAccelerateBtn.onClick.SetListener((_, _) => OnClickDiamonAccBtn(running.ResearchNodeId));
        UpdateAdInfo();
        ShowTime(running);
    }

    private void StopResearching()
    {
        // Without this, Update would go on counting a research that has ended.
        _running = null;
        GameObject.SetActive(false);
    }

    private void CountdownResearching(ResearchEntry running)
    {
        // Rounding up shows 90 for 89.4 seconds left, and redraws at 89.0. During the short linger
        // after the end the value rounds to 0, so no negative time appears.
        if (IsOver(running)) StopResearching();
        else if (Math.Ceiling(SecondsLeft) != _shownSeconds) ShowTime(running);
    }

    private void ShowTime(ResearchEntry running)
    {
        _shownSeconds = (int)Math.Ceiling(SecondsLeft);
        // The full duration comes from the row of the level being researched. Without a row the
        // remaining time stands in, which draws an empty bar.
        long whole = Levels.GetLevelConfig(running.ResearchNodeId, running.Level + 1)?.timeCost ?? _shownSeconds;
        ResearchingTime.Content = TimeUtil.ToTimeFormat(_shownSeconds);
        // With 150 of 600 seconds left, the bar is filled to 0.75.
        ResearchingFill.FillAmount = 1 - _shownSeconds / (float)whole;
        DiamonAccelerateBtn.ShowUsable(CanPayDiamonds);
        DiamonAccelerateBtn.ShowPrice(ItemId.Diamond, Levels.FinishPrice(SecondsLeft));
    }

    private void OnClickDiamonAccBtn(int nodeId)
    {
        // Checked with the present price and balance, as both can differ from what the last redraw
        // showed.
        if (CanPayDiamonds) Mgr.ReqAccelerate(nodeId, ResearchSpeedUp.Diamonds);
    }

    /// <summary>The research may end during the video. The watch is then kept for the next one.</summary>
    private static void OnClickAdAccBtn(int nodeId) => AdMgr.Ins.Watch(ResearchMgr.AD_ID, () =>
    {
        // Without a research the id is null and matches no node; another node begun meanwhile does
        // not match either.
        if (Mgr.Researching?.ResearchNodeId == nodeId) Mgr.ReqAccelerate(nodeId, ResearchSpeedUp.Advert);
    });
}
