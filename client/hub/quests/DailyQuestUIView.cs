/*
 * Shows the daily quests that QuestMgr holds, one row for each quest id. Opening or a list event
 * redraws all rows, while an update of one quest touches only its own row; both then sort. Rows
 * are copies of a template and are kept in _itemList, hidden rather than destroyed when their
 * quest is gone.
 */
using Kestrune.Protocol;

namespace Kestrune.Client;

public sealed class DailyQuestUIBingding : BaseUIBinding
{
    public RectTransform PanelContent = null!;
    public ScrollView ItemGridLayout = null!;
    public FlagButton CloseBtn = null!;
    public DailyQuestItemView ItemTemp = null!;
    public CountdownClock clock = null!;
}

/// <summary>The quests of the day, those that can be claimed first, and the time until they begin anew.</summary>
public sealed class DailyQuestUIView : BaseUI<DailyQuestUIBingding>
{
    private readonly List<DailyQuestItemView> _itemList = [];

    protected override string _resKey => "UIAssets/Quest/DailyQuestUIView";

    protected override void AddEvent()
    {
        Listen(_uib.CloseBtn.onClick, (_, _) => ClosePanel());
        Listen(EventID.DailyQuestListUpdate, UpdateDailyQuestList);
        Listen<QuestDto>(EventID.OneDailyQuestUpdate, UpdateOneDailyQuest);
        Listen(EventID.AD_MODULE_INFO, () => _itemList.ForEach(row => row.UpdateAdInfo()));
        Listen<int, int, List<ShowItem>>(EventID.QuestRewardUpdate, RewardUpdate);
    }

    protected override void Open(object[] args)
    {
        // The listeners report only changes, so what QuestMgr already holds is drawn here.
        UpdateDailyQuestList();
        _uib.clock.Follow(() => SecondsToReset());
        Enter(_uib.PanelContent);
    }

    private void ClosePanel() => Leave(_uib.PanelContent);

    /// <summary>Counts down to 00:00:00, which stands in the last second of the day.</summary>
    private static int SecondsToReset()
    {
        var reset = new DailyReset(QuestMgr.Ins.RefreshTimeHour, QuestMgr.Ins.RefreshTimeMin);
        DateTime now = TimeUtil.ServerDateTime;
        // Cutting off the fraction makes the value change on whole seconds. With a reset at 05:00,
        // 04:59:58.7 counts as 04:59:58, two seconds before, and gives 1.
        return reset.SecondsUntilNext(now.AddTicks(-(now.Ticks % TimeSpan.TicksPerSecond))) - 1;
    }

    private void UpdateDailyQuestList()
    {
        // Destroyed rows have to go first, since the next step touches each one that is left.
        _itemList.RemoveAll(row => !row.Exists());
        // Hides all rows; ShowQuest turns on again those whose quest is still held and can be
        // shown.
        foreach (DailyQuestItemView row in _itemList) row.GameObject.SetActive(false);
        foreach (QuestDto quest in QuestMgr.Ins.dailyQuestDic.Values) ShowQuest(quest);
        SortItemViews();
    }

    private void UpdateOneDailyQuest(QuestDto quest)
    {
        ShowQuest(quest);
        SortItemViews();
    }

    /// <summary>A quest keeps its row, wherever that moves: a press or an advert that is under way stays with it.</summary>
    private void ShowQuest(QuestDto quest)
    {
        // A quest below Running or without a config gets no row. If it has one already, that row
        // is left untouched.
        if (quest.State < QuestState.Running || DaliyQuestConfigTable.Ins.GetConfigItemById(quest.Id) is not { } config) return;
        DailyQuestItemView? row = RowOf(quest.Id);
        if (row == null)
            _itemList.Add(row = _uib.ItemTemp.GameObject.Copy(_uib.ItemGridLayout.Content).GetComponent<DailyQuestItemView>()!);
        row.GameObject.SetActive(true);
        row.UpdateData(quest, config);
    }

    private DailyQuestItemView? RowOf(int questId) => _itemList.Find(row => row.QuestId == questId);

    private void SortItemViews()
    {
        // The id settles equal weights, as List.Sort does not keep the order of equals: (1, 7)
        // comes before (1, 9), and both before (3, 2).
        _itemList.Sort((a, b) => (a.SortWeight, a.QuestId).CompareTo((b.SortWeight, b.QuestId)));
        for (int i = 0; i < _itemList.Count; i++) _itemList[i].Transform.SiblingIndex = i;
    }

    private void RewardUpdate(int source, int questId, List<ShowItem> rewards)
    {
        if (source == QuestSource.Daily && RowOf(questId) is { } claimed) FlyIconPool.FlyRewards(rewards, claimed.rewardIcon.Rect);
    }
}
