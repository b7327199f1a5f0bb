namespace Kestrune.Server;

/// <summary>The traits that a player has rolled.</summary>
internal sealed class Traits : IPart
{
    public static string Key => "Traits";

    /// <summary>None until the first roll, five from then on.</summary>
    public List<Hole> Holes = [];

    public sealed class Hole
    {
        public int TraitId;
        public int Type;
    }
}
