using Kestrune.Data;
using Kestrune.Protocol;

namespace Kestrune.Server;

/// <summary>
/// Adverts that pay for something. A watch is counted here; it gives its items at once, or the feature it was for spends it
/// with <see cref="Spend"/>.
/// </summary>
internal sealed class AdvertRules : Feature, IKeeper
{
    public AdvertRules(Rulebook rules) : base(rules)
    {
        Lists(Game.AdModuleInfo, player => All(player.Get<Adverts>()));
        OnNewDay(BeginAnew);
        KeepsItem(ItemId.AdvertFreeCard, this);
        On<C2SAdvertisementInfo>(Game.AdModuleInfo, (player, _) => All(player.Get<Adverts>()));
        On<C2SAdvertisementWatched>(Game.AdWatched, Watched);
        OnGm("freeAdvertisement", (player, parameter) => SetFree(player, parameter("params") == "1"));
    }

    public static bool CanSpend(Player player, int advertId) =>
        player.Get<Adverts>().Of(advertId) is var advert && advert.Watched > advert.Spent;

    /// <summary>Pays with a watched advert, or refuses when there is none that has not been spent.</summary>
    public static void Spend(Player player, int advertId)
    {
        Refusal.Unless(CanSpend(player, advertId));
        Use(player, advertId, 1);
    }

    /// <summary>Pays with adverts of today's quota that nobody watched, as only the owner of the advert-free card can.</summary>
    public static bool TrySkip(Player player, int advertId, int times)
    {
        var adverts = player.Get<Adverts>();
        var advert = adverts.Of(advertId);
        if (!adverts.Free || times > RowOf(player, advertId).DailyLimit - advert.Watched) return false;
        advert.Watched += times;
        player.Report(Goal.AdvertsWatched, times);
        Use(player, advertId, times);
        return true;
    }

    /// <summary>How often the advert can still pay today.</summary>
    public static int Left(Player player, int advertId) => player.Tables.Get<AdvertisementConfigTable>().Find(advertId) is { } config
        ? Math.Max(0, config.DailyLimit - player.Get<Adverts>().Of(advertId).Spent)
        : 0;

    long IKeeper.Count(Player player, int itemId) => player.Get<Adverts>().Free ? 1 : 0;

    List<ShowItem> IKeeper.Add(Player player, int itemId, int count)
    {
        SetFree(player, true);
        return [ShowItem.Of(itemId, 1)];
    }

    private static void Use(Player player, int advertId, int times)
    {
        var advert = player.Get<Adverts>().Of(advertId);
        advert.Spent += times;
        player.Push(Game.AdUpdate, new S2CAdvertisementUpdate { AdDto = advert.ToMessage(RowOf(player, advertId)) });
    }

    private static AdvertisementConfig RowOf(Player player, int advertId) =>
        player.Tables.Get<AdvertisementConfigTable>().GetConfigItemById(advertId)!;

    private static void SetFree(Player player, bool free)
    {
        player.Get<Adverts>().Free = free;
        player.Resend(Game.AdModuleInfo);
    }

    private S2CAdvertisementWatched Watched(Player player, C2SAdvertisementWatched request)
    {
        var adverts = player.Get<Adverts>();
        var orders = player.Get<Orders>();
        var config = Tables.Get<AdvertisementConfigTable>().Find(request.TypeId);
        Refusal.Unless(config != null && (adverts.Free || orders.Advert));

        var advert = adverts.Of(request.TypeId);
        Refusal.Unless(advert.Watched < config.DailyLimit, Tip.UsedUp);
        Refusal.Unless(Clock.Now >= advert.NextTime, Tip.TooSoon);

        orders.Advert = false;
        advert.Watched++;
        advert.NextTime = Clock.Now + config.CoolTime;
        GainExperience(adverts);
        player.Report(Goal.AdvertsWatched);

        List<ShowItem> rewards = [];
        if (config.Param != null)
        {
            // No request will follow that could spend the watch.
            advert.Spent++;
            rewards = player.Give(config.Param);
        }
        return new S2CAdvertisementWatched { AdDto = advert.ToMessage(config), VipDto = Rank(adverts), Rewards = { rewards } };
    }

    private void GainExperience(Adverts adverts)
    {
        var ranks = Tables.Get<AdVipConfigTable>();
        int full = ranks.FindOrLast(adverts.Rank).exp;
        adverts.Exp = Math.Min(adverts.Exp + 1, full);
        if (adverts.Exp == full && ranks.ContainKey(adverts.Rank + 1))
        {
            adverts.Exp = 0;
            adverts.Rank++;
        }
    }

    private static void BeginAnew(Player player)
    {
        // What was watched and not yet spent stays the player's.
        foreach (var advert in player.Get<Adverts>().ById.Values)
        {
            advert.Watched -= advert.Spent;
            advert.Spent = 0;
        }
        player.Resend(Game.AdModuleInfo);
    }

    /// <summary>Every advert has its record: without one the client never offers it.</summary>
    private S2CAdvertisementInfo All(Adverts adverts)
    {
        var all = new S2CAdvertisementInfo { VipDto = Rank(adverts), Privilege = adverts.Free };
        foreach (var config in Tables.Get<AdvertisementConfigTable>().Rows)
            all.AdDtos.Add(adverts.Of(config.TypeId).ToMessage(config));
        return all;
    }

    private VipDto Rank(Adverts adverts)
    {
        var rank = Tables.Get<AdVipConfigTable>().FindOrLast(adverts.Rank);
        return new VipDto
        {
            Vip = rank.TypeId,
            VipExp = adverts.Exp,
            Attrs = new AttrSet { AtkPercent = rank.atkPercent, HpPercent = rank.hpPercent },
        };
    }
}
