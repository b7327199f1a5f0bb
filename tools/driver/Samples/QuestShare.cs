/*
 * Rebuilds the main quest line as a single entry that fits the campaign's progress, marks the
 * daily login quest as taken, and then reports progress towards some goals.
 */
namespace Kestrune.Driver;

/// <summary>The main quest that asks for the next stages, and a day whose quests are in every state.</summary>
internal sealed class QuestShare : SampleShare
{
    private const int LoginQuest = 1;

    protected override void Add(Player player, Sample sample)
    {
        var line = player.Tables.Get<MainQuestConfigTable>().Rows;
        // With Top at 40, a row asking for 40 is passed over and the first in table order asking
        // for more is picked.
        var ahead = line.FirstOrDefault(row =>
            row.CompleteId == $"{(int)Goal.StageCleared}" && int.Parse(row.CompleteCondition!) > player.Get<Campaign>().Top);
        var log = player.Get<QuestLog>();
        log.Of(QuestSource.Main).Clear();
        // When no row is ahead, the last one stands there as taken.
        log.Of(QuestSource.Main)[(ahead ?? line[^1]).TypeId] = ahead == null ? Taken() : new QuestEntry();
        log.Of(QuestSource.Daily)[LoginQuest] = Taken();

        player.Report(Goal.EnemiesDefeated, sample.Pick(week: 320, top: 5000));
        player.Report(Goal.AttributeLevelsBought, 12);
        player.Report(Goal.BlessingsReceived, 2);
    }

    private static QuestEntry Taken() => new() { State = QuestState.Taken, Progress = 1 };
}
