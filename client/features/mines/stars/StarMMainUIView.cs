/*
 * Shows the mine from StarMineMgr and the quest from QuestMgr, and redraws when their events
 * arrive. Open draws what is known already and then requests fresh data. Upgrades are queued level
 * by level, and Update opens one popup at a time, waiting for its close event before the next.
 * Selecting a star also comes as an event and moves the whole map through ZoomTo.
 */
using System.Numerics;
using Kestrune.Protocol;

namespace Kestrune.Client;

public sealed class StarMMainUIBingding : BaseUIBinding
{
    public RectTransform adapter = null!, starContent = null!;
    public ImageProgress expFill = null!;
    public Text expText = null!, levelText = null!;
    public GameObject taskUnfinished = null!, finished = null!;
    public Text taskText = null!, finishedText = null!, rewardCount = null!;
    public IconImage taskRewardIcon = null!;
    public StarItemScript[] starItemList = [];
    public GameObject speedingGo = null!;
    public FlagButton btnStarLevel = null!, btnTask = null!, btnShop = null!, btnSpeed = null!, btnGatherAll = null!, btnExit = null!;
}

/// <summary>The star mine: the map of stars, with the mine's level, its coins and its quest.</summary>
public sealed class StarMMainUIView : BaseUI<StarMMainUIBingding>
{
    private const float Zoom = 1.5f, ZoomSeconds = 0.3f, ZoomedStarY = 100;

    /// <summary>
    /// The map's items by star id, filled on the first Open and kept for later ones.
    /// </summary>
    private readonly Dictionary<int, StarItemScript> starItemDic = [];
    /// <summary>
    /// Levels reached but not yet announced, lowest first.
    /// </summary>
    private readonly Queue<int> levelRewardQueue = [];
    /// <summary>
    /// isShowLevelReward is true from the opening of a level popup until its close event; canGet
    /// holds the last frame's answer to whether any star has something to gather.
    /// </summary>
    private bool isShowLevelReward, canGet;

    protected override string _resKey => "UIAssets/StarMine/StarMMainUiView";

    public override object[] SampleArgs => [0];

    protected override void AddEvent()
    {
        Listen(EventID.STARMINE_STARINFOLIST, ShowMine);
        Listen<int, List<ShowItem>>(EventID.STARMINE_MINEUPGRADE, OnMineUpgrade);
        Listen<int>(EventID.STARMINE_STARINFOCHANGE, starId => starItemDic.GetValueOrDefault(starId)?.RefreshItem());
        Listen(EventID.STARMINE_UPGRADEREWARDCLOSE, OnMineUpgradeRewardClose);
        Listen<int>(EventID.STARMINE_SHOWSTARINFO, ZoomTo);
        Listen(EventID.STARMINE_TASK_UPDATE, ShowQuest);

        Listen(_uib.btnStarLevel.onClick, (_, _) => UIRoot.ShowUI<StarMLevelUIView>());
        Listen(_uib.btnSpeed.onClick, (_, _) => UIRoot.ShowUI<StarMSpeedUIView>());
        Listen(_uib.btnTask.onClick, (_, _) => ClaimQuest());
        Listen(_uib.btnGatherAll.onClick, (_, _) => GatherAll());
        Listen(_uib.btnShop.onClick, (_, _) => GoToShop());
        Listen(_uib.btnExit.onClick, (_, _) => Close(true));
    }

    /// <summary>[the star whose details open with it, or 0]</summary>
    protected override void Open(object[] args)
    {
        WXAdapter.KeepClear(_uib.adapter);
        // An opening starts without old announcements. A flag left set would keep Update from
        // showing any new one.
        levelRewardQueue.Clear();
        isShowLevelReward = false;
        // Items and star ids are paired by position, so the order in the prefab must match
        // StarList; the longer side's surplus is ignored. TryAdd lets Init run just once for each
        // star.
        foreach ((StarItemScript item, int id) in _uib.starItemList.Zip(StarListConfigTable.Ins.StarList))
            if (starItemDic.TryAdd(id, item)) item.Init(id);

        ShowQuest();
        ShowMine();
        // The replies arrive later as events and redraw what was just shown from known data.
        StarMineMgr.Ins.ReqStarMineInfo();
        QuestMgr.Ins.ReqQuestList(StarMineMgr.StarMineQuestType);
        if (args is [int starId and not 0]) StarInfoUIView.ShowFor(starId);
    }

