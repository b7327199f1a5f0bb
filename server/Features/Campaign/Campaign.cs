using System.Text.Json.Nodes;
using Kestrune.Data;

namespace Kestrune.Server;

/// <summary>Where a player fights, and how far he has come.</summary>
internal sealed class Campaign : IPart
{
    public const int FirstStage = MainStageConfigTable.FirstStageId;

    public static string Key => "Campaign";
    public static Action<JsonObject>[] Upgrades => [campaign => campaign.Remove("Kills")];

    public int Stage = FirstStage;
    public int Round;
    public bool Failed;
    public bool InCycle;
    public int Top;                              // highest stage whose boss was beaten
    public Dictionary<int, int> PaidKills = [];  // by enemy, since the last round ended
}
