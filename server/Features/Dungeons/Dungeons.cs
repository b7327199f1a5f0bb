using System.Text.Json.Nodes;
using Kestrune.Data;

namespace Kestrune.Server;

/// <summary>How far a player has come in each dungeon. His tickets lie in the bag.</summary>
internal sealed class Dungeons : IPart
{
    public static string Key => "Dungeons";
    public static Action<JsonObject>[] Upgrades => [dungeons => dungeons["Open"]?.AsObject().Remove("AdvertId")];

    public Dictionary<int, Progress> ById = [];

    /// <summary>Entered and not yet reported. A new entry takes its place.</summary>
    public Fight? Open;

    public Progress Of(int dungeonId) => ById.GetOrNew(dungeonId);

    public sealed class Progress
    {
        public int PassedStage;         // the highest one, 0 for none
        public int EnteredStage;        // raid: the highest one
        public string BestDamage = "";  // zombie
        public int BestLevel;           // zombie, 0 before the first fight
    }

    public sealed record Fight(int DungeonId, int StageId, int EnteredAt);
}
