using Kestrune.Data;
using Kestrune.Protocol;

namespace Kestrune.Server;

/// <summary>How far a player is with one quest.</summary>
internal sealed class QuestEntry
{
    public int State = QuestState.Running;
    public long Progress;
    public long Offset;  // added to what is measured: less what came before the hand-out, plus a tester's gift

    /// <summary>Whether anything changed. What was met once stays met, even if the sword is taken off again.</summary>
    public bool Follow(Player player, Quest quest)
    {
        if (State != QuestState.Running) return false;
        long before = Progress;
        Progress = player.HasExhausted(quest.Goal) ? quest.Target
            : Math.Clamp(player.Progress(quest.Goal, quest.Of, quest.Period) + Offset, 0, quest.Target);
        if (Progress == quest.Target && !quest.IsHeldBack) State = QuestState.Claimable;
        return Progress != before || State != QuestState.Running;
    }

    public QuestDto ToMessage(int source, Quest quest) => new()
    {
        Id = quest.Id,
        SourceType = source,
        State = State,
        GoalDtos = { new GoalDto { Type = (int)quest.Goal, Progress = Progress, State = State } },
    };
}
