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
}
