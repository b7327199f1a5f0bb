/*
 * Copies the rows of three separately typed shop tables into one record, so that the rules of sale
 * need writing only once. In picks the table by shop id; the other members judge a pack by its own
 * fields, and the caller brings the number of purchases.
 */
namespace Kestrune.Data;

/// <summary>A row of the gift, limited or special shop, whose three tables mean the same by their fields.</summary>
public sealed record ShopPack(
    int TypeId, int ShopId, string Name, string Item, int LimitTime, int ResetType,
    string BgType, string? SpineResc, string ValueTag, string PrefabResc, int PresentOrder, string? FirstBuyBonus = null)
{
    public const int Unlimited = -1;
    public const int Daily = 1, Weekly = 2;

    public bool IsDiamondPack => ResetType == Weekly && PrefabResc == "0";
    public bool HasValueTag => ValueTag is not ("" or "0");

    /// <summary>
    /// With a LimitTime of 3, a count of 2 still passes and 3 does not; at 0 not even the first
    /// purchase does.
    /// </summary>
    public bool IsOnSale(int purchased) => LimitTime == Unlimited || purchased < LimitTime;

    /// <summary>
    /// Any other id, the league shops included, yields an empty sequence. Only limited rows fill
    /// FirstBuyBonus; elsewhere it stays null.
    /// </summary>
    public static IEnumerable<ShopPack> In(ConfigTables tables, int shopId) => shopId switch
    {
        Shops.Gift => tables.Get<GiftShopConfigTable>().Rows.Select(row => new ShopPack(
            row.TypeId, row.ShopId, row.Name, row.Item, row.LimitTime, row.ResetType,
            row.BgType, row.SpineResc, row.ValueTag, row.PrefabResc, row.PresentOrder)),
        Shops.Limited => tables.Get<LimitedShopConfigTable>().GetAllConfig().Select(row => new ShopPack(
            row.TypeId, row.ShopId, row.Name, row.Item, row.LimitTime, row.ResetType,
            row.BgType, row.SpineResc, row.ValueTag, row.PrefabResc, row.PresentOrder, row.FirstBuyBonus)),
        Shops.Special => tables.Get<SpecialShopConfigTable>().Rows.Select(row => new ShopPack(
            row.TypeId, row.ShopId, row.Name, row.Item, row.LimitTime, row.ResetType,
            row.BgType, row.SpineResc, row.ValueTag, row.PrefabResc, row.PresentOrder)),
        _ => [],
    };
}
