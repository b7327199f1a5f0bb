/*
 * Runs the event window and keeps no state but the chosen day; the rest is read from HeroDiaryMgr
 * and QuestMgr at each repaint. Open and the info event enter at UpdateDiaryProgressInfo, which
 * paints the bar and ends in UpdateQuestItemList; the quest event and a tapped tab enter at the
 * latter. Claims go out through QuestMgr, and its reward event sets the icons flying.
 */
using System.Numerics;
using Kestrune.Protocol;

namespace Kestrune.Client;

public sealed class HeroDiaryUIBingding : BaseUIBinding
{
    public RectTransform PanelContent = null!, ProgressItemRoot = null!;
    public ImageProgress DiaryProgressValue = null!;
    public HeroDiaryProgressItemView ProgressItemViewTemp = null!;
    public HeroDiaryDayTab TabBtn = null!;
    public HeroDiaryDayQuestContent contentRoot = null!;
    public Text QuestCompleteText = null!, ProgressText = null!;
    public CountdownClock clock = null!;
    public FlagButton GetAllRewardBtn = null!, CloseBtn = null!;
}

/// <summary>The hero diary: milestones along a bar, a tab for each of the seven days, and the chosen day's quests.</summary>
public sealed class HeroDiaryUIView : BaseUI<HeroDiaryUIBingding>
{
    private const int Days = HeroDiaryQuestConfigTable.Days;

    private int _chosenDay;

    protected override string _resKey => "UIAssets/HeroDiary/HeroDiaryUIView";

    private static HeroDiaryQuestConfigTable Table => HeroDiaryQuestConfigTable.Ins;
    private static S2CHeroDiaryInfo Info => HeroDiaryMgr.Ins.DiaryInfo;
    private static IReadOnlyDictionary<int, QuestDto> Quests => QuestMgr.Ins.heroDiaryQuestDic;
    private float ProgressWidth => _uib.ProgressItemRoot.Width;

    /// <summary>A quest that the table lacks is logged and left out.</summary>
    private static HashSet<int> DaysThatWait =>
    [
        .. from quest in Quests.Values
           where quest.State == QuestState.Claimable
           let row = Table.GetConfigItemById(quest.Id)
           where row != null
           select row.DayCount,
    ];

    protected override void AddEvent()
    {
        Listen(_uib.CloseBtn.onClick, (_, _) => Close(true));
        Listen(_uib.GetAllRewardBtn.onClick, (_, _) => OnClickGetAllReward());
        Listen(EventID.HeroDiaryQuestListUpdate, UpdateQuestItemList);
        Listen(EventID.HeroDiaryInfoUpdate, UpdateDiaryProgressInfo);
        Listen(EventID.HeroDiaryInfoUpdate, CloseIfOver);
        Listen<int, int, List<ShowItem>>(EventID.QuestRewardUpdate, RewardUpdate);
    }

    protected override void Open(object[] args)
    {
        PopupMotion.Jump(_uib.PanelContent, PopupMotion.Seconds);
        // The clamp keeps a valid tab chosen: a Day of 0, as in the empty info, opens day 1, and a
        // Day past the last opens the last.
        _chosenDay = Math.Clamp(Info.Day, 1, Days);
        UpdateDiaryProgressInfo();
    }

    /// <summary>The diary goes with its entrance; what was left unclaimed comes by mail.</summary>
    private void CloseIfOver()
    {
        if (TimeUtil.ServerTime >= Info.CloseTime) Close(true);
    }

    private void UpdateDiaryProgressInfo()
    {
        // At least 1, so that an empty table cannot cause a division by zero. As a float it also
        // keeps the divisions below fractional: 30 of 120 fills 0.25.
        float top = Math.Max(1, HeroDiaryProgressConfigTable.Ins.MaxProgress);
        _uib.clock.RunUntil(Info.CloseTime);
        _uib.ProgressText.Content = $"{Info.Progress}";
        _uib.DiaryProgressValue.FillAmount = Info.Progress / top;
        _uib.ProgressItemViewTemp.ShowRows(HeroDiaryProgressConfigTable.Ins.GetAllConfig(), (node, milestone) =>
        {
            // The same share as the bar's fill, so node and fill meet: with a width of 600,
            // milestone 30 of 120 stands at 150.
            node.Rect.AnchoredPosition = new Vector2(ProgressWidth * milestone.Progress / top, 0);
            node.Show(milestone);
        });
        UpdateQuestItemList();
    }

    private void UpdateQuestItemList()
    {
        // Taken once for both the dots and the button, since each read of DaysThatWait walks the
        // quests again.
        HashSet<int> waiting = DaysThatWait;
        UpdateTabBtnsState(waiting);
        _uib.contentRoot.Show(_chosenDay);
        _uib.GetAllRewardBtn.GetComponent<Image>()!.SetGrey(waiting.Count == 0);
        // Counts the quests of the whole event, not of the chosen day, and includes those done but
        // not yet claimed.
        int done = Quests.Values.Count(quest => quest.State > QuestState.Running);
        _uib.QuestCompleteText.Content = $"任务完成：{done}/{Table.GetConfigItemCount()}";
    }

    /// <summary>
    /// With Day at 3, tabs 1 to 3 are open and the later ones are locked.
    /// </summary>
    private void UpdateTabBtnsState(HashSet<int> waiting) => _uib.TabBtn.ShowRows(Enumerable.Range(1, Days), (tab, day) =>
        tab.Show(day, isOpen: day <= Info.Day, isChosen: day == _chosenDay, waiting.Contains(day), () => OnClickTabBtn(day)));

    private void OnClickTabBtn(int day)
    {
        _chosenDay = day;
        UpdateQuestItemList();
    }

    private static void OnClickGetAllReward()
    {
        // Tested anew at the tap, so nothing is sent when no day has a claimable quest.
        if (DaysThatWait.Count > 0) QuestMgr.Ins.ReqQuestReward(QuestSource.HeroDiary, QuestSource.AllQuests);
    }

    private void RewardUpdate(int source, int questId, List<ShowItem> rewards)
    {
        // The event carries its source because other quests raise it too; their rewards must not
        // fly here.
        if (source != QuestSource.HeroDiary) return;
        // RowOf sees only the rows under the chosen day's content. A quest of another day has no
        // row there, so its icons start from the claim-all button.
        FlyIconPool.FlyRewards(rewards, _uib.contentRoot.RowOf(questId)?.GetRewardIconTr() ?? _uib.GetAllRewardBtn.Rect);
    }
}
