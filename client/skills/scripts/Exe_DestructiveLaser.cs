/*
 * Strikes once at the start, then schedules itself every 0.2 seconds until the count is used up,
 * so the last pulse comes about 1.8 seconds after the first. The band stays where it was laid,
 * while attack and enemies are looked up anew at each pulse. The sender must carry a skill.
 */
using System.Numerics;

namespace Kestrune.Skill.SkillSystem;

/// <summary>Ten pulses over a band of the battlefield, each for whole multiples of the attack: the level's first number.</summary>
public sealed class Exe_DestructiveLaser : IExecuteScript
{
    private const int DamageCount = 10;
    private const float DamageInterval = 0.2f, DamageRadius = 4;

    /// <summary>
    /// Never refilled, so one object serves one run.
    /// </summary>
    private int _exeCount = DamageCount;
    private Vector2 _damagePos;
    private SkillSender _sender;

    public void HandleEvent(SkillSender sender)
    {
        (_sender, _damagePos) = (sender, sender.TargetPos);
        ExecuteOperation();
    }

    private void ExecuteOperation()
    {
        (Combat owner, SkillEntity skill) = (_sender.Owner, _sender.Skill!);
        BigInteger damage = skill.WithBonuses(owner.GetAttack() * ValueSource.Of(ValueArgType.Arg_0).GetCount(skill));
        // Just the x distance counts: the band is 8 wide and has no limit in height.
        foreach (Combat enemy in UnitManager.GetAllEnemies(true))
            if (MathF.Abs(enemy.GetPosition().X - _damagePos.X) <= DamageRadius) SkillDamage.Deal(owner, enemy, damage);
        if (--_exeCount > 0) SkillManager.Ins.AddTimingAction(ExecuteOperation, DamageInterval);
    }
}
