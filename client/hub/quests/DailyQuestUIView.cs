using Kestrune.Protocol;

namespace Kestrune.Client;

public sealed class DailyQuestUIBingding : BaseUIBinding
{
    public RectTransform PanelContent = null!, ItemGridLayout = null!;
    public FlagButton CloseBtn = null!;
    public DailyQuestItemView ItemTemp = null!;
    public CountdownClock clock = null!;
}

/// <summary>The quests of the day, those that can be claimed first, and the time until they begin anew.</summary>
public sealed class DailyQuestUIView : BaseUI<DailyQuestUIBingding>
{
    protected override string _resKey => "UIAssets/Quest/DailyQuestUIView";

    protected override void AddEvent()
    {
        Listen(_uib.CloseBtn.onClick, (_, _) => ClosePanel());
        Listen(EventID.DailyQuestListUpdate, UpdateDailyQuestList);
        Listen<QuestDto>(EventID.OneDailyQuestUpdate, _ => UpdateDailyQuestList());
        Listen(EventID.AD_MODULE_INFO, UpdateDailyQuestList);
        Listen<int, int, List<ShowItem>>(EventID.QuestRewardUpdate, RewardUpdate);
    }

    protected override void Open(object[] args)
    {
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
        return reset.SecondsUntilNext(now.AddTicks(-(now.Ticks % TimeSpan.TicksPerSecond))) - 1;
    }

    private void UpdateDailyQuestList()
    {
        var quests =
            from quest in QuestMgr.Ins.dailyQuestDic.Values
            where quest.State >= QuestState.Running
            let config = DaliyQuestConfigTable.Ins.GetConfigItemById(quest.Id)
            where config != null
            orderby SortWeight(quest, config), quest.Id
            select (quest, config);
        _uib.ItemTemp.ShowRows(quests, (row, entry) => row.UpdateData(entry.quest, entry.config));
    }

    private static int SortWeight(QuestDto quest, DaliyQuestConfig config) => quest.State switch
    {
        QuestState.Claimable => config.QuestType == 1 ? 2 : 1,
        QuestState.Running => QuestText.Share(config.CompleteValue, quest) > 0 ? 3 : 4,
        _ => 5,
    };

    private void RewardUpdate(int source, int questId, List<ShowItem> rewards)
    {
        if (source != QuestSource.Daily) return;
        var rows = _uib.ItemGridLayout.GameObject.GetComponentsInChildren<DailyQuestItemView>();
        if (rows.Find(row => row.QuestId == questId) is { } claimed) FlyIconPool.FlyRewards(rewards, claimed.rewardIcon.Rect);
    }
}
