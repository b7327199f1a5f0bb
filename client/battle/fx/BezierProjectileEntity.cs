using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>Flies to where its target was when it was fired, straight or in a bend.</summary>
public sealed class BezierProjectileEntity : BaseProjectile
{
    private Vector2 _midPos;
    private float _percentSpeed, _percent;

    /// <param name="speed">Along the straight line, whatever the bend.</param>
    /// <param name="curve">How far it bends to its left, as a part of the way.</param>
    /// <param name="midOffset">Where on the way the bend is strongest.</param>
    public void FireProjectile(float speed, float curve, float midOffset)
    {
        // Without a bend it flies straight, but still evenly.
        _midPos = BezierCurve.GetMiddlePos(OriginPos, TargetPos, curve, curve == 0 ? 0.5f : midOffset);
        _percentSpeed = speed / MathF.Max(Vector2.Distance(OriginPos, TargetPos), 1e-5f);
        _percent = 0;
        Simulate();
    }

    /// <summary>The commonest shot by far, so it flies again.</summary>
    public override void Deactive()
    {
        base.Deactive();
        Spares<BezierProjectileEntity>.Keep(this);
    }

    protected override void OnSimulate(float deltaTime)
    {
        _percent = MathF.Min(_percent + _percentSpeed * deltaTime, 1);
        Vector2 before = CurPos;
        CurPos = BezierCurve.Bezier(OriginPos, _midPos, TargetPos, _percent);
        EulerAngles = RotationUtil.LookAtTarget(before, CurPos);
        if (Target != null && Target.IsAlive() && Touches(Target) || Vector2.Distance(TargetPos, CurPos) <= Near) Hit(Target);
    }
}
