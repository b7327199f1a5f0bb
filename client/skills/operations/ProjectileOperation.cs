using System.Numerics;

namespace Kestrune.Skill.SkillSystem;

/// <summary>Fires shots. Each runs the hit list where it ends, also when it has met nobody.</summary>
public abstract class ProjectileOperation : BaseOperation
{
    private readonly Action<SkillSender> _onHit;

    protected ProjectileOperation(OperationType type) : base(type) => _onHit = HitCallBack;

    public string BulletPrefab { get; set; } = "";
    public List<BaseOperation> OnHitCallBack { get; set; } = [];

    public void HitCallBack(SkillSender sender) => Run(OnHitCallBack, sender);

    /// <summary>A shot that is ready to be fired.</summary>
    protected T Load<T>(SkillSender sender, Vector2 start) where T : BaseProjectile, new()
    {
        T shot = ProjectileManager.CreateProjectile<T>(BulletPrefab, start);
        shot.InitProjectile(sender, _onHit, 0, 0);
        return shot;
    }
}
