namespace Kestrune.Driver;

/// <summary>The diary's last day, for the top player too: four days' quests are taken, or all of them.</summary>
internal sealed class DiaryShare : SampleShare
{
    protected override void Add(Player player, Sample sample)
    {
        var diary = player.Get<HeroDiary>();
        diary.FirstDay = player.Clock.Today - HeroDiaryQuestConfigTable.Days + 1;
        player.Report(Goal.DaysPlayed, HeroDiaryQuestConfigTable.Days - 1);
        diary.Taken = [.. Enumerable.Range(1, sample.Pick(week: 2, top: 4))];
        foreach (var row in player.Tables.Get<HeroDiaryQuestConfigTable>().Rows.Where(row => sample == Sample.Top || row.DayCount <= 4))
        {
            player.Get<QuestLog>().Of(QuestSource.HeroDiary)[row.TypeId] = new QuestEntry { State = QuestState.Taken };
            diary.Progress += row.progress;
        }
    }
}
