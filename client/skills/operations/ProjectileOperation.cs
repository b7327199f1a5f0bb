using System.Numerics;

namespace Kestrune.Skill.SkillSystem;

/// <summary>Fires shots. Each runs the hit list where it ends, also when it has met nobody.</summary>
public abstract class ProjectileOperation(OperationType type) : BaseOperation(type)
{
    public string BulletPrefab { get; set; } = "";
    public List<BaseOperation> OnHitCallBack { get; set; } = [];

    public void HitCallBack(ISkillSender sender) => Run(OnHitCallBack, sender);

    /// <summary>A shot that is ready to be fired.</summary>
    protected T Load<T>(ISkillSender sender, Vector2 start) where T : BaseProjectile, new()
    {
        T shot = ProjectileManager.CreateProjectile<T>(BulletPrefab, start);
        shot.InitProjectile(sender, HitCallBack, 0, 0);
        return shot;
    }
}
