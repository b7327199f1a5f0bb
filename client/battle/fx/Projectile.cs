using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>What flies across the battle. It never does damage itself: whoever fired it hears where it ends.</summary>
public class Projectile : ModelEntity
{
    /// <summary>Its slot in the pool.</summary>
    public int ProjectileID;

    public Combat? Creator;
    public Combat? Target;
    public float TimeScale = 1;

    /// <summary>In flight.</summary>
    public bool IsActive { get; private set; }

    public ProjectileVertex ProjectileVertex { get; private set; } = ProjectileVertex.Default;

    public override void Initialize(Vector2 pos)
    {
        base.Initialize(pos);
        IsActive = true;
        ProjectileVertex = EntityVertexMgr.Ins.GetProjectileCollider(modelName);
        _rectBox = ProjectileVertex.rect;
    }

    /// <summary>Every flight ends through here, and once.</summary>
    public void ProjectileDeActive()
    {
        if (!IsActive) return;
        IsActive = false;
        ProjectileManager.DestroyProjectileById(this);
    }
}
