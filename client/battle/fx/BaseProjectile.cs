using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>A shot on its way to a point. The entity stays where it was fired; the shot is at <see cref="CurPos"/>.</summary>
public abstract class BaseProjectile : Projectile
{
    private ProjectileShadowEntity? ShadowEntity;
    private bool _rotationProjectile;
    private float _rotateEuler, _rotationSpeed;

    protected SkillEntity? Skill;
    protected Action<SkillSender>? HitCallBack;
    protected Vector2 OriginPos, TargetPos, CurPos;

    /// <summary>Degrees; 0 points its tip up.</summary>
    protected float EulerAngles;

    /// <summary>Within this of its aim a shot has arrived.</summary>
    protected float Near => TimeScale * 0.1f;

    public void InitProjectile(SkillSender sender, Action<SkillSender>? hitAction, float offsetX, float offsetY)
    {
        (Creator, Skill, Target, TargetPos) = (sender.Owner, sender.Skill, sender.Target, sender.TargetPos);
        OriginPos = CurPos = sender.Owner.GetShootPos() + new Vector2(offsetX, offsetY);
        EulerAngles = 0;
        HitCallBack = hitAction;
    }

    /// <summary>A shadow that runs along the ground from below the shot to this point.</summary>
    public void SetShadow(Vector2 targetPos) => SetShadow(CurPos with { Y = Creator!.GetPosition().Y }, targetPos);

    public void SetShadow(Vector2 startPos, Vector2 targetPos)
    {
        ShadowEntity?.Deactive();
        ShadowEntity = Spares<ProjectileShadowEntity>.Take();
        ShadowEntity.Init(startPos, targetPos, modelParent, ProjectileVertex.shadowScale);
        ShadowEntity.CalculatePos(CurPos);
    }

    /// <summary>Spins, degrees a second.</summary>
    public void SetRotation(bool isRotation, float speed) =>
        (_rotationProjectile, _rotationSpeed, _rotateEuler) = (isRotation, speed, 0);

    public sealed override void Simulate()
    {
        // A paused battle holds shots where they are, even those that have arrived.
        if (IsActive && TimeScale > 0) OnSimulate(Time.FixedDeltaTime * TimeScale);
    }

    protected abstract void OnSimulate(float deltaTime);

    public override void Visualize()
    {
        if (!IsActive) return;
        if (_rotationProjectile) _rotateEuler += _rotationSpeed * Time.DeltaTime * TimeScale;
        Place();
        ShadowEntity?.CalculatePos(CurPos);
    }

    private void Place()
    {
        if (GetModelGo() is not { } model) return;
        model.Transform.LocalPosition = new Vector3(CurPos, CurPos.Y * 0.01f);
        model.Transform.LocalRotation = _rotationProjectile ? _rotateEuler : EulerAngles;
    }

    public override void Deactive()
    {
        ShadowEntity?.Deactive();
        (ShadowEntity, HitCallBack, _rotationProjectile) = (null, null, false);
        base.Deactive();
    }

    /// <summary>The flight ends with a hit.</summary>
    protected void Hit(Combat? target)
    {
        // First: the hit may clear the field, and this may be another shot by the time it returns.
        ProjectileDeActive();
        HitCallBack?.Invoke(new SkillSender(Creator!, Skill, target, CurPos));
    }

    protected bool Touches(Combat unit) => CollisionUtil.CheckCollision(CurPos, RectBox, unit.GetPosition(), unit.RectBox);
}
