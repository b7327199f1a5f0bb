namespace Kestrune.Server;

/// <summary>The group of the tutorial that runs, and those that are over.</summary>
internal sealed class Guide : IPart
{
    public static string Key => "Guide";

    public int Running;
    public SortedSet<int> Finished = [];
}
