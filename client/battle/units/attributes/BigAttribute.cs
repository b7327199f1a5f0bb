using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>An attribute that outgrows 64 bits.</summary>
public abstract class BigAttribute(int id) : AttributeBase(id)
{
    protected BigInteger bigValue;

    // Without a bonus there is nothing to add, and nothing to allocate.
    protected BigInteger WithBonus => bounsValue == 0 && bigBounsValue.IsZero ? bigValue : bigValue + bounsValue + bigBounsValue;

    public override BigInteger GetBigValue(bool withBonus) => withBonus ? WithBonus : bigValue;
    public override void SetBigValue(BigInteger value) => bigValue = value;
    public override string GetDisplayValue() => AttrUtil.Short(WithBonus);

    /// <summary>Forms the whole product before it divides once, so that small bonuses on small values are not lost.</summary>
    protected static BigInteger Product(BigInteger value, long[] factors) =>
        factors.Aggregate(value, (product, factor) => product * factor) / BigInteger.Pow(One, factors.Length);

    /// <summary>The features that multiply attack and health alike.</summary>
    protected static long[] GrowthFactors(PlayerEntity p, int percent) =>
    [
        One + p.GetSuppliesSystemOwnedAttr(percent),
        One + p.GetSuppliesSystemEquipdAttr(percent, Worn),
        One + p.GetCommonTalentSystemAttr(percent),
        One + p.GetPromotionTalentSystemAttr(percent),
        One + p.GetTraitSystemAttr(percent),
        One + p.GetTraitsynergySystemAttr(percent),
        One + p.GetResearchSystemAttr(percent),
        One + p.GetCollectionSystemAttr(percent),
        One + p.GetStarTreasuresSystemOwnedAttr(percent),
        One + p.GetStarTreasuresSystemEquipdAttr(percent, Worn),
    ];
}
