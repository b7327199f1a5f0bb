using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>Leaps out, hovers beside the hero until there is an enemy, and then hunts it.</summary>
public sealed class AutoCruiseProjectileEntity : BaseProjectile
{
    private enum State { Flying, Cruise, LockTarget }

    /// <summary>Seconds after which a chase ends with a hit: whoever cannot turn tightly enough would circle for ever.</summary>
    private const float LongestChase = 5;

    private State _state;
    private float _flyTime, _startSpeed, _lockTargetSpeed, _maxAngleFrame, _chase;
    private Vector2 _cruiseOffset;
    private bool _repCruise;
    private float sinDelta, sinScale, sinPosY;
    private HeroEntity? heroEntity;

    /// <summary>Most arguments are ranges from which this shot draws its own numbers.</summary>
    /// <param name="angleSpeed">Degrees by which it can turn in a step.</param>
    /// <param name="startAngle">Direction in which it leaps out.</param>
    /// <param name="flyTime">Seconds of that.</param>
    /// <param name="followOffset">Where it hovers, seen from the hero's middle; no range.</param>
    /// <param name="repCruise">Looks for another target when its own dies, instead of flying to where that lies.</param>
    public void FireProjectile(Vector2 angleSpeed, Vector2 startAngle, Vector2 flyTime, Vector2 startSpeed,
        Vector2 followOffset, Vector2 lockSpeed, bool repCruise)
    {
        _cruiseOffset = followOffset * new Vector2(Chance.Fight.Range(0.7f, 1), Chance.Fight.Range(0.7f, 1));
        EulerAngles = Draw(startAngle);
        _flyTime = Draw(flyTime);
        _startSpeed = Draw(startSpeed);
        _lockTargetSpeed = Draw(lockSpeed);
        _maxAngleFrame = Draw(angleSpeed);
        _repCruise = repCruise;
        _state = State.Flying;
        sinDelta = 0;
        sinScale = Chance.Fight.Range(5f, 10);
        sinPosY = Chance.Fight.Range(0, 0.35f);
        heroEntity = GameRules.player?.heroEntity;
    }

    private static float Draw(Vector2 range) => Chance.Fight.Range(range.X, range.Y);

    protected override void OnSimulate(float deltaTime)
    {
        switch (_state)
        {
            case State.Flying: LeapOut(deltaTime); break;
            case State.Cruise: Hover(deltaTime); break;
            default: Chase(deltaTime); break;
        }
    }

    private void LeapOut(float deltaTime)
    {
        if (_flyTime > 0) _flyTime -= deltaTime;
        else _state = State.Cruise;
        CurPos += RotationUtil.Facing(EulerAngles) * _startSpeed * deltaTime;
        // A hero who walks on would leave it behind.
        if (heroEntity is { IsMoving: true }) _flyTime -= 0.2f;
    }

    private void Hover(float deltaTime)
    {
        sinDelta += deltaTime;
        if (heroEntity != null)
        {
            TargetPos = heroEntity.GetCenterPos() + _cruiseOffset + new Vector2(0, sinPosY * MathF.Sin(sinDelta * sinScale));
            Steer(heroEntity.GetMoveSpeed(), deltaTime);
        }
        Target = UnitManager.GetRandomEnemy();
        if (Target == null) return;
        _state = State.LockTarget;
        _chase = 0;
    }

    private void Chase(float deltaTime)
    {
        bool isAlive = Target!.IsAlive();
        if (!isAlive && _repCruise) _state = State.Cruise;
        else TargetPos = Target.GetCenterPos();

        float left = Vector2.Distance(TargetPos, CurPos);
        _chase += deltaTime;
        bool hasArrived = left <= MathF.Max(Near, _lockTargetSpeed * deltaTime) || _repCruise && Touches(Target);
        if (_state == State.LockTarget && (hasArrived || _chase > LongestChase))
        {
            CurPos = TargetPos;
            Hit(isAlive ? Target : null);
            return;
        }
        Steer(_lockTargetSpeed, deltaTime);
    }

    private void Steer(float speed, float deltaTime) =>
        RotationUtil.RotationToTarget(TargetPos, speed, _maxAngleFrame * TimeScale, deltaTime, ref CurPos, ref EulerAngles);
}
