using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>Reads a shop's list.</summary>
public static class ShopMgrTool
{
    /// <summary>-1 for what is not listed.</summary>
    public static int GetItemBuyCount(IEnumerable<CommodityDto> commodities, int itemId) =>
        commodities.FirstOrDefault(commodity => commodity.CommodityId == itemId)?.Purchased ?? -1;

    /// <summary>The listed packs, as the server orders them. One that the tables lack is logged and left out.</summary>
    public static List<(ShopPack Pack, int Bought)> Offers(ShopDto shop)
    {
        var packs = ShopPack.In(ConfigTables.Client, shop.ShopId).ToDictionary(pack => pack.TypeId);
        List<(ShopPack Pack, int Bought)> offers = [];
        foreach (int id in shop.Commodities.Select(commodity => commodity.CommodityId).Distinct())
        {
            if (packs.TryGetValue(id, out ShopPack? pack)) offers.Add((pack, GetItemBuyCount(shop.Commodities, id)));
            else LogUtil.Error($"Shop {shop.ShopId} lists {id}, which its table lacks");
        }
        return offers;
    }

    /// <summary>Sorts a list that is shown as one.</summary>
    public static List<(ShopPack Pack, int Bought)> InOrder(List<(ShopPack Pack, int Bought)> offers) =>
        ArrayTools.SortEx(offers, offer => offer.Pack.PresentOrder, isAscend: true);

    public static string PriceText(int commodityId) => ChargeConfigTable.Ins.Find(commodityId)?.Money switch
    {
        null => "???",
        0 => "免费",
        var yuan => $"￥{yuan}",
    };
}
