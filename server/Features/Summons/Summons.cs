using Kestrune.Data;

namespace Kestrune.Server;

/// <summary>How much a player has drawn from each summon.</summary>
internal sealed class Summons : IPart
{
    public static string Key => "Summons";

    public Dictionary<int, Summon> ByType = [];

    public Summon Of(int type) => ByType.GetOrNew(type);

    public sealed class Summon
    {
        public int Drawn;  // items
        public int AdvertDraws;

        /// <summary>How many cards of each grade the level still deals.</summary>
        public Dictionary<int, int> Cards = [];
    }
}
