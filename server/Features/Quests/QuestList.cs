using Kestrune.Data;
using Kestrune.Protocol;

namespace Kestrune.Server;

/// <summary>
/// The quests of one <see cref="QuestSource"/>. A feature says which they are and what they pay; <see cref="QuestRules"/> follows
/// their progress, tells the client and sees to it that each is paid once.
/// </summary>
/// <param name="Pay">Gives the reward of the quest with this id, and answers with what the client shows of it. It may refuse.</param>
internal abstract record QuestList(int Source, Func<Player, int, List<ShowItem>> Pay)
{
    /// <summary>Those that the player has now.</summary>
    public abstract IEnumerable<Quest> Current(Player player);

    /// <summary>Forgets progress and claims, so that all quests come anew: for a new season.</summary>
    public void Restart(Player player) => player.Get<QuestLog>().Of(Source).Clear();
}

/// <summary>Quests that run side by side.</summary>
/// <param name="Quests">Those that the player has now; none while the feature is closed to him.</param>
internal sealed record QuestBoard(int Source, Func<Player, IEnumerable<Quest>> Quests, Func<Player, int, List<ShowItem>> Pay)
    : QuestList(Source, Pay)
{
    public override IEnumerable<Quest> Current(Player player) => Quests(player);
}

/// <summary>Quests one after the other, with the ids 1, 2, 3 ... The last one stays, taken, until the table has another.</summary>
/// <param name="Find">The quest with this id; none beyond the last.</param>
internal sealed record QuestChain(int Source, Func<int, Quest?> Find, Func<Player, int, List<ShowItem>> Pay) : QuestList(Source, Pay)
{
    /// <summary>The gate before its first quest; 0 for none.</summary>
    public int Module { get; init; }

    public override IEnumerable<Quest> Current(Player player)
    {
        if (Module != 0 && !player.IsOpen(Module)) return [];
        var (id, state) = Reached(player);
        Quest? next = state == QuestState.Taken ? Find(id + 1) : null;
        return (next ?? Find(id)) is { } quest ? [quest] : [];
    }

    /// <summary>The quest that was handed out last.</summary>
    public (int Id, int State) Reached(Player player) => player.Get<QuestLog>().Of(Source) is { Count: > 0 } entries
        ? entries.Select(entry => (entry.Key, entry.Value.State)).Max()
        : (1, QuestState.Running);
}
