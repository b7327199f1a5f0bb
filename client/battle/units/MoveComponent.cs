using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>Walks a unit to its target point, or to a distance from another unit.</summary>
public sealed class MoveComponent(Combat unit)
{
    /// <summary>Nearer than this along the path is there.</summary>
    private const float stopThreshold = 0.02f;

    private Vector2 targetPos = unit.GetPosition();
    private Combat? _closeUnit;
    private float _closeDistance;

    /// <summary>The unit is on its way. A paused battle steps zero far but has not arrived: it still counts.</summary>
    public bool IsMoving { get; private set; }

    public void MoveToTargetPos(Vector2 point)
    {
        targetPos = point;
        _closeUnit = null;
    }

    public void StopMove() => MoveToTargetPos(unit.GetPosition());

    public void MoveOffset(float dx) => MoveToTargetPos(unit.GetPosition() + new Vector2(dx, 0));

    /// <summary>Puts the unit there at once.</summary>
    public void ResetPosition(Vector2 point)
    {
        unit.SetPosition(point);
        MoveToTargetPos(point);
    }

    /// <summary>Comes as near to a unit as this, and follows it until it has.</summary>
    public void CloseToTarget(Combat other, float distance)
    {
        _closeUnit = other;
        _closeDistance = distance;
    }

    public void Simulate()
    {
        if (!unit.IsAlive()) return;
        Vector2 position = unit.GetPosition();
        if (_closeUnit != null) AimBeside(_closeUnit, position);

        if (MathF.Abs(position.X - targetPos.X) <= stopThreshold)
        {
            _closeUnit = null;
            if (unit.IsPlayingAnimation(EntityActionType.Walk)) unit.PlayAnimation(EntityActionType.Idle, 1);
            IsMoving = false;
            return;
        }

        Vector2 way = targetPos - position;
        float left = way.Length();
        float length = unit.GetMoveSpeed() * Time.FixedDeltaTime * MainStageMgr.Ins.BattleSpeed;
        Vector2 step = length > left ? way : way / left * length;
        unit.SetPosition(position + step);
        if (!unit.IsPlayingAnimation(EntityActionType.Walk) && !unit.IsPlayingAnimation(EntityActionType.Death))
            unit.PlayAnimation(EntityActionType.Walk, 1);
        IsMoving = true;
        GameRules.GameMode?.OnUnitMoved(unit, step.X);
    }

    private void AimBeside(Combat other, Vector2 position)
    {
        float dx = position.X - other.GetPosition().X;
        if (MathF.Abs(dx) <= _closeDistance)
        {
            if (MathF.Abs(dx) < _closeDistance) _closeUnit = null;
            targetPos = position;
        }
        else
        {
            targetPos = new Vector2(other.GetPosition().X + (dx >= 0 ? _closeDistance : -_closeDistance), position.Y);
        }
    }
}
