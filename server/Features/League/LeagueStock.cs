namespace Kestrune.Server;

/// <summary>How often each of the league's goods was bought.</summary>
internal sealed class LeagueStock : IPart
{
    public static string Key => "LeagueStock";

    public Dictionary<int, int> Daily = [];  // all that are on offer today
    public Dictionary<int, int> Season = [];
    public int Refreshes;
}
