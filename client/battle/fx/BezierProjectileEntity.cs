using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>Flies to where its target was when it was fired, straight or in a bend.</summary>
public sealed class BezierProjectileEntity : BaseProjectile
{
    private Vector2 _midPos;
    private float _percentSpeed, _percent, curve;

    /// <param name="speed">Along the straight line, whatever the bend.</param>
    /// <param name="curve">How far it bends to its left, as a part of the way.</param>
    /// <param name="midOffset">Where on the way the bend is strongest.</param>
    public void FireProjectile(float speed, float curve, float midOffset)
    {
        this.curve = curve;
        Vector2 way = TargetPos - OriginPos;
        _midPos = OriginPos + way * Math.Clamp(midOffset, 0, 1) + curve * new Vector2(-way.Y, way.X);
        _percentSpeed = speed / MathF.Max(way.Length(), 1e-5f);
        _percent = 0;
        OnSimulate(Time.FixedDeltaTime * TimeScale);
    }

    protected override void OnSimulate(float deltaTime)
    {
        _percent = MathF.Min(_percent + _percentSpeed * deltaTime, 1);
        float t = _percent, left = 1 - t;
        Vector2 before = CurPos;
        CurPos = curve == 0 ? Vector2.Lerp(OriginPos, TargetPos, t) : left * left * OriginPos + 2 * t * left * _midPos + t * t * TargetPos;
        Face(before, CurPos);
        if (Target != null && Target.IsAlive() && Touches(Target) || Vector2.Distance(TargetPos, CurPos) <= TimeScale * 0.1f) Hit(Target);
    }
}
