/*
 * Goes through the packs of each shop and gives a line for every rule that a pack breaks, so one
 * pack can appear several times.
 */
namespace Kestrune.Studio;

/// <summary>Every pack of the shop has a price that can be paid, a cell, and a place of its own in its list.</summary>
internal sealed class PacksCanBeSold : Check
{
    public override IEnumerable<string> Faults(Content content) =>
        from shop in Shops.OfPacks
        let packs = ShopPack.In(ConfigTables.Client, shop).ToList()
        from pack in packs
        from fault in FaultsOf(pack, shop, packs)
        select $"tables/shop  pack {pack.TypeId} {fault}";

    private static IEnumerable<string> FaultsOf(ShopPack pack, int shop, List<ShopPack> all)
    {
        if (pack.ShopId != shop) yield return $"stands in the table of shop {shop}";
        // Money 6 without a ChargeID fails, as does Money 0 with one; Money 0 without one passes.
        if (ChargeConfigTable.Ins.Find(pack.TypeId) is not { } price) yield return "has no ChargeConfig";
        else if (price.Money > 0 == string.IsNullOrEmpty(price.ChargeID)) yield return "needs both Money and a ChargeID, or neither";
        if (!pack.IsDiamondPack && !ShopUtil.CellKeys.Contains(pack.PrefabResc)) yield return "names none of the four cells";
        // The count includes the pack itself, and both packs of a clashing pair are reported.
        if (all.Count(other => Place(other) == Place(pack)) > 1) yield return "shares its PresentOrder";
    }

    /// <summary>
    /// Equal PresentOrders clash only within the same ResetType and the same kind of pack.
    /// </summary>
    private static (int, bool, int) Place(ShopPack pack) => (pack.ResetType, pack.IsDiamondPack, pack.PresentOrder);
}
