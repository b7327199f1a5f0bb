using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>The most health that a unit can have.</summary>
public sealed class HealthAttr() : BigAttribute(AttrId.Hp)
{
    private const int Percent = AttrId.HpPercent;

    protected override void CalculateHero(PlayerEntity p) =>
        bigValue = Product(p.GetPlayerBaseAttr(Id), Factors(p)) + p.GetCollectionSystemAttr(Id);

    internal static long[] Factors(PlayerEntity p) =>
    [
        One + p.GetHeroSystemOwnedAttr(Percent),
        One + p.GetArmorSystemTotalAttr(Percent),
        One + p.GetNecklaceSystemTotalAttr(Percent),
        .. GrowthFactors(p, Percent),
        One + p.GetAdVipSystemAttr(Percent),
    ];
}

/// <summary>The health that the hero gets back in ten seconds. It grows with all that raises his health.</summary>
public sealed class HealthRegion() : BigAttribute(AttrId.RestoreHp)
{
    public const int Seconds = 10;

    public override string GetDisplayValue() => AttrUtil.ConverBigAttrToDisplay(WithBonus, Seconds, 10);

    protected override void CalculateHero(PlayerEntity p) =>
        bigValue = HealthAttr.Factors(p).Aggregate((BigInteger)p.GetPlayerBaseAttr(Id), (value, factor) => value * factor / One)
            + p.GetCollectionSystemAttr(AttrId.Hp);
}

/// <summary>World units a second.</summary>
public sealed class MoveSpeed() : IntAttribute(AttrId.MoveSpeed)
{
    protected override void CalculateHero(PlayerEntity p) => intValue = MoveSpeedPercent.Of(p.GetPlayerBaseAttr(Id), p);
    protected override void CalculatePartner(PartnerEntity partner, PlayerEntity p) => intValue = OfHero(Id);
    protected override void CalculateEnemy() => intValue = Raised(unit.EnemyMoveSpeed, -OfHero(AttrId.EnemyMoveSpPercent));
}

/// <summary>What the features have made of the hero's pace.</summary>
public sealed class MoveSpeedPercent() : HeroFactor(AttrId.MoveSpPercent)
{
    /// <summary>In the fight he walks twice as fast as the tables say.</summary>
    internal static long Of(long plain, PlayerEntity p)
    {
        const int id = AttrId.MoveSpPercent;
        return 2 * Raised(plain, p.GetHeroSystemOwnedAttr(id), p.GetCommonTalentSystemAttr(id)) + p.GetNecklaceSystemTotalAttr(id);
    }

    protected override void CalculateHero(PlayerEntity p) => intValue = Of(One, p);
}
