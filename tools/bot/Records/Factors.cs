/*
 * Breaks the hero's attack down into one multiplier per system, each read from the player by a
 * function in Systems. Now runs them in turn and needs a player to exist, because the functions
 * use him unchecked.
 */
using Kestrune.Client;
using Kestrune.Data;
using Kestrune.GamePlay;

namespace Kestrune.Bot;

/// <summary>By how much each system multiplies the hero's attack, as <see cref="AttackAttr"/> has it.</summary>
public static class Factors
{
    private const int Id = AttrId.AtkPercent;
    private const double One = 10000;

    /// <summary>
    /// The order is a contract with readers of Now, who get bare numbers. Parts in separate Times
    /// calls multiply, while the blessing's two are added first. The heroes' second part is already
    /// a whole multiplier, with 10000 for no change.
    /// </summary>
    public static readonly (string Name, Func<PlayerEntity, double> Of)[] Systems =
    [
        ("weapons", p => Times(p.GetWeaponSystemTotalAttr(Id))),
        ("companions", p => Times(p.GetPartnerSystemOwnedAttr(Id))),
        ("skills", p => Times(p.GetSkillSystemOwnedAttr(Id))),
        ("heroes", p => Times(p.GetHeroSystemOwnedAttr(Id)) * HeroMgr.Ins.GetAllHeroTupoAtkPercent() / One),
        ("talents", p => Times(p.GetCommonTalentSystemAttr(Id)) * Times(p.GetPromotionTalentSystemAttr(Id))),
        ("traits", p => Times(p.GetTraitSystemAttr(Id)) * Times(p.GetTraitsynergySystemAttr(Id))),
        ("necklace", p => Times(p.GetNecklaceSystemTotalAttr(Id))),
        ("treasures", p => Times(p.GetStarTreasuresSystemOwnedAttr(Id))
            * Times(p.GetStarTreasuresSystemEquipdAttr(Id, PartnerType.None))),
        ("supplies", p => Times(p.GetSuppliesSystemOwnedAttr(Id)) * Times(p.GetSuppliesSystemEquipdAttr(Id, PartnerType.None))),
        ("research", p => Times(p.GetResearchSystemAttr(Id))),
        ("collection", p => Times(p.GetCollectionSystemAttr(Id))),
        ("blessing", p => Times(p.GetBlessingSystemAttr(Id) + p.GetAdVipSystemAttr(Id))),
    ];

    /// <summary>In the order of <see cref="Systems"/>.</summary>
    public static double[] Now() => [.. Systems.Select(system => system.Of(GameRules.player!))];

    /// <summary>
    /// Dividing by a double keeps the fraction: a bonus of 500 gives 1.05.
    /// </summary>
    private static double Times(long bonus) => 1 + bonus / One;
}
