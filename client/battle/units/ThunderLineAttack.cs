/*
 * Strikes a chain of enemies at once, without waiting for a projectile to land. OnAttack first
 * collects the chain, then walks it link by link, drawing a beam and dealing damage for each hit.
 */
using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>Lightning that leaps from enemy to enemy within the attacker's reach and weakens with every leap.</summary>
public sealed class ThunderLineAttack(Combat unit) : AttackBase(unit)
{
    private const int MaxTargetCount = 6;
    private const int DamageDecreasingPercent = 1500;

    /// <summary>
    /// Reused by every swing, so it has to be empty again when OnAttack ends.
    /// </summary>
    private readonly List<Combat> AtkTargets = [];

    protected override void OnAttack(Combat target)
    {
        PlayShootSound();
        int hits = CheckDoubleAttack();
        float range = unit.GetAttackRange();
        AtkTargets.Add(target);
        // Links follow the order of the slots, not the distance.
        for (int i = 0; i < UnitManager.Top && AtkTargets.Count < MaxTargetCount; i++)
            if (UnitManager.GetLivingEnemy(i) is { } enemy && enemy != target && unit.GetRangeToUnit(enemy) <= range)
                AtkTargets.Add(enemy);

        for (int link = 0; link < AtkTargets.Count; link++)
        {
            // The first link takes 10000, the sixth 10000 - 7500 = 2500. More than seven links
            // would make the damage zero or negative.
            BigInteger damage = curDamage.Times(PerTenThousand.One - DamageDecreasingPercent * link);
            for (int hit = 0; hit < hits; hit++)
            {
                var apart = new Vector2((hit - 1) * 0.15f);
                Vector2 from = link == 0 ? unit.GetShootPos() : AtkTargets[link - 1].GetCenterPos() + apart;
                var beam = ProjectileManager.CreateProjectile<LineRenderProjectileEntity>(BulletPrefab, from);
                beam.Step(unit, AtkTargets[link]);
                beam.SetPos(from, AtkTargets[link].GetCenterPos() + apart);
                AtkTargets[link].TakeDamage(unit, damage, isCrit);
            }
        }
        AtkTargets.Clear();
    }
}
