/*
 * Splits the hero's attack and health into one multiplier per system. All lists the factors with a
 * function that reads each from a player, OfBoth supplies those that exist for both attributes,
 * and Now evaluates the list for the current player. Now's results carry no names, so they are
 * matched to All by position alone.
 */
using Kestrune.Client;
using Kestrune.Data;
using Kestrune.GamePlay;

namespace Kestrune.Bot;

/// <summary>By how much a system multiplies the hero's <see cref="AttackAttr"/> or <see cref="HealthAttr"/>.</summary>
public sealed record Factor(string Attribute, string System, Func<PlayerEntity, double> Of)
{
    /// <summary>
    /// Bonuses count in ten-thousandths, so 10000 is a whole.
    /// </summary>
    private const double One = 10000;
    private const int Attack = AttrId.AtkPercent, Health = AttrId.HpPercent;

    /// <summary>
    /// Hero breakthroughs are divided by One without adding 1, so there 10000 means no change.
    /// Blessing and AdVip are summed before they become a factor: 1000 and 2000 give 1.3.
    /// </summary>
    public static readonly Factor[] All =
    [
        new("attack", "weapons", p => Times(p.GetWeaponSystemTotalAttr(Attack))),
        new("attack", "companions", p => Times(p.GetPartnerSystemOwnedAttr(Attack))),
        new("attack", "skills", p => Times(p.GetSkillSystemOwnedAttr(Attack))),
        new("attack", "heroes", p => Times(p.GetHeroSystemOwnedAttr(Attack)) * HeroMgr.Ins.GetAllHeroTupoAtkPercent() / One),
        .. OfBoth("attack", Attack),
        new("attack", "blessing", p => Times(p.GetBlessingSystemAttr(Attack) + p.GetAdVipSystemAttr(Attack))),
        new("health", "armour", p => Times(p.GetArmorSystemTotalAttr(Health))),
        new("health", "heroes", p => Times(p.GetHeroSystemOwnedAttr(Health))),
        .. OfBoth("health", Health),
    ];

    /// <summary>In the order of <see cref="All"/>.</summary>
    public static double[] Now() => [.. All.Select(factor => factor.Of(GameRules.player!))];

    /// <summary>
    /// Two parts of a system multiply here instead of adding up: 1000 and 2000 give 1.1 * 1.2 =
    /// 1.32.
    /// </summary>
    private static Factor[] OfBoth(string name, int id) =>
    [
        new(name, "talents", p => Times(p.GetCommonTalentSystemAttr(id)) * Times(p.GetPromotionTalentSystemAttr(id))),
        new(name, "traits", p => Times(p.GetTraitSystemAttr(id)) * Times(p.GetTraitsynergySystemAttr(id))),
        new(name, "necklace", p => Times(p.GetNecklaceSystemTotalAttr(id))),
        new(name, "treasures", p =>
            Times(p.GetStarTreasuresSystemOwnedAttr(id)) * Times(p.GetStarTreasuresSystemEquipdAttr(id, PartnerType.None))),
        new(name, "supplies", p =>
            Times(p.GetSuppliesSystemOwnedAttr(id)) * Times(p.GetSuppliesSystemEquipdAttr(id, PartnerType.None))),
        new(name, "research", p => Times(p.GetResearchSystemAttr(id))),
        new(name, "collection", p => Times(p.GetCollectionSystemAttr(id))),
    ];

    /// <summary>
    /// No bonus gives 1, which leaves a product unchanged; 2500 gives 1.25.
    /// </summary>
    private static double Times(long bonus) => 1 + bonus / One;
}
