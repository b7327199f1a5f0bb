/*
 * Logs sample accounts in and holds quests against what such a player can reach: first the daily
 * list sent at login, then the main-line rows, measured by the player's own progress.
 */
namespace Kestrune.Tests.Server;

/// <summary>The real quests against the real ladders: none asks for what can't be had.</summary>
public class QuestTableTests : RuleTest
{
    [Theory]
    [InlineData(Sample.Week, QuestState.Running)]
    [InlineData(Sample.Top, QuestState.Claimable)]
    public async Task A_daily_quest_for_levels_is_met_once_there_are_none_left(Sample sample, int state)
    {
        await using var client = await Enter(sample);
        Server.Clock.Now += TimeSpan.FromDays(1);
        // The same account logs in a day later, so the list read below is the one for the new day.
        await using var tomorrow = await Enter();

        var quests = tomorrow.Last<S2CQuestTypeInfo>(Game.QuestModuleList).QuestTypeDtos
            .Single(list => list.SourceType == QuestSource.Daily).QuestDtos
            .Where(quest => (Goal)quest.GoalDtos[0].Type is Goal.AttributeLevelsBought or Goal.ItemLevelUps);
        // Exactly two quests must pass the filter, so one too few or too many fails as well.
        Assert.Equal([state, state], quests.Select(quest => quest.State));
    }

    /// <summary>Counts can always grow; a state ends with its ladder.</summary>
    [Fact]
    public async Task With_everything_at_its_top_every_state_of_the_main_line_is_reached()
    {
        await using var client = await Enter(Sample.Top);
        // The list holds the quests left out of reach, so a failure shows which they are.
        Assert.Empty(Held(client, player => player.Tables.Get<MainQuestConfigTable>().Rows
            .Select(row => new Quest(row.TypeId, row.CompleteId, row.CompleteCondition, row.CompleteValue))
            .Where(quest => !quest.Goal.IsCount() && player.Progress(quest.Goal, quest.Of) < quest.Target)
            .ToList()));
    }
}
