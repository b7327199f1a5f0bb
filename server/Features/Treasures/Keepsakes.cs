using Kestrune.Data;

namespace Kestrune.Server;

/// <summary>The treasures or supplies of a player.</summary>
internal abstract class Keepsakes
{
    public Dictionary<int, int> Levels = [];  // of those he owns, by id
    public List<int> Worn = [];               // at most one of a type

    /// <summary>Refuses what he does not own.</summary>
    public int LevelOfOwned(int id) => Levels.TryGetValue(id, out int level) ? level : throw new Refusal(Tip.NotOwned);

    /// <summary>Takes the place of the one of its type.</summary>
    public void Wear(int id, IKeepsakeTable catalogue)
    {
        Refusal.Unless(Levels.ContainsKey(id), Tip.NotOwned);
        Worn.RemoveAll(other => catalogue.GetTypeById(other) == catalogue.GetTypeById(id));
        Worn.Add(id);
    }
}

internal sealed class Treasures : Keepsakes, IPart
{
    public static string Key => "Treasures";
}

internal sealed class Supplies : Keepsakes, IPart
{
    public static string Key => "Supplies";
}
