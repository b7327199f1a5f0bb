/*
 * Selects victims around the skill's owner, works out one damage from the chosen source, adds the
 * skill's bonuses and deals the same amount to each victim. The source also decides who counts as
 * the attacker.
 */
using System.Numerics;

namespace Kestrune.Skill.SkillSystem;

/// <summary>Whose attack a damage is a part of.</summary>
public enum DamageSource { CasterAtk = 0, Hero = 50, Partner = 51 }

/// <summary>Hurts the selected units.</summary>
public sealed class DamageOperation() : BaseOperation(OperationType.Damage)
{
    public DamageSource DmgSource { get; set; }
    public TargetSelector Target { get; set; } = new();
    public ValueSource Value { get; set; } = ValueSource.Zero;

    public override void HandleEvent(SkillSender sender)
    {
        // Without a skill or a hero nothing happens, even when the damage rests on the caster's
        // attack alone.
        if (sender.Skill is not { } skill || GameRules.player?.heroEntity is not { } hero) return;
        using UnitList victims = GetSkillTarget.GetTarget(skill.Owner, sender.TargetPos, sender.Target, Target);
        // Leaves before any attack is read when nobody was selected.
        if (victims.Count == 0) return;

        (Combat attacker, BigInteger damage) = BaseDamage(skill.Owner, hero, Value.GetValue(skill));
        damage = skill.WithBonuses(damage);
        foreach (Combat victim in victims) SkillDamage.Deal(attacker, victim, damage);
    }

    private (Combat Attacker, BigInteger Damage) BaseDamage(Combat caster, Combat hero, int rate)
    {
        if (DmgSource == DamageSource.CasterAtk) return (caster, caster.GetAttack().Times(rate));
        // Stays zero for the Hero source, and for Partner when no companion is present or their
        // shares come to nothing. Both then fall back to the hero's attack, with the hero as
        // attacker; otherwise the caster is the attacker, though the strength is that of the
        // companions.
        BigInteger shares = 0;
        if (DmgSource == DamageSource.Partner)
            foreach (PartnerEntity partner in Companions.Present) shares += partner.GetAttack().Times(rate);
        // The rate counts twice for companions: for the share of each, and for the sum.
        return shares.IsZero
            ? (hero, hero.GetAttack().Times(rate))
            : (caster, shares.Times(rate).Times(hero.GetIntAttrValue(AttrId.PartnerDmgPercent, true)));
    }
}
