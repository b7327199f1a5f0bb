namespace Kestrune.GamePlay;

/// <summary>Strikes with what it holds.</summary>
public sealed class MeleeAttack(Combat unit) : AttackBase(unit)
{
    protected override void OnAttack(Combat target)
    {
        PlayShootSound();
        for (int hits = CheckDoubleAttack(); hits > 0; hits--) target.TakeDamage(unit, curDamage, isCrit);
    }
}
