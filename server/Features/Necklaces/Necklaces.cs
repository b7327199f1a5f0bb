namespace Kestrune.Server;

/// <summary>The necklaces of a player, in the order in which he won them.</summary>
internal sealed class Necklaces : IPart
{
    public static string Key => "Necklaces";

    public List<Necklace> Owned = [];
    public int Worn;    // an id, 0 for none
    public int LastId;  // ids are never used again

    public Necklace? Find(int id) => Owned.Find(necklace => necklace.Id == id);

    public sealed class Necklace
    {
        public int Id;
        public int ItemId;
        public int Level;
        public int Strength;
        public List<Extra> Extras = [];
    }

    /// <summary>An attribute that an event of the raid added.</summary>
    public sealed class Extra
    {
        public int AttrId;
        public int Value;
    }
}
