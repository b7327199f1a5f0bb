using System.Numerics;

namespace Kestrune.Skill.SkillSystem;

/// <summary>What operations, summons and scripts have in common when they hurt somebody.</summary>
public static class SkillDamage
{
    public static BigInteger GetAttack(this Combat unit) => unit.GetBigAttrValue(AttrId.Attack, true);

    /// <summary>One hit, with its own chance of being critical.</summary>
    public static void Deal(Combat attacker, Combat victim, BigInteger damage) =>
        victim.TakeDamage(attacker, GameRules.SkillBattleMath(attacker, victim, damage, out _, out bool isCrit), isCrit);

    /// <summary>A part of all companions' attack; the same part of the leader's own when he fights alone.</summary>
    public static BigInteger OfCompanions(Combat leader, int rate)
    {
        BigInteger sum = Companions.Present.Aggregate(BigInteger.Zero, (all, partner) => all + partner.GetAttack());
        if (sum.IsZero) return leader.GetAttack().Times(rate);
        return sum.Times(rate).Times(leader.GetIntAttrValue(AttrId.PartnerDmgPercent, true));
    }
}
