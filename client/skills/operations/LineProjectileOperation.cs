using System.Numerics;

namespace Kestrune.Skill.SkillSystem;

/// <summary>Straight shots: a fan from the caster, or a fall onto one point.</summary>
public sealed class LineProjectileOperation() : ProjectileOperation(OperationType.LineProjectile)
{
    public enum LineType { Scattering, Drop }

    public LineType ProType { get; set; }

    /// <summary>Whom a fan can hit; onto whom a drop falls.</summary>
    public TargetSelector TargetSelector { get; set; } = new();

    /// <summary>Degrees: the direction of a single shot, the width of several.</summary>
    public float EulerAngle { get; set; }

    public float Speed { get; set; }

    /// <summary>Ranges around the caster in which a drop without a centre lands.</summary>
    public SkillVector OffsetX { get; set; }
    public SkillVector OffsetY { get; set; }

    /// <summary>The length of each flight.</summary>
    public float Range { get; set; }

    public int Count { get; set; }

    private int Pairs => Count / 2;

    public override void HandleEvent(SkillSender sender)
    {
        if (Count < 1) return;
        if (ProType == LineType.Scattering) Scatter(sender);
        else Drop(sender, DropPoint(sender));
    }

    private void Scatter(SkillSender sender)
    {
        if (Count % 2 == 1) Shoot(sender, Count == 1 ? EulerAngle : 0);
        for (int i = 1; i <= Pairs; i++)
        {
            Shoot(sender, EulerAngle / (2 * Pairs) * i);
            Shoot(sender, -EulerAngle / (2 * Pairs) * i);
        }
    }

    private void Shoot(SkillSender sender, float degreesUp)
    {
        Vector2 start = sender.Owner.GetShootPos(), end = RotationUtil.RotateAround(start, Range, 90 - degreesUp);
        var height = new Vector2(0, start.Y - sender.Owner.GetPosition().Y);
        LineProjectileEntity shot = Load<LineProjectileEntity>(sender, start);
        shot.FireProjectile(start, end, Speed, TargetSelector.TargetTypes, collision: true);
        shot.SetShadow(start - height, end - height);
    }

    private Vector2 DropPoint(SkillSender sender)
    {
        if (TargetSelector.Center == TargetSelectorType.None)
            return sender.Owner.GetPosition() + new Vector2(OffsetX.Draw(), OffsetY.Draw());
        List<Combat> units = GetSkillTarget.GetTarget(sender.Owner, Vector2.Zero, null, TargetSelector);
        return units.Count > 0 ? units[0].GetPosition() : sender.TargetPos;
    }

    private void Drop(SkillSender sender, Vector2 point)
    {
        if (Count == 1) Fall(sender, RotationUtil.RotateAround(point, Range, EulerAngle), point);
        else if (Count % 2 == 1) Fall(sender, point + new Vector2(Range), point);
        // Unlike in a fan, all pairs come from the same two sides.
        for (int i = 0; i < Pairs; i++)
        {
            Fall(sender, RotationUtil.RotateAround(point, Range, EulerAngle / (2 * Pairs)), point);
            Fall(sender, RotationUtil.RotateAround(point, Range, -EulerAngle / (2 * Pairs)), point);
        }
    }

    private void Fall(SkillSender sender, Vector2 start, Vector2 point)
    {
        LineProjectileEntity shot = Load<LineProjectileEntity>(sender, start);
        shot.FireProjectile(start, point, Speed, TargetSelector.TargetTypes, collision: false);
        shot.SetShadow(start with { Y = point.Y }, point);
    }
}
