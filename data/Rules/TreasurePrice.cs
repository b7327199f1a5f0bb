using System.Numerics;

namespace Kestrune.Data;

/// <summary>What a treasure costs in the three star coins.</summary>
public readonly record struct TreasurePrice(BigInteger Bronze, BigInteger Silver, BigInteger Gold)
{
    public (int ItemId, BigInteger Count)[] Coins =>
        [(ItemId.BronzeStarCoin, Bronze), (ItemId.SilverStarCoin, Silver), (ItemId.GoldStarCoin, Gold)];

    /// <summary>For the step from this level to the next, which from 0 is the purchase. None where there is no such step.</summary>
    public static TreasurePrice? OfNextLevel(ConfigTables tables, int treasureId, int level)
    {
        var levels = tables.Get<StarTreasuresLevelConfigTable>();
        if (tables.Get<StarTreasuresDetailConfigTable>().Find(treasureId) is not { } treasure) return null;
        if (levels.GetLevelConfig(treasureId, level + 1) == null) return null;
        return levels.GetLevelConfig(treasureId, level) is { } row
            ? Parse(row.BronzeLevelCost, row.SilverLevelCost, row.GoldLevelCost)
            : Parse(treasure.BronzeBuyCost, treasure.SilverBuyCost, treasure.GoldBuyCost);
    }

    private static TreasurePrice Parse(string bronze, string silver, string gold) =>
        new(BigInteger.Parse(bronze), BigInteger.Parse(silver), BigInteger.Parse(gold));
}
