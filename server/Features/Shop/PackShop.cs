using Kestrune.Data;
using Kestrune.Protocol;

namespace Kestrune.Server;

/// <summary>A page of the shop tab. Its packs cost money or nothing.</summary>
internal sealed class PackShop(int id, ConfigTables tables) : Shop(id, ModuleId.ShopTab)
{
    public IReadOnlyList<ShopPack> Packs { get; } = [.. ShopPack.In(tables, id)];

    public override ShopDto List(Player player) => new()
    {
        ShopId = Id,
        Commodities = { Packs.Select(pack => new CommodityDto { CommodityId = pack.TypeId, Purchased = Purchased(player, pack) }) },
    };

    /// <summary>The client asks this way for whatever has no price row, too: only what is stated to be free is handed out.</summary>
    public override List<ShowItem> Sell(Player player, int commodityId)
    {
        ShopPack pack = Packs.First(pack => pack.TypeId == commodityId);
        Refusal.Unless(tables.Get<ChargeConfigTable>().Find(commodityId) is { Money: 0, ChargeID: null or "" }, Tip.NotOnSale);
        Refusal.Unless(IsOnSale(player, pack), Tip.SoldOut);
        return Deliver(player, pack);
    }

    public static bool IsOnSale(Player player, ShopPack pack) => pack.IsOnSale(Purchased(player, pack));

    public static List<ShowItem> Deliver(Player player, ShopPack pack)
    {
        int before = Purchased(player, pack);
        player.Get<Purchases>().Counts[pack.TypeId] = before + 1;

        List<ShowItem> goods = ItemText.Parse(pack.Item);
        if (before == 0 && pack.FirstBuyBonus is { Length: > 0 } bonus) goods.AddRange(ItemText.Parse(bonus));
        if (pack is { IsDiamondPack: true, HasValueTag: true })
            goods.Add(ShowItem.Of(ItemId.Diamond, MathUtil.ParseInt(pack.ValueTag)));
        return player.Give(goods.Merged());
    }

    private static int Purchased(Player player, ShopPack pack) => player.Get<Purchases>().Counts.GetValueOrDefault(pack.TypeId);
}
