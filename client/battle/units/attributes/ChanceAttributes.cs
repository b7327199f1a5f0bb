using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>The chance of a critical hit; the whole party has the hero's.</summary>
public sealed class CritRateAttr() : IntAttribute(AttrId.CritRate)
{
    public override string GetDisplayValue() => AsChance(WithBonus);

    protected override void CalculateHero(PlayerEntity p) => intValue = p.GetPlayerBaseAttr(Id) + p.GetTraitSystemAttr(Id);
    protected override void CalculatePartner(PartnerEntity partner, PlayerEntity p) => intValue = OfHero(Id);
    protected override void CalculateSummons() => intValue = OfHero(Id);
}

/// <summary>Multiplies a critical hit; the whole party has the hero's.</summary>
public sealed class CritDamageAttr() : BigAttribute(AttrId.CritDmgPercent)
{
    public override string GetDisplayValue() => AsMultiplier(WithBonus);

    protected override void CalculateHero(PlayerEntity p) =>
        bigValue = (BigInteger)p.GetPlayerBaseAttr(Id) * (One + p.GetHeroSystemOwnedAttr(Id)) / One
            + p.GetStarTreasuresSystemOwnedAttr(Id) + p.GetStarTreasuresSystemEquipdAttr(Id, Worn)
            + p.GetTraitSystemAttr(Id) + p.GetTraitsynergySystemAttr(Id)
            + p.GetNecklaceSystemTotalAttr(Id) + p.GetCollectionSystemAttr(Id);

    protected override void CalculatePartner(PartnerEntity partner, PlayerEntity p) => CalculateSummons();
    protected override void CalculateSummons() => bigValue = Hero?.GetBigAttrValue(Id, true) ?? 0;
}

/// <summary>The chance of one more hit in a swing of the hero.</summary>
public abstract class ExtraHitRate(int id) : IntAttribute(id)
{
    public override string GetDisplayValue() => AsChance(Math.Min(WithBonus, One));

    protected override void CalculateHero(PlayerEntity p) =>
        intValue = Raised(p.GetPlayerBaseAttr(Id), p.GetTraitSystemAttr(AttrId.BaseAtkPercent));
}

public sealed class DoubleHitRate() : ExtraHitRate(AttrId.DoubleHitRate);

public sealed class TripleHitRate() : ExtraHitRate(AttrId.TripleHitRate);

/// <summary>What traits add to both chances of an extra hit.</summary>
public sealed class BaseAtkPercent() : IntAttribute(AttrId.BaseAtkPercent)
{
    public override string GetDisplayValue() => AsMultiplier(WithBonus);

    protected override void CalculateHero(PlayerEntity p) => intValue = p.GetTraitSystemAttr(Id);
}

/// <summary>The chance that a blow only scratches the hero.</summary>
public sealed class DodgeRate() : PercentAttribute(AttrId.DodgeRate)
{
    protected override void CalculateHero(PlayerEntity p) =>
        intValue = p.GetTraitsynergySystemAttr(Id) + p.GetNecklaceSystemTotalAttr(Id) + p.GetCommonTalentSystemAttr(Id);
}
