/*
 * Works out one attribute of the hero at a time from what his features grant, and keeps no state,
 * so a call reads the player afresh. Big answers for attack, health, regeneration and critical
 * damage in unbounded integers and returns null for other ids; Int works in long and passes ids it
 * does not list to Reward. Percentages are whole numbers per 10000. Separate factors multiply each
 * other, while grants inside one factor merely add up, so moving a term from one to the other
 * changes the balance.
 */
using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>
/// How the hero's attributes come about from what all features grant him. The order of multiplying and dividing is part
/// of the balance: every division cuts off.
/// </summary>
public static class HeroAttributes
{
    /// <summary>
    /// Stands for the whole: a grant of 500 becomes the factor 10500, and no grant leaves the
    /// neutral 10000.
    /// </summary>
    private const int One = 10000;
    private const PartnerType Worn = PartnerType.None;  // what worn items grant the hero himself

    /// <summary>
    /// Null means that the id is not handled here, which differs from a value of zero.
    /// </summary>
    public static BigInteger? Big(int id, PlayerEntity p) => id switch
    {
        AttrId.Attack => Attack(p),
        // The collection's flat bonus on health counts for regeneration, too.
        AttrId.Hp => Product(p.GetPlayerBaseAttr(id), HpFactors(p)) + p.GetCollectionSystemAttr(AttrId.Hp),
        AttrId.RestoreHp => StepByStep(p.GetPlayerBaseAttr(id), HpFactors(p)) + p.GetCollectionSystemAttr(AttrId.Hp),
        AttrId.CritDmgPercent => CritDamage(id, p),
        _ => null,
    };

