using Kestrune.Data;
using Kestrune.Protocol;

namespace Kestrune.Server;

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
