using System.Numerics;

namespace Kestrune.Skill.SkillSystem;

/// <summary>Lobs one shot for each selected unit, at least one. None is aimed, and none meets anybody before it lands.</summary>
public sealed class GravityProjectileOperation() : ProjectileOperation(OperationType.GravityProjectile)
{
    public TargetSelector TaSelector { get; set; } = new();
    public float ShotSpeed { get; set; }

    /// <summary>The range of the direction's x; its y is 0.3 to 0.5.</summary>
    public SkillVector ShotDir { get; set; }

    /// <summary>It bursts this far below its start, or above.</summary>
    public float RangeY { get; set; }

    /// <summary>Less than 0 falls.</summary>
    public float Gravity { get; set; }

    public override void HandleEvent(SkillSender sender)
    {
        Vector2 start = sender.Owner.GetShootPos(), ground = start - new Vector2(0, RangeY);
        for (int left = Math.Max(1, TaSelector.Select(sender).Count); left > 0; left--)
        {
            GravityProjectileEntity shot =
                Load<GravityProjectileEntity>(new SkillSender(sender.Owner, sender.Skill, null, default), start);
            shot.FireProjectile(ShotSpeed, ShotDir, RangeY, Gravity);
            shot.SetShadow(ground, ground with { X = ShotDir.x * 10 });
        }
    }
}
