using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>Flies straight to a point, and into whoever stands in its way if it collides.</summary>
public sealed class LineProjectileEntity : BaseProjectile
{
    private float _speed;
    private TargetEntityType _targetType;
    private bool enableCollision;

    public void FireProjectile(Vector2 startPos, Vector2 targetPos, float speed, TargetEntityType targetType, bool collision)
    {
        OriginPos = CurPos = startPos;
        TargetPos = targetPos;
        EulerAngles = 0;
        (_speed, _targetType, enableCollision) = (speed, targetType, collision);
        if (collision && MeetsAnybody) LogUtil.Error($"TargetSelector：暂不处理类型为{targetType}的单位!");
    }

    protected override void OnSimulate(float deltaTime)
    {
        EulerAngles = RotationUtil.LookAtTarget(CurPos, TargetPos);
        Vector2 way = TargetPos - CurPos;
        float left = way.Length(), step = _speed * deltaTime;
        // A long step would jump over the aim and turn back to it again and again.
        CurPos = step >= left ? TargetPos : CurPos + way / left * step;

        if (enableCollision && FindTouched() is { } unit) Hit(unit);
        else if (Vector2.Distance(CurPos, TargetPos) <= Near) Hit(null);
    }

    private Combat? FindTouched()
    {
        for (int i = 0; i < UnitManager.Top; i++)
            if (UnitManager.GetUnit(i) is { } unit && unit.IsAlive() && Meets(unit) && Touches(unit)) return unit;
        return null;
    }

    /// <summary>Only hero and enemies are told apart; a shot at any other kind takes whoever is in its way.</summary>
    private bool MeetsAnybody => (_targetType & ~(TargetEntityType.Hero | TargetEntityType.Enemy)) != 0;

    private bool Meets(Combat unit) => MeetsAnybody || unit.unitType switch
    {
        UnitTypes.Hero => _targetType.HasFlag(TargetEntityType.Hero),
        UnitTypes.Enemy => _targetType.HasFlag(TargetEntityType.Enemy),
        _ => false,
    };
}