    private static BigInteger Attack(PlayerEntity p)
    {
        // The factors read grants under AtkPercent; the base and the flat bonus added after the
        // division are read under Attack, so no percentage raises that bonus.
        const int id = AttrId.AtkPercent;
        // GetAllHeroTupoAtkPercent goes in without One, so it has to bring its own 10000; a plain
        // 0 would wipe out the product. Blessings and AdVip share the last factor: 1000 from each
        // give 12000, where two factors would come to 12100.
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

    /// <summary>
    /// Hp and RestoreHp share these and differ in when they divide. Order is free for Product but
    /// counts for StepByStep: 3 raised by 5000 and then 2500 goes to 4 and 5, the other way round
    /// to 3 and 4.
    /// </summary>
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

    /// <summary>
    /// Divides after each factor and drops the fraction each time: 15 with two factors of 10500
    /// stays 15 at both steps, while Product would reach 16.
    /// </summary>
    private static BigInteger StepByStep(long value, long[] factors) =>
        factors.Aggregate((BigInteger)value, (product, factor) => product * factor / One);

    /// <summary>
    /// Only the grant from heroes multiplies the base; the others are added as they are. A base of
    /// 15000 with 2000 from heroes and 500 from traits gives 18000 + 500 = 18500.
    /// </summary>
    private static BigInteger CritDamage(int id, PlayerEntity p) =>
        (BigInteger)p.GetPlayerBaseAttr(id) * (One + p.GetHeroSystemOwnedAttr(id)) / One
        + p.GetStarTreasuresSystemOwnedAttr(id) + p.GetStarTreasuresSystemEquipdAttr(id, Worn)
        + p.GetTraitSystemAttr(id) + p.GetTraitsynergySystemAttr(id) + p.GetNecklaceSystemTotalAttr(id) + p.GetCollectionSystemAttr(id);

    /// <summary>
    /// Results that start from One are multipliers with 10000 as neutral; plain sums such as
    /// DodgeRate are 0 without grants. Negated bonuses shorten SkillCdPercent one after the other:
    /// 1000 and 2000 leave 9000 and then 7200. A null from Reward passes through to the caller,
    /// also when the pickaxe capacity is added to it.
    /// </summary>
    public static long? Int(int id, PlayerEntity p) => id switch
    {
        AttrId.AtkSpeed => AtkSpeed(id, p),
        AttrId.AtkRange => Raised(p.GetPlayerBaseAttr(id), p.GetCommonTalentSystemAttr(AttrId.AtkRangePercent)),
        AttrId.AtkRangePercent => One + p.GetCommonTalentSystemAttr(id),
        AttrId.CritRate => p.GetPlayerBaseAttr(id) + p.GetTraitSystemAttr(id),
        AttrId.DoubleHitRate or AttrId.TripleHitRate => Raised(p.GetPlayerBaseAttr(id), p.GetTraitSystemAttr(AttrId.BaseAtkPercent)),
        AttrId.MoveSpeed => MoveSpeed(p.GetPlayerBaseAttr(id), p),
        AttrId.MoveSpPercent => MoveSpeed(One, p),
        AttrId.DodgeRate => p.GetTraitsynergySystemAttr(id) + p.GetNecklaceSystemTotalAttr(id) + p.GetCommonTalentSystemAttr(id),
        AttrId.PartnerDmgPercent => PartnerDamage(id, p),
        AttrId.PartnerAtkSpPercent =>
            Raised(One, p.GetCommonTalentSystemAttr(id), p.GetCollectionSystemAttr(id), p.GetSuppliesSystemEquipdAttr(id, Worn)),
        AttrId.SkillDmgPercent => One + p.GetHeroSystemOwnedAttr(id) + p.GetPromotionTalentSystemAttr(id)
            + p.GetNecklaceSystemTotalAttr(id) + p.GetTraitSystemAttr(id) + p.GetStarTreasuresSystemEquipdAttr(id, Worn),
        AttrId.BossDmgPercent => One + p.GetNecklaceSystemTotalAttr(id) + p.GetCollectionSystemAttr(id),
        AttrId.SkillCdPercent => Raised(One, -p.GetFlyBoxSystemAttr(id), -p.GetBlessingSystemAttr(id), -p.GetNecklaceSystemTotalAttr(id)),
        AttrId.BattleTime => p.GetCommonTalentSystemAttr(id) + p.GetStarTreasuresSystemEquipdAttr(id, Worn),
        AttrId.EnemyAtkPercent => p.GetStarTreasuresSystemEquipdAttr(id, Worn),
        AttrId.EnemyMoveSpPercent => p.GetSuppliesSystemEquipdAttr(id, Worn),
        AttrId.BaseAtkPercent => p.GetTraitSystemAttr(id),
        AttrId.BaseDmgPercent =>
            One + p.GetTraitsynergySystemAttr(id) + p.GetCommonTalentSystemAttr(id) + p.GetPromotionTalentSystemAttr(id),
        AttrId.HoeMaxAdd => InitConfigTable.Ins.GetPickaxeCapacity() + Reward(id, p),
        _ => Reward(id, p),
    };

    private static long AtkSpeed(int id, PlayerEntity p)
    {
        // Both talents are summed into one bonus before multiplying: a base of 200 with 1000 and
        // 500 becomes 230, where one after the other would give 231.
        long talents = p.GetCommonTalentSystemAttr(AttrId.AtkSpPercent) + p.GetPromotionTalentSystemAttr(AttrId.AtkSpPercent);
        // These grants are flat speed, added after the percentage so that talents do not raise
        // them.
        return Raised(p.GetPlayerBaseAttr(id), talents)
            + p.GetSuppliesSystemOwnedAttr(id) + p.GetSuppliesSystemEquipdAttr(id, Worn)
            + p.GetStarTreasuresSystemOwnedAttr(id) + p.GetStarTreasuresSystemEquipdAttr(id, Worn)
            + p.GetTraitSystemAttr(id) + p.GetTraitsynergySystemAttr(id) + p.GetCollectionSystemAttr(id);
    }

    /// <summary>In the fight he walks twice as fast as the tables say.</summary>
    private static long MoveSpeed(long plain, PlayerEntity p)
    {
        const int id = AttrId.MoveSpPercent;
        // Doubling covers the raised speed but not the necklace: a plain 300 with 1000 from heroes
        // and 50 from the necklace gives 2 * 330 + 50 = 710. For MoveSpPercent the plain value is
        // One, so the result without bonuses is 20000.
        return 2 * Raised(plain, p.GetHeroSystemOwnedAttr(id), p.GetCommonTalentSystemAttr(id)) + p.GetNecklaceSystemTotalAttr(id);
    }

    /// <summary>
    /// Traits count twice, as a summand and as a raise on the equipped star treasures: 1000 from
    /// traits and 2000 from treasures give 10000 + 1000 + 2200 = 13200. A negative treasure grant
    /// counts as 0.
    /// </summary>
    private static long PartnerDamage(int id, PlayerEntity p) =>
        One + p.GetSuppliesSystemOwnedAttr(id) + p.GetSuppliesSystemEquipdAttr(id, Worn)
        + p.GetTraitSystemAttr(id) + p.GetNecklaceSystemTotalAttr(id)
        + Raised(Math.Max(0, p.GetStarTreasuresSystemEquipdAttr(id, Worn)), p.GetTraitSystemAttr(id));

    /// <summary>The value with one bonus after the other, each per 10000.</summary>
    private static long Raised(long value, params ReadOnlySpan<long> bonuses)
    {
        // Each round cuts off its fraction before the next: 99 with two bonuses of 1000 goes to
        // 108 and then 118, not 119.
        foreach (long bonus in bonuses) value = value * (One + bonus) / One;
        return value;
    }

    /// <summary>
    /// The callback looks up the same id in whichever source RewardBonus asks for; a source without
    /// a branch here contributes 0.
    /// </summary>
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
