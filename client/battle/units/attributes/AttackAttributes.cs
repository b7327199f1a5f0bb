/*
 * Works out a unit's attack, swing speed, reach and damage factors from what the player's features
 * grant, with percentages counted per 10000. CalculateAttribute picks the formula by the unit's
 * kind, and the formula stores its result in bigValue or intValue, apart from the bonus by buffs.
 * The formulas for companions, summons and enemies read the hero's stored values, so he has to be
 * computed first, or they work with old numbers.
 */
using System.Globalization;

namespace Kestrune.GamePlay;

/// <summary>What a blow is worth. Nearly every feature multiplies the hero's.</summary>
public sealed class AttackAttr() : BigAttribute(AttrId.Attack)
{
    private const int Percent = AttrId.AtkPercent;

    protected override void CalculateHero(PlayerEntity p) =>
        bigValue = Product(p.GetPlayerBaseAttr(Id), Factors(p)) + p.GetCollectionSystemAttr(Id);

    /// <summary>
    /// Starts from the hero's attack without his buffs and cuts off after each division; flat
    /// grants come last and are not multiplied. Hero 1005, PartnerAtkFactor 5000 and supplies 1000
    /// give 502, then 552.
    /// </summary>
    protected override void CalculatePartner(PartnerEntity partner, PlayerEntity p)
    {
        PartnerType kind = partner.PartnerType;
        bigValue = (Hero?.GetBigAttrValue(Id, false) ?? 0) * partner.PartnerAtkFactor / One
            * (One + p.GetSuppliesSystemEquipdAttr(Percent, kind)) / One
            * (One + p.GetStarTreasuresSystemEquipdAttr(Percent, kind)) / One
            + p.GetSuppliesSystemEquipdAttr(Id, kind) + p.GetStarTreasuresSystemEquipdAttr(Id, kind);
    }

    /// <summary>
    /// Counts the hero's buffs, too: 500 attack against 2000 leaves 400. Without a hero nothing is
    /// taken off.
    /// </summary>
    protected override void CalculateEnemy() => bigValue = unit.EnemyAttack * (One - OfHero(AttrId.EnemyAtkPercent)) / One;

    /// <summary>
    /// Entries multiply each other, but bonuses within one entry add up: blessing 1000 and AdVip
    /// 1000 make 12000, not 12100. The Tupo value goes in without One, so a 0 there would wipe out
    /// the whole product.
    /// </summary>
    private static long[] Factors(PlayerEntity p) =>
    [
        One + p.GetHeroSystemOwnedAttr(Percent),
        HeroMgr.Ins.GetAllHeroTupoAtkPercent(),
        One + p.GetWeaponSystemTotalAttr(Percent),
        One + p.GetNecklaceSystemTotalAttr(Percent),
        One + p.GetSkillSystemOwnedAttr(Percent),
        One + p.GetPartnerSystemOwnedAttr(Percent),
        .. GrowthFactors(p, Percent),
        One + p.GetBlessingSystemAttr(Percent) + p.GetAdVipSystemAttr(Percent),
    ];
}

/// <summary>Swings a second.</summary>
public sealed class AttackSpeed() : IntAttribute(AttrId.AtkSpeed)
{
    /// <summary>
    /// The whole division comes first and cuts to two decimals: 12399 reads 1.23.
    /// </summary>
    public override string GetDisplayValue() => (WithBonus / 100 / 100m).ToString(CultureInfo.InvariantCulture);

    protected override void CalculateHero(PlayerEntity p)
    {
        // Both talents are summed before they raise the base, so 1000 and 1000 give 20 %, not 21
        // %.
        long talents = p.GetCommonTalentSystemAttr(AttrId.AtkSpPercent) + p.GetPromotionTalentSystemAttr(AttrId.AtkSpPercent);
        intValue = Raised(p.GetPlayerBaseAttr(Id), talents)
            + p.GetSuppliesSystemOwnedAttr(Id) + p.GetSuppliesSystemEquipdAttr(Id, Worn)
            + p.GetStarTreasuresSystemOwnedAttr(Id) + p.GetStarTreasuresSystemEquipdAttr(Id, Worn)
            + p.GetTraitSystemAttr(Id) + p.GetTraitsynergySystemAttr(Id) + p.GetCollectionSystemAttr(Id);
    }

    protected override void CalculatePartner(PartnerEntity partner, PlayerEntity p) =>
        intValue = CompanionMgr.Ins.GetCompanionAtkSpeed(partner.configId) * OfHero(AttrId.PartnerAtkSpPercent) / One
            + p.GetSuppliesSystemEquipdAttr(Id, partner.PartnerType) + p.GetStarTreasuresSystemEquipdAttr(Id, partner.PartnerType);
}

/// <summary>How far a unit reaches.</summary>
public sealed class AttackRange() : IntAttribute(AttrId.AtkRange)
{
    /// <summary>
    /// On the scale of the range, where One is a distance of 1. A companion at Offset.X -1.5 gets
    /// 2000 + 15000 on top of the hero's reach.
    /// </summary>
    private const int PartnerExtra = 2000;

    public override string GetDisplayValue() => (WithBonus / (decimal)One).ToString("F2", CultureInfo.InvariantCulture);

    protected override void CalculateHero(PlayerEntity p) =>
        intValue = Raised(p.GetPlayerBaseAttr(Id), p.GetCommonTalentSystemAttr(AttrId.AtkRangePercent));

    /// <summary>Whoever stands behind the hero reaches further, so that all reach the same enemies.</summary>
    protected override void CalculatePartner(PartnerEntity partner, PlayerEntity p) =>
        intValue = OfHero(Id) + (int)(PartnerExtra - One * partner.Offset.X);
}

/// <summary>What talents have made of the hero's reach.</summary>
public sealed class AtkRangePercent() : HeroFactor(AttrId.AtkRangePercent)
{
    protected override void CalculateHero(PlayerEntity p) => intValue = One + p.GetCommonTalentSystemAttr(Id);
}

/// <summary>Multiplies plain blows, but no skills.</summary>
public sealed class BaseAtkAddPercent() : HeroFactor(AttrId.BaseDmgPercent)
{
    public override string GetDisplayValue() => AsMultiplier(WithBonus);

    protected override void CalculateHero(PlayerEntity p) =>
        intValue = One + p.GetTraitsynergySystemAttr(Id) + p.GetCommonTalentSystemAttr(Id) + p.GetPromotionTalentSystemAttr(Id);
}

/// <summary>Multiplies what the whole party does to bosses.</summary>
public sealed class BossDmgPercent() : PercentAttribute(AttrId.BossDmgPercent)
{
    protected override void CalculateHero(PlayerEntity p) =>
        intValue = One + p.GetNecklaceSystemTotalAttr(Id) + p.GetCollectionSystemAttr(Id);

    /// <summary>
    /// A copy with the hero's buffs in it; it follows him only when computed again.
    /// </summary>
    protected override void CalculatePartner(PartnerEntity partner, PlayerEntity p) => intValue = OfHero(Id);
    protected override void CalculateSummons() => intValue = OfHero(Id);
}
