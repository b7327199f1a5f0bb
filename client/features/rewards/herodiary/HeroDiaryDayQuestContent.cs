using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>The quests of one day of the diary: first those to claim, then those that run, then the rest.</summary>
public sealed class HeroDiaryDayQuestContent : UIParts
{
    public HeroDiaryQuestItemView QuestRow = null!;

    public void Show(int day) => QuestRow.ShowRows(SortItems(day), (view, entry) => view.UpdateData(entry.Row, entry.Quest));

    /// <summary>None for a quest of another day.</summary>
    public HeroDiaryQuestItemView? RowOf(int questId) =>
        GameObject.GetComponentsInChildren<HeroDiaryQuestItemView>().Find(row => row.QuestId == questId);

    private static IEnumerable<(HeroDiaryQuestConfig Row, QuestDto? Quest)> SortItems(int day) =>
        from row in HeroDiaryQuestConfigTable.Ins.GetAllConfig()
        where row.DayCount == day
        let quest = QuestMgr.Ins.heroDiaryQuestDic.GetValueOrDefault(row.TypeId)
        orderby HeroDiaryQuestItemView.SortWeight(quest)
        select (row, quest);
}
