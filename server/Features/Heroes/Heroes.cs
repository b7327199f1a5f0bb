using Kestrune.Protocol;

namespace Kestrune.Server;

/// <summary>The heroes that a player owns, and the one who fights.</summary>
internal sealed class Heroes : IPart
{
    public static string Key => "Heroes";

    public int InUse;
    public Dictionary<int, Hero> Owned = [];

    public sealed class Hero
    {
        public int Level = 1;
        public int Star;
        public int Exp;

        public HeroItem ToMessage(int id) => new() { ItemConfigId = id, Level = Level, Star = Star, Exp = Exp };
    }
}
