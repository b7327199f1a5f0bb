using System.Numerics;

namespace Kestrune.Skill.SkillSystem;

/// <summary>One shot at each selected unit, straight or in a bend; one at the point when there is none.</summary>
public sealed class BezierProjectileOperation() : ProjectileOperation(OperationType.BezierProjectile)
{
    public TargetSelector TargetSelector { get; set; } = new();
    public float Speed { get; set; }

    /// <summary>How far it bends upwards, as a part of the way, and where on the way most.</summary>
    public float Curve { get; set; }
    public float MidOffset { get; set; }

    /// <summary>How far ahead the shadow of a shot at nobody ends.</summary>
    public float Range { get; set; }

    /// <summary>Degrees a second by which it spins; without a spin it points where it flies.</summary>
    public float AngleEuler { get; set; }

    public override void HandleEvent(SkillSender sender)
    {
        using UnitList units = TargetSelector.Select(sender);
        if (units.Count == 0) Fire(sender, sender.Owner.GetPosition() + new Vector2(Range, 0));
        foreach (Combat unit in units)
            Fire(new SkillSender(sender.Owner, sender.Skill, unit, unit.GetCenterPos()), unit.GetPosition());
    }

    private void Fire(SkillSender sender, Vector2 shadowEnd)
    {
        BezierProjectileEntity shot = Load<BezierProjectileEntity>(sender, sender.Owner.GetShootPos());
        shot.FireProjectile(Speed, Curve, MidOffset);
        shot.SetShadow(shadowEnd);
        shot.SetRotation(AngleEuler != 0, AngleEuler);
    }
}
