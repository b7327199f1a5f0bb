using Kestrune.Protocol;

namespace Kestrune.Server;

/// <summary>Quests that run side by side.</summary>
/// <param name="Quests">Those that the player has now; none while the feature is closed to him.</param>
internal sealed record QuestBoard(int Source, Func<Player, IEnumerable<Quest>> Quests, Func<Player, int, List<ShowItem>> Pay)
    : QuestList(Source, Pay)
{
    public override IEnumerable<Quest> Current(Player player) => Quests(player);
}
