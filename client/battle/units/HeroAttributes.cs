using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>
/// How the hero's attributes come about from what all features grant him. The order of multiplying and dividing is part
/// of the balance: every division cuts off.
/// </summary>
public static class HeroAttributes
{
    private const int One = 10000;
    private const PartnerType Worn = PartnerType.None;  // what worn items grant the hero himself

    public static BigInteger? Big(int id, PlayerEntity p) => id switch
    {
        AttrId.Attack => Attack(p),
        // The collection's flat bonus on health counts for regeneration, too.
        AttrId.Hp => Product(p.GetPlayerBaseAttr(id), HpFactors(p)) + p.GetCollectionSystemAttr(AttrId.Hp),
        AttrId.RestoreHp => HpFactors(p).Aggregate((BigInteger)p.GetPlayerBaseAttr(id), (value, factor) => value * factor / One) + p.GetCollectionSystemAttr(AttrId.Hp),
        AttrId.CritDmgPercent => (BigInteger)p.GetPlayerBaseAttr(id) * (One + p.GetHeroSystemOwnedAttr(id)) / One
            + (p.GetStarTreasuresSystemOwnedAttr(id) + p.GetStarTreasuresSystemEquipdAttr(id, Worn) + p.GetTraitSystemAttr(id)
                + p.GetTraitsynergySystemAttr(id) + p.GetNecklaceSystemTotalAttr(id) + p.GetCollectionSystemAttr(id)),
        _ => null,
    };

    private static BigInteger Attack(PlayerEntity p)
    {
        const int id = AttrId.AtkPercent;
        return Product(p.GetPlayerBaseAttr(AttrId.Attack),
        [
            One + p.GetHeroSystemOwnedAttr(id),
            HeroMgr.Ins.GetAllHeroTupoAtkPercent(),
            One + p.GetWeaponSystemTotalAttr(id),
            One + p.GetNecklaceSystemTotalAttr(id),
            One + p.GetSkillSystemOwnedAttr(id),
            One + p.GetPartnerSystemOwnedAttr(id),
            One + p.GetSuppliesSystemOwnedAttr(id),
            One + p.GetSuppliesSystemEquipdAttr(id, Worn),
            One + p.GetCommonTalentSystemAttr(id),
            One + p.GetPromotionTalentSystemAttr(id),
            One + p.GetTraitSystemAttr(id),
            One + p.GetTraitsynergySystemAttr(id),
            One + p.GetResearchSystemAttr(id),
            One + p.GetCollectionSystemAttr(id),
            One + p.GetStarTreasuresSystemOwnedAttr(id),
            One + p.GetStarTreasuresSystemEquipdAttr(id, Worn),
            One + p.GetBlessingSystemAttr(id) + p.GetAdVipSystemAttr(id),
        ]) + p.GetCollectionSystemAttr(AttrId.Attack);
    }

    private static long[] HpFactors(PlayerEntity p)
    {
        const int id = AttrId.HpPercent;
        return
        [
            One + p.GetHeroSystemOwnedAttr(id),
            One + p.GetArmorSystemTotalAttr(id),
            One + p.GetNecklaceSystemTotalAttr(id),
            One + p.GetSuppliesSystemOwnedAttr(id),
            One + p.GetSuppliesSystemEquipdAttr(id, Worn),
            One + p.GetCommonTalentSystemAttr(id),
            One + p.GetPromotionTalentSystemAttr(id),
            One + p.GetTraitSystemAttr(id),
            One + p.GetTraitsynergySystemAttr(id),
            One + p.GetResearchSystemAttr(id),
            One + p.GetCollectionSystemAttr(id),
            One + p.GetStarTreasuresSystemOwnedAttr(id),
            One + p.GetStarTreasuresSystemEquipdAttr(id, Worn),
            One + p.GetAdVipSystemAttr(id),
        ];
    }

    /// <summary>Forms the whole product before it divides once, so that small bonuses on small values are not lost.</summary>
    private static BigInteger Product(long value, long[] factors) =>
        factors.Aggregate((BigInteger)value, (product, factor) => product * factor) / BigInteger.Pow(One, factors.Length);

