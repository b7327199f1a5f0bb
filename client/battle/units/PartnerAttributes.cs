/*
 * Derives a companion's attributes from the hero's current ones. Big answers for attack and
 * critical damage, Int for the rest, and null from either means that it has no rule for the id.
 * Only the grants of worn supplies and treasures depend on the companion's kind.
 */
using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>A companion lives off the hero's attributes; worn items add what they grant its kind.</summary>
public static class PartnerAttributes
{
    private const int One = 10000;

    public static BigInteger? Big(int id, PartnerEntity partner, HeroEntity hero, PlayerEntity p)
    {
        PartnerType kind = partner.PartnerType;
        // Percentages multiply one after the other and flat grants come last, unscaled: hero
        // attack 1000, factor 5000 and supplies of 2000 give 500, then 600, to which the flat
        // values are added.
        return id switch
        {
            AttrId.Attack => hero.GetBigAttrValue(id, false) * partner.PartnerAtkFactor / One
                * (One + p.GetSuppliesSystemEquipdAttr(AttrId.AtkPercent, kind)) / One
                * (One + p.GetStarTreasuresSystemEquipdAttr(AttrId.AtkPercent, kind)) / One
                + p.GetSuppliesSystemEquipdAttr(id, kind) + p.GetStarTreasuresSystemEquipdAttr(id, kind),
            AttrId.CritDmgPercent => hero.GetBigAttrValue(id, true),
            _ => null,
        };
    }

    /// <summary>
    /// For the reach, an Offset.X of -0.5 adds 2000 + 5000 = 7000 to the hero's, and one of 0.2
    /// adds nothing.
    /// </summary>
    public static long? Int(int id, PartnerEntity partner, HeroEntity hero, PlayerEntity p) => id switch
    {
        AttrId.AtkSpeed => CompanionMgr.Ins.GetCompanionAtkSpeed(partner.configId)
            * hero.GetIntAttrValue(AttrId.PartnerAtkSpPercent, true) / One
            + p.GetSuppliesSystemEquipdAttr(id, partner.PartnerType) + p.GetStarTreasuresSystemEquipdAttr(id, partner.PartnerType),
        // Whoever stands behind the hero reaches further, so that all reach the same enemies.
        AttrId.AtkRange => hero.GetIntAttrValue(id, true) + (int)(2000 - One * partner.Offset.X),
        AttrId.CritRate or AttrId.MoveSpeed or AttrId.BossDmgPercent => hero.GetIntAttrValue(id, true),
        _ => OtherAttributes.Neutral(id) ?? (id == AttrId.SkillDmgPercent ? 0 : null),
    };
}
