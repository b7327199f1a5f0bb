using System.Numerics;
using Kestrune.Skill.SkillSystem;

namespace Kestrune.GamePlay;

/// <summary>A shot on its way from its owner to a point. The entity stays where it was fired; the shot is at <see cref="CurPos"/>.</summary>
public abstract class BaseProjectile : Projectile
{
    protected SkillEntity? Skill;
    protected Action<ISkillSender>? HitCallBack;
    protected Vector2 OriginPos, TargetPos, CurPos;

    /// <summary>Degrees; 0 points its tip up.</summary>
    protected float EulerAngles;

    public void InitProjectile(ISkillSender sender, Action<ISkillSender>? hitAction, float offsetX, float offsetY)
    {
        (Creator, Skill, Target, TargetPos) = (sender.Owner, sender.Skill, sender.Target, sender.TargetPos);
        OriginPos = CurPos = sender.Owner.GetShootPos() + new Vector2(offsetX, offsetY);
        EulerAngles = 0;
        HitCallBack = hitAction;
    }

    /// <summary>A shadow that runs along the ground to this point.</summary>
    public void SetShadow(Vector2 targetPos) { }

    /// <summary>Spins, degrees a second.</summary>
    public void SetRotation(bool isRotation, float speed) { }

    public override void Simulate()
    {
        if (IsActive) OnSimulate(Time.FixedDeltaTime * TimeScale);
    }

    protected abstract void OnSimulate(float deltaTime);

    public override void Visualize()
    {
        if (!IsActive || GetModelGo() is not { } model) return;
        model.Transform.LocalPosition = new Vector3(CurPos, CurPos.Y * 0.01f);
        model.Transform.LocalRotation = EulerAngles;
    }

    /// <summary>The flight ends with a hit.</summary>
    protected void Hit(Combat? target)
    {
        HitCallBack?.Invoke(new SkillSender(Creator!, Skill, target, CurPos));
        ProjectileDeActive();
    }

    /// <summary>Turns the tip the way from one point to the other.</summary>
    protected void Face(Vector2 from, Vector2 to)
    {
        Vector2 way = to - from;
        if (way.LengthSquared() > 1e-10f) EulerAngles = 360 - MathF.Atan2(way.X, way.Y) * (180 / MathF.PI);
    }

    protected bool Touches(Combat unit) => CollisionUtil.CheckCollision(CurPos, RectBox, unit.GetPosition(), unit.RectBox);
}
