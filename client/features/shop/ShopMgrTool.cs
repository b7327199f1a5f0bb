using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>Reads a shop's list.</summary>
public static class ShopMgrTool
{
    /// <summary>-1 for what is not listed.</summary>
    public static int GetItemBuyCount(IEnumerable<CommodityDto> commodities, int itemId) =>
        commodities.FirstOrDefault(commodity => commodity.CommodityId == itemId)?.Purchased ?? -1;

    /// <summary>The listed packs in the order in which they are shown. One that the tables lack is logged and left out.</summary>
    public static List<(ShopPack Pack, int Bought)> Offers(ShopDto shop)
    {
        var packs = ShopPack.In(ConfigTables.Client, shop.ShopId).ToDictionary(pack => pack.TypeId);
        List<(ShopPack Pack, int Bought)> offers = [];
        foreach (int id in shop.Commodities.Select(commodity => commodity.CommodityId).Distinct())
        {
            if (packs.TryGetValue(id, out ShopPack? pack)) offers.Add((pack, GetItemBuyCount(shop.Commodities, id)));
            else LogUtil.Error($"Shop {shop.ShopId} lists {id}, which its table lacks");
        }
        return [.. offers.OrderBy(offer => offer.Pack.PresentOrder)];
    }

    public static string PriceText(int commodityId) => ChargeConfigTable.Ins.Find(commodityId)?.Money switch
    {
        null => "???",
        0 => "免费",
        var yuan => $"￥{yuan}",
    };
}
