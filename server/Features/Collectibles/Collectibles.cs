namespace Kestrune.Server;

/// <summary>The weapons, armour, companions and skills that a player owns and wears.</summary>
internal sealed class Collectibles : IPart
{
    public static string Key => "Collectibles";

    public Dictionary<int, Piece> Owned = [];

    /// <summary>By item category: the item in each slot, 0 for none.</summary>
    public Dictionary<int, int[]> Worn = [];

    /// <summary>0 for what is not owned.</summary>
    public int LevelOf(int itemId) => Owned.GetValueOrDefault(itemId)?.Level ?? 0;

    public sealed class Piece
    {
        public int Level = 1;
        public int Copies;
    }
}
