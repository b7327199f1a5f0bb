/*
 * Answers the list, buy and refresh messages for the shops in rules.Shops, while each Shop decides
 * what it offers and how it sells. Buy and Refresh go through Enter, which finds the shop and
 * requires its module. PackRules uses Receipt, too, for packs bought with money.
 */
using Kestrune.Protocol;

namespace Kestrune.Server;

/// <summary>The messages of all shops.</summary>
internal sealed class ShopRules : Feature
{
    private readonly Dictionary<int, Shop> _shops;

    public ShopRules(Rulebook rules) : base(rules)
    {
        _shops = rules.Shops;

        // A repeated id is answered once, and an unknown one becomes null, which OfType drops.
        On<C2SShopsInfo>(Game.ShopList, (player, request) =>
            List(player, request.ShopIds.Distinct().Select(_shops.GetValueOrDefault).OfType<Shop>()));
        On<C2SShopBuy>(Game.ShopBuy, Buy);
        OnAct<C2SShopRefresh>(Game.ShopRefresh, Refresh);

        // Features take their turns by name: those that own a shop have begun their day by now.
        OnNewDay(player => player.Push(Game.ShopList, List(player, _shops.Values.Where(shop => player.IsOpen(shop.Module)))));
    }

    /// <summary>The message of a purchase. The client's stored counts change with a list only, so one follows.</summary>
    public static S2CShopBuy Receipt(Player player, Shop shop, int commodityId, List<ShowItem> rewards)
    {
        // Callers deliver the goods while computing the rewards argument, so this list already
        // counts the purchase: a pack bought once before now shows 2.
        ShopDto offer = shop.List(player);
        player.PushAfterReply(Game.ShopList, new S2CShopsInfo { ShopDtos = { offer } });
        return new S2CShopBuy
        {
            ShopId = shop.Id,
            Rewards = { rewards },
            Commodities = { offer.Commodities.Where(commodity => commodity.CommodityId == commodityId) },
        };
    }

    private static S2CShopsInfo List(Player player, IEnumerable<Shop> shops) =>
        new() { ShopDtos = { shops.Select(shop => shop.List(player)) } };

    private S2CShopBuy Buy(Player player, C2SShopBuy request)
    {
        Shop shop = Enter(player, request.ShopId);
        Refusal.Unless(request.Number == 1);
        // Sell relies on this check: PackShop finds its pack with First, which would throw for an
        // id that is not listed.
        Refusal.Unless(shop.List(player).Commodities.Any(commodity => commodity.CommodityId == request.ConfigId), Tip.NotOnSale);
        return Receipt(player, shop, request.ConfigId, shop.Sell(player, request.ConfigId));
    }

    private void Refresh(Player player, C2SShopRefresh request)
    {
        Shop shop = Enter(player, request.ShopId);
        shop.Refresh(player);
        player.Push(Game.ShopList, List(player, [shop]));
    }

    private Shop Enter(Player player, int shopId)
    {
        Refusal.Unless(_shops.TryGetValue(shopId, out var shop), Tip.NotOnSale);
        player.Require(shop.Module);
        return shop;
    }
}
