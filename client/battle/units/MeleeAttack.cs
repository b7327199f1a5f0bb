/*
 * Deals a melee blow at once, without a bullet, through the damage and critical state held by
 * AttackBase.
 */
namespace Kestrune.GamePlay;

/// <summary>Strikes with what it holds.</summary>
public sealed class MeleeAttack(Combat unit) : AttackBase(unit)
{
    private const string Slash = "Effect/Prefab/common/FX_Slash01";

    protected override void OnAttack(Combat target)
    {
        PlayShootSound();
        if (unit.unitType == UnitTypes.Hero) ParticleManager.CreateParticleAtPoint(unit.GetShootPos(), default, Slash, 0.3f, 0);
        // CheckDoubleAttack is asked once per blow, and its hits share one damage.
        for (int hits = CheckDoubleAttack(); hits > 0; hits--) target.TakeDamage(unit, curDamage, isCrit);
        unit.HoldForBlowOn(target, isCrit);
    }
}
