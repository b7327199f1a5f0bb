namespace Kestrune.Server;

/// <summary>The modules whose gates a player has passed.</summary>
internal sealed class OpenModules : IPart
{
    public static string Key => "OpenModules";

    public SortedSet<int> Ids = [];
}
