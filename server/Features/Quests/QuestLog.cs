using Kestrune.Data;

namespace Kestrune.Server;

/// <summary>The quests that a player has, by source and id, as the client was last told them.</summary>
internal sealed class QuestLog : IPart
{
    public static string Key => "Quests";

    public Dictionary<int, Dictionary<int, QuestEntry>> BySource = [];

    public Dictionary<int, QuestEntry> Of(int source) => BySource.GetOrNew(source);
}
