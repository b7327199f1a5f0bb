namespace Kestrune.Server;

/// <summary>What a player has researched, and the one research that runs.</summary>
internal sealed class Laboratory : IPart
{
    public static string Key => "Research";

    /// <summary>By node, from the moment that its first research began.</summary>
    public Dictionary<int, int> Levels = [];

    public int RunningNode;  // 0 for none
    public long EndTime;

    public int LevelOf(int node) => Levels.GetValueOrDefault(node);
}
