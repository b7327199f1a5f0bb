/*
 * HandleEvent schedules five drops, 0.15 seconds apart, each with a sender whose target position
 * is its own landing point. Drop fires a bomb straight down at that point, and TriggerEffect is
 * the bomb's callback, which burns the enemies touching the fire. The bombs share the multiple and
 * the set of enemies already burnt, so an object must not be used for a second run.
 */
using System.Numerics;

namespace Kestrune.Skill.SkillSystem;

/// <summary>Five bombs in a row from behind the caster on. Each enemy burns once, for whole multiples of the attack.</summary>
public sealed class Exe_NapalmBombExplodeOp : IExecuteScript
{
    private const string BulletPrefab = "Effect/Prefab/skill/FX_Skill_70020_zidan01";
    private const string FxPrefab = "Effect/Prefab/skill/FX_Skill_70020_hit";
    private const int Bombs = 5;
    private const float Spacing = 1.5f, Height = 4, BulletSpeed = 6, Interval = 0.15f, FxDuration = 1;

    // Units, not their slots: a slot may be somebody else's by the last bomb.
    private readonly HashSet<Combat> targetCache = [];
    private int _value;

    public void HandleEvent(SkillSender sender)
    {
        // Read once for all bombs; the attack it multiplies is read at each hit.
        _value = ValueSource.Of(ValueArgType.Arg_0).GetCount(sender.Skill);
        for (int i = 0; i < Bombs; i++)
        {
            // Lands at x −0.75, 0.75, 2.25, 3.75 and 5.25 from the caster. The points are fixed
            // now, so the row does not move with him while bombs are still to come.
            Vector2 landing = sender.Owner.GetPosition() + new Vector2(Spacing * (i - 0.5f), 0);
            SkillManager.Ins.AddTimingAction(() => Drop(new SkillSender(sender.Owner, sender.Skill, null, landing)), Interval * i);
        }
    }

    private void Drop(SkillSender sender)
    {
        BattleSound.Play(SoundId.BombDrop);
        Vector2 start = sender.TargetPos + new Vector2(0, Height);
        LineProjectileEntity bomb = ProjectileManager.CreateProjectile<LineProjectileEntity>(BulletPrefab, start);
        bomb.InitProjectile(sender, TriggerEffect, 0, 0);
        bomb.FireProjectile(start, sender.TargetPos, BulletSpeed, TargetEntityType.None, collision: false);
    }

    private void TriggerEffect(SkillSender hit)
    {
        BattleSound.Play(SoundId.Explosion);
        ParticleEntity fire = ParticleManager.CreateParticleAtPoint(hit.TargetPos, default, FxPrefab, FxDuration, 0);
        Combat attacker = hit.Skill!.Owner;
        // The collision test must come before Add: otherwise an enemy outside this fire would
        // count as burnt and be spared by the later ones.
        foreach (Combat enemy in UnitManager.GetAllEnemies(true))
            if (CollisionUtil.CheckCollision(fire.GetPosition(), fire.RectBox, enemy.GetPosition(), enemy.RectBox)
                && targetCache.Add(enemy))
                SkillDamage.Deal(attacker, enemy, attacker.GetAttack() * _value);
    }
}