    public static long? Int(int id, PlayerEntity p) => id switch
    {
        AttrId.AtkSpeed => p.GetSuppliesSystemOwnedAttr(id) + p.GetSuppliesSystemEquipdAttr(id, Worn) + p.GetStarTreasuresSystemOwnedAttr(id)
            + p.GetPlayerBaseAttr(id) * (One + p.GetCommonTalentSystemAttr(AttrId.AtkSpPercent) + p.GetPromotionTalentSystemAttr(AttrId.AtkSpPercent)) / One
            + p.GetStarTreasuresSystemEquipdAttr(id, Worn) + p.GetTraitSystemAttr(id) + p.GetTraitsynergySystemAttr(id) + p.GetCollectionSystemAttr(id),
        AttrId.AtkRange => p.GetPlayerBaseAttr(id) * (One + p.GetCommonTalentSystemAttr(AttrId.AtkRangePercent)) / One,
        AttrId.CritRate => p.GetPlayerBaseAttr(id) + p.GetTraitSystemAttr(id),
        AttrId.DoubleHitRate or AttrId.TripleHitRate => p.GetPlayerBaseAttr(id) * (One + p.GetTraitSystemAttr(AttrId.BaseAtkPercent)) / One,
        AttrId.AtkRangePercent => One + p.GetCommonTalentSystemAttr(id),
        AttrId.MoveSpeed => p.GetNecklaceSystemTotalAttr(AttrId.MoveSpPercent) + 2 * (p.GetPlayerBaseAttr(id)
            * (One + p.GetHeroSystemOwnedAttr(AttrId.MoveSpPercent)) / One * (One + p.GetCommonTalentSystemAttr(AttrId.MoveSpPercent)) / One),
        AttrId.MoveSpPercent => p.GetNecklaceSystemTotalAttr(id)
            + 2 * ((One + p.GetHeroSystemOwnedAttr(id)) * (One + p.GetCommonTalentSystemAttr(id)) / One),
        AttrId.DodgeRate => p.GetTraitsynergySystemAttr(id) + p.GetNecklaceSystemTotalAttr(id) + p.GetCommonTalentSystemAttr(id),
        AttrId.PartnerDmgPercent => One + p.GetSuppliesSystemOwnedAttr(id) + p.GetSuppliesSystemEquipdAttr(id, Worn) + p.GetTraitSystemAttr(id)
            + p.GetNecklaceSystemTotalAttr(id) + Math.Max(0, p.GetStarTreasuresSystemEquipdAttr(id, Worn)) * (One + p.GetTraitSystemAttr(id)) / One,
        AttrId.PartnerAtkSpPercent => (One + p.GetCommonTalentSystemAttr(id)) * (One + p.GetCollectionSystemAttr(id)) / One
            * (One + p.GetSuppliesSystemEquipdAttr(id, Worn)) / One,
        AttrId.SkillDmgPercent => One + p.GetHeroSystemOwnedAttr(id) + p.GetPromotionTalentSystemAttr(id) + p.GetNecklaceSystemTotalAttr(id)
            + p.GetTraitSystemAttr(id) + p.GetStarTreasuresSystemEquipdAttr(id, Worn),
        AttrId.BossDmgPercent => One + p.GetNecklaceSystemTotalAttr(id) + p.GetCollectionSystemAttr(id),
        AttrId.SkillCdPercent => (One - p.GetFlyBoxSystemAttr(id)) * (One - p.GetBlessingSystemAttr(id)) / One * (One - p.GetNecklaceSystemTotalAttr(id)) / One,
        AttrId.BattleTime => p.GetCommonTalentSystemAttr(id) + p.GetStarTreasuresSystemEquipdAttr(id, Worn),
        AttrId.EnemyAtkPercent => p.GetStarTreasuresSystemEquipdAttr(id, Worn),
        AttrId.EnemyMoveSpPercent => p.GetSuppliesSystemEquipdAttr(id, Worn),
        AttrId.BaseAtkPercent => p.GetTraitSystemAttr(id),
        AttrId.BaseDmgPercent => One + p.GetTraitsynergySystemAttr(id) + p.GetCommonTalentSystemAttr(id) + p.GetPromotionTalentSystemAttr(id),
        AttrId.HoeMaxAdd => InitConfigTable.Ins.GetPickaxeCapacity() + Reward(id, p),
        _ => Reward(id, p),
    };

    private static long? Reward(int id, PlayerEntity p) => RewardBonus.Of(id, source => source switch
    {
        AttrSource.Heroes => p.GetHeroSystemOwnedAttr(id),
        AttrSource.Necklace => p.GetNecklaceSystemTotalAttr(id),
        AttrSource.CommonTalents => p.GetCommonTalentSystemAttr(id),
        AttrSource.PromotionTalents => p.GetPromotionTalentSystemAttr(id),
        AttrSource.Traits => p.GetTraitSystemAttr(id),
        AttrSource.Blessings => p.GetBlessingSystemAttr(id),
        AttrSource.Research => p.GetResearchSystemAttr(id),
        _ => 0,
    });
}