    protected override void Update()
    {
        // The gathering that earned a level is shown first.
        if (!isShowLevelReward && levelRewardQueue.Count > 0 && UIRoot.GetSingleUI<RewardUIView>() == null)
        {
            // Set before the popup opens, so the next frame does not take another level from the
            // queue.
            isShowLevelReward = true;
            UIRoot.ShowUI<StarMUpRewardUIView>(levelRewardQueue.Dequeue());
        }

        // Worked out on each frame for the button's look, and GatherAll relies on the same answer.
        canGet = Array.Exists(_uib.starItemList, static star => star.Amount > 0);
        _uib.btnGatherAll.ShowGroundUsable(canGet);
        _uib.speedingGo.SetActive(StarMineMgr.Ins.IsInAccelerate());
    }

    private void ShowMine()
    {
        foreach (StarItemScript star in starItemDic.Values) star.RefreshItem();
        ShowLevel();
    }

    private void ShowLevel()
    {
        StarMineMgr mine = StarMineMgr.Ins;
        _uib.levelText.Content = $"{mine.MineLevel}";
        // A level without a config leaves the experience line and bar untouched.
        if (MiningLevelConfigTable.Ins.GetConfigItemById(mine.MineLevel) is not { Exp: var needed }) return;
        _uib.expText.Content = needed == 0 ? "最高等级" : $"{mine.MineExp}/{needed}";
        // Needed experience of 0 marks the top level: the bar is full and the division is avoided.
        // Otherwise 350 of 500 gives 0.7.
        _uib.expFill.FillAmount = needed == 0 ? 1 : (float)mine.MineExp / needed;
    }

    private void ShowQuest()
    {
        // Without a configured quest the panel keeps its last content.
        if (StarQuestConfigTable.Ins.GetConfigItemById(QuestMgr.Ins.StarMineQuestId) is not { } quest) return;
        string? starName = StarListConfigTable.Ins.Find(int.Parse(quest.CompleteCondition))?.StarName;
        int state = QuestMgr.Ins.StarMineQuestState;
        _uib.taskText.Content = UIUtil.ParserDescription(quest.QuestDescription, starName, quest.CompleteValue);
        _uib.taskRewardIcon.Picture = ItemConfigTable.Ins.GetItemIcon(quest.RewardID);
        _uib.rewardCount.Content = AttrUtil.Short(quest.RewardValue);
        // The comparison relies on the order of the states: all up to Running are unfinished, all
        // above it finished, and Taken only changes the button's words.
        _uib.taskUnfinished.SetActive(state <= QuestState.Running);
        _uib.finished.SetActive(state > QuestState.Running);
        _uib.finishedText.Content = state == QuestState.Taken ? "已领取" : "领取";
    }

    private static void ClaimQuest()
    {
        QuestMgr quests = QuestMgr.Ins;
        if (quests.StarMineQuestState > QuestState.Running)
            quests.ReqQuestReward(StarMineMgr.StarMineQuestType, quests.StarMineQuestId);
    }

    private void GatherAll()
    {
        // AllStars takes the place of a star id, so one request covers the whole map.
        if (canGet) StarMineMgr.Ins.ReqStarReward(StarListConfigTable.AllStars);
    }

    private void GoToShop()
    {
        Close(true);
        UIRoot.GetSingleUI<MainUIView>()?.OpenShop("", []);
    }

    private void OnMineUpgrade(int levelBefore, List<ShowItem> rewards)
    {
        ShowLevel();
        // StarMineMgr has stored the new level before this event. Going from 3 to 5 queues 4 and
        // 5, so a jump is announced in single steps.
        for (int level = levelBefore + 1; level <= StarMineMgr.Ins.MineLevel; level++) levelRewardQueue.Enqueue(level);
    }

    private void OnMineUpgradeRewardClose()
    {
        isShowLevelReward = false;
        // The guide goes on only after the last queued level, not between two popups.
        if (levelRewardQueue.Count == 0) EventDispatcher.TriggerEvent(EventID.GUIDE_CONTINUENEXT);
    }

    /// <summary>With 0, back to the whole map.</summary>
    private void ZoomTo(int starId)
    {
        // No star is filed under 0, so chosen is null and the loop below unselects them all.
        StarItemScript? chosen = starItemDic.GetValueOrDefault(starId);
        foreach (StarItemScript star in starItemDic.Values) star.SelectStarItem(star == chosen);

        // The map moves against the star's scaled position, which brings the star to (0, 100). A
        // star at (200, 40) scales to (300, 60), so the map goes to (-300, 40).
        Vector2 place = chosen == null ? Vector2.Zero : new Vector2(0, ZoomedStarY) - chosen.StarPos * Zoom;
        // A zoom still under way is stopped first, or two tweens would pull the map to different
        // places.
        Tween.KillAll(_uib.starContent);
        Tween.Scale(_uib.starContent, chosen == null ? 1 : Zoom, ZoomSeconds).Ease(Ease.Linear).Unscaled();
        Tween.Move(_uib.starContent, place, ZoomSeconds).Ease(Ease.Linear).Unscaled();
    }
}
