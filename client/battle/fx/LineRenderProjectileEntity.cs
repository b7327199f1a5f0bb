using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>A beam that glows between two points for a moment.</summary>
public sealed class LineRenderProjectileEntity : Projectile
{
    private float _durationTimer = 0.3f;

    public void Step(Combat creator, Combat target) => (Creator, Target) = (creator, target);

    public void SetPos(Vector2 startPos, Vector2 targetPos) { }

    public override void Visualize()
    {
        _durationTimer -= Time.DeltaTime * TimeScale;
        if (_durationTimer < 0) ProjectileDeActive();
    }
}
