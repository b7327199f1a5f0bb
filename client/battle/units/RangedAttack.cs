/*
 * Fires one projectile for each hit of a swing and deals the damage only when it lands, through a
 * callback that holds the damage and crit rolled at the shot.
 */
using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>Shoots; the damage travels with the shot.</summary>
public sealed class RangedAttack(Combat unit) : AttackBase(unit)
{
    protected override void OnAttack(Combat target)
    {
        PlayShootSound();
        // What this swing does, whatever the next one will do while the shots still fly.
        (BigInteger damage, bool crit) = (curDamage, isCrit);
        // All shots of the swing share this sender, and with it the target's centre as it was when
        // they were fired.
        var sender = new SkillSender(unit, null, target, target.GetCenterPos());
        Action<SkillSender> onHit = OnHit;
        int hits = CheckDoubleAttack();
        for (int i = 0; i < hits; i++)
        {
            // Fans the shots out: with three hits the offset is multiplied by 0, -1 and 2.
            Vector2 offset = atkOffset * (i <= hits / 2 ? -i : i);
            var bullet = ProjectileManager.CreateProjectile<BezierProjectileEntity>(BulletPrefab, unit.GetShootPos());
            bullet.InitProjectile(sender, onHit, offset.X, offset.Y);
            bullet.FireProjectile(Speed, Curve, MidOffset);
            bullet.SetShadow(target.GetPosition());
            if (AngleSpeed != 0) bullet.SetRotation(true, AngleSpeed);
        }

        void OnHit(SkillSender hit)
        {
            hit.Owner.OnShotLanded(hit.TargetPos);
            hit.Target?.TakeDamage(hit.Owner, damage, crit);
        }
    }
}
