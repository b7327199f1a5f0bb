using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>The shadow of a shot: however high that flies, it runs along a line on the ground.</summary>
public sealed class ProjectileShadowEntity(Vector2 originPos, Vector2 targetPos) : ModelEntity
{
    private readonly float _slope = targetPos.X == originPos.X ? 0 : (targetPos.Y - originPos.Y) / (targetPos.X - originPos.X);

    public void Init(Transform? parent, float scale)
    {
        SetModelParent(parent);
        SetModelName("Effect/Prefab/common/Shadow");
        Initialize(originPos);
        SetOriginScale(scale);
    }

    /// <summary>Below the shot, but as near as it, so that both are covered by the same things.</summary>
    public void CalculatePos(Vector2 shot)
    {
        float passed = shot.X - originPos.X;
        position = originPos + new Vector2(passed, passed * _slope);
        if (GetModelGo() is { } model) model.Transform.LocalPosition = new Vector3(position, shot.Y * 0.01f);
    }
}
