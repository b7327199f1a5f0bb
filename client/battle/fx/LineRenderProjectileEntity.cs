/*
 * Draws a line from zero to the way between two points and takes it away again. SetPos stores the
 * way and OnModelChanged applies it once there is a model, so the two may come in either order.
 * Visualize counts the time down by frames and ends the entity.
 */
using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>A beam that glows between two points for a moment.</summary>
public sealed class LineRenderProjectileEntity : Projectile
{
    private const float FadeTime = 0.1f;

    private Line? _lineRenderer;
    private Vector2 _way;
    private float _durationTimer = 0.3f;

    public void Step(Combat creator, Combat target) => (Creator, Target) = (creator, target);

    public void SetPos(Vector2 startPos, Vector2 targetPos)
    {
        _way = targetPos - startPos;
        _lineRenderer?.SetPoints(Vector2.Zero, _way);
    }

    protected override void OnModelChanged()
    {
        _lineRenderer = GetModelGo()?.GetComponentInChildren<Line>(includeInactive: true);
        if (_lineRenderer == null) return;
        _lineRenderer.Opacity = 1;
        _lineRenderer.Speed = Chance.Looks.Range(2, 7);
        _lineRenderer.SetPoints(Vector2.Zero, _way);
    }

    public override void Visualize()
    {
        _durationTimer -= Time.DeltaTime * TimeScale;
        // Full until the last 0.1 seconds; with 0.05 left it is 0.05 / 0.1, half as bright.
        if (_lineRenderer != null) _lineRenderer.Opacity = Math.Clamp(_durationTimer / FadeTime, 0, 1);
        if (_durationTimer < 0) ProjectileDeActive();
    }
}
