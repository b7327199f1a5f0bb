using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>What a blow or a skill does to its victim.</summary>
public static partial class GameRules
{
    /// <summary>A dodged blow still scratches.</summary>
    private const int DodgedDamage = 1;

    /// <summary>The damage of a normal hit.</summary>
    public static BigInteger AttackBattleMath(Combat attacker, Combat victim, out bool isMiss, out bool isCrit)
    {
        isMiss = isCrit = false;
        BigInteger attack = attacker.GetBigAttrValue(AttrId.Attack, true);
        switch (attacker.unitType, victim.unitType)
        {
            case (UnitTypes.Enemy, UnitTypes.Hero):
                isMiss = SucceedsLuckily(Rate(victim, AttrId.DodgeRate));
                return isMiss ? DodgedDamage : attack;
            case (UnitTypes.Hero, UnitTypes.Enemy):
                isCrit = Succeeds(Rate(attacker, AttrId.CritRate));
                return Strengthen(Times(attack, attacker, AttrId.BaseDmgPercent), attacker, victim, isCrit);
            case (UnitTypes.Partner, UnitTypes.Enemy):
                isCrit = Succeeds(Rate(attacker, AttrId.CritRate));
                return Strengthen(Times(attack, Hero, AttrId.PartnerDmgPercent), attacker, victim, isCrit);
            default:
                isMiss = true;
                return 0;
        }
    }

    /// <summary>What becomes of the damage that a skill has computed.</summary>
    public static BigInteger SkillBattleMath(Combat attacker, Combat victim, BigInteger damage, out bool isMiss, out bool isCrit)
    {
        isMiss = isCrit = false;
        switch (attacker.unitType, victim.unitType)
        {
            case (UnitTypes.Hero, UnitTypes.Enemy):
                isCrit = Succeeds(Rate(attacker, AttrId.CritRate));
                return Times(Strengthen(damage, attacker, victim, isCrit), attacker, AttrId.SkillDmgPercent);
            case (UnitTypes.Partner, UnitTypes.Enemy):
                isCrit = SucceedsLuckily(Rate(attacker, AttrId.CritRate));
                return Strengthen(Times(damage, Hero, AttrId.PartnerDmgPercent), attacker, victim, isCrit);
            case (UnitTypes.Summons, UnitTypes.Enemy) when Hero is { } hero:
                isCrit = Succeeds(Rate(hero, AttrId.CritRate));
                return Strengthen(Times(damage, hero, AttrId.SkillDmgPercent), hero, victim, isCrit);
            case (UnitTypes.Enemy, UnitTypes.Hero):
                isMiss = Succeeds(Rate(victim, AttrId.DodgeRate));
                return isMiss ? DodgedDamage : damage;
            default:
                return damage;
        }
    }

    /// <summary>Whether a chance per 10000 comes true; 0 never does and 10000 always.</summary>
    public static bool Succeeds(long rate) => rate >= Chance.Fight.Range(1, One + 1);

    /// <summary>As <see cref="Succeeds"/>, with one case in 10000 more: there even a chance of 0 has one.</summary>
    private static bool SucceedsLuckily(long rate) => rate >= Chance.Fight.Range(0, One);

    /// <summary>The bonus of a critical hit, then the one against bosses.</summary>
    private static BigInteger Strengthen(BigInteger damage, Combat source, Combat victim, bool isCrit)
    {
        if (isCrit) damage = damage * source.GetBigAttrValue(AttrId.CritDmgPercent, true) / One;
        return victim.IsBoss ? Times(damage, source, AttrId.BossDmgPercent) : damage;
    }

    /// <summary>Most multipliers are 100 % most of the time, and big numbers allocate.</summary>
    private static BigInteger Times(BigInteger damage, Combat? unit, int attrId)
    {
        long rate = Rate(unit, attrId);
        return rate == One ? damage : damage * rate / One;
    }
}
