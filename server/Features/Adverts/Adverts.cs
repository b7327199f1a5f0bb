using Kestrune.Data;
using Kestrune.Protocol;

namespace Kestrune.Server;

/// <summary>The adverts that a player has watched and spent today, and the rank that they have earned him.</summary>
internal sealed class Adverts : IPart
{
    public static string Key => "Adverts";

    public bool Free;  // pays without watching
    public int Rank;
    public int Exp;
    public Dictionary<int, Advert> ById = [];

    public Advert Of(int id) => ById.GetOrNew(id);

    public sealed class Advert
    {
        public int Watched;
        public int Spent;
        public int NextTime;

        public AdvertisementDto ToMessage(AdvertisementConfig config) => new()
        {
            TypeId = config.TypeId,
            Count = Watched,
            UsedCount = Spent,
            NextTime = NextTime,
            TotalCount = config.DailyLimit,
        };
    }
}
