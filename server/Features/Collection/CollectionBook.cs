namespace Kestrune.Server;

/// <summary>The levels of a player's sets.</summary>
internal sealed class CollectionBook : IPart
{
    public static string Key => "CollectionBook";

    /// <summary>By set.</summary>
    public Dictionary<int, int> Levels = [];
}
