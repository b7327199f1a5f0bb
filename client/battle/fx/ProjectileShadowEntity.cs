using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>The shadow of a shot: however high that flies, it runs along a line on the ground.</summary>
public sealed class ProjectileShadowEntity : ModelEntity
{
    private Vector2 _origin;
    private float _slope;

    public void Init(Vector2 originPos, Vector2 targetPos, Transform? parent, float scale)
    {
        SetShadowPos(originPos, targetPos);
        SetModelParent(parent);
        SetModelName("Effect/Prefab/common/Shadow");
        Initialize(originPos);
        SetOriginScale(scale);
    }

    /// <summary>The line that it runs along.</summary>
    public void SetShadowPos(Vector2 start, Vector2 end) =>
        (_origin, _slope) = (start, end.X == start.X ? 0 : (end.Y - start.Y) / (end.X - start.X));

    public override void Deactive()
    {
        base.Deactive();
        Spares<ProjectileShadowEntity>.Keep(this);
    }

    /// <summary>Below the shot, but as near as it, so that both are covered by the same things.</summary>
    public void CalculatePos(Vector2 shot)
    {
        float passed = shot.X - _origin.X;
        position = _origin + new Vector2(passed, passed * _slope);
        if (GetModelGo() is { } model) model.Transform.LocalPosition = new Vector3(position, shot.Y * 0.01f);
    }
}
