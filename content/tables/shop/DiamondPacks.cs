/*
 * Turns one list of packs into two sets of rows, the goods on show and their prices in money. Both
 * count ids from the same first id by position in the list, which is all that ties a pack to its
 * price.
 */
using Kestrune.Data;
using Kestrune.Pack;

namespace Kestrune.Tables;

/// <summary>Diamonds for money: twice as many the first time each week, and some on top of the larger packs.</summary>
internal static class DiamondPacks
{
    private const int FirstId = 260201, DiamondsPerYuan = 250;

    /// <summary>
    /// The order fixes ids, PresentOrder and colour, so a pack inserted in the middle renumbers
    /// those after it.
    /// </summary>
    private static readonly (string Name, int Yuan, int Extra)[] _packs =
    [
        ("一把钻石", 6, 0), ("一捧钻石", 18, 0), ("一袋钻石", 30, 300), ("一桶钻石", 60, 900), ("一箱钻石", 120, 2400), ("钻石聚宝盆", 240, 6000),
    ];

    [Ladder]
    public static IEnumerable<LimitedShopConfig> Goods() => _packs.Select((pack, i) => new LimitedShopConfig
    {
        TypeId = FirstId + i,
        ShopId = Shops.Limited,
        Name = pack.Name,
        Item = $"{ItemId.Diamond}_{pack.Yuan * DiamondsPerYuan}",
        FirstBuyBonus = $"{ItemId.Diamond}_{pack.Yuan * DiamondsPerYuan}",
        LimitTime = ShopPack.Unlimited,
        ResetType = ShopPack.Weekly,
        BgType = $"UIAssets/Atlas/Shop[shop_card]?main={(i < _packs.Length / 2 ? "#3f9be6" : "#9558d8")}",
        ValueTag = pack.Extra > 0 ? $"{pack.Extra}" : "",
        PrefabResc = "0",
        PresentOrder = i + 1,
    });

    /// <summary>
    /// ChargeID is made from the price alone, so two packs at one price would share it.
    /// </summary>
    [Ladder]
    public static IEnumerable<ChargeConfig> Prices() => _packs.Select((pack, i) =>
        new ChargeConfig { TypeId = FirstId + i, Money = pack.Yuan, ChargeID = $"diamonds_{pack.Yuan}", ProductName = pack.Name });
}
