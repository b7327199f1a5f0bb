using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>Throws a unit into the air and lets it fall. A flight takes its own time, whatever the battle speed.</summary>
public sealed class KnockUpComponent(Combat unit)
{
    private const float FallSpeed = 10;

    private Vector2 _startSpeed, _curPos, _targetPos;
    private float _timer, _startHeight;

    public bool IsInAir { get; private set; }

    /// <summary>The unit lands <paramref name="offsetX"/> further on its own height.</summary>
    public void Throw(float offsetX, float offsetY, float shotSpeed)
    {
        if (IsInAir || offsetX == 0 && offsetY == 0) return;
        IsInAir = true;
        unit.attackComp?.StopAttack();
        unit.moveComp?.StopMove();

        _curPos = unit.GetPosition();
        _startHeight = _curPos.Y;
        _targetPos = _curPos + new Vector2(offsetX, 0);
        _timer = 0;
        float time = MathF.Sqrt(offsetX * offsetX + offsetY * offsetY) / shotSpeed;
        // Height counts from where it stands: further up the path is not up in the air.
        _startSpeed = new Vector2(offsetX / time, FallSpeed / 2 * time + offsetY / time) * 0.85f;
    }

    public void Simulate()
    {
        if (!IsInAir) return;
        _timer += Time.FixedDeltaTime;
        Vector2 step = (_startSpeed - new Vector2(0, FallSpeed * _timer)) * Time.FixedDeltaTime;
        _curPos += step;
        if (step.Y <= 0)
        {
            if (Vector2.Distance(_curPos, _targetPos) <= 0.1f) Land(_targetPos);
            // Most arcs pass the landing point by; the ground ends those.
            else if (_curPos.Y <= _startHeight) Land(_curPos with { Y = _startHeight });
        }
        unit.SetPosition(_curPos);
        unit.LiftOff(_curPos.Y - _startHeight);
    }

    private void Land(Vector2 at)
    {
        IsInAir = false;
        _curPos = at;
        // It stands where it fell, instead of walking back to where it was hit.
        unit.moveComp?.ResetPosition(at);
    }
}
