/*
 * Offers the main quests as a chain and lets gates ask how far a player has come in it.
 */
using Kestrune.Data;

namespace Kestrune.Server;

/// <summary>The main quest line, which most gates wait for.</summary>
internal sealed class MainQuestRules : Feature
{
    public MainQuestRules(Rulebook rules) : base(rules)
    {
        var line = new QuestChain(QuestSource.Main, Find, (player, id) => player.Give(Rows.Find(id)!.Reward));
        Offers(line);
        Reaches(ConditionTypes.HasQuest, player => line.Reached(player).Id);
        Reaches(ConditionTypes.FinishQuest, player =>
        {
            // A quest counts as finished once its goal is met, claimed or not. With quest 5
            // running the answer is 4; a new player gets 0.
            var (id, state) = line.Reached(player);
            return state == QuestState.Running ? id - 1 : id;
        });
    }

    private MainQuestConfigTable Rows => Tables.Get<MainQuestConfigTable>();

    private Quest? Find(int id)
    {
        if (Rows.Find(id) is not { } row) return null;
        var quest = new Quest(id, row.CompleteId, row.CompleteCondition, row.CompleteValue);
        // Only defeated enemies are counted afresh; other goals include what was done earlier.
        return quest with { CountsFromHandOut = quest.Goal == Goal.EnemiesDefeated };
    }
}
