/*
 * Waits half a second, then looks for an enemy at each step while it rides the circle. With one
 * found it stays above him until it may attack, and Attack schedules the sting and, at the end of
 * the animation, the next hunt. Hunt thus leads either to another enemy or back to the circle.
 * Follow tells the swarm which of the two places the hornet.
 */
using System.Numerics;

namespace Kestrune.Skill.SkillSystem;

/// <summary>Leaves the swarm's circle for an enemy near its creator, stings it from above, and goes on to another.</summary>
/// <param name="index">Its place in the swarm; each comes from another side.</param>
public sealed class AiComp_GiantHornet(int index) : SummonBehaviour
{
    private enum State { Prepare, Idle, Attacking, AttackOver }

    private const float HuntingRange = 3, FlyOffset = 1.2f, AttackAnimTime = 0.5f, AttackPoint = 0.25f;

    private State _state;
    private float _preAttackTime = 0.5f;
    private Combat? _target;
    /// <summary>
    /// Drawn once for each target and kept until the next hunt, so the hornet moves with its enemy.
    /// </summary>
    private Vector2 followOffset;

    /// <summary>It rides the circle, and the swarm places it.</summary>
    public bool Follow => _state is State.Prepare or State.Idle;

    public override void Initialize() => Entity.PlayAnimation(EntityActionType.Idle, 1);

    public override void Simulate(float timeScale)
    {
        switch (_state)
        {
            case State.Prepare when _preAttackTime > 0:
                _preAttackTime -= Time.FixedDeltaTime * timeScale;
                break;
            case State.Prepare:
                _state = State.Idle;
                break;
            case State.Idle:
                Hunt();
                break;
            case State.Attacking when Entity.CanAttack:
                Attack();
                break;
        }
        // Every state outside the circle has a target: Hunt chooses Attacking only when one was
        // found, and a failed hunt sets Idle together with the null.
        if (!Follow) Position = _target!.GetPosition() + followOffset;
    }

    private void Hunt()
    {
        // Turned upright before the search, so that it is level again when it finds nobody and
        // rejoins the circle.
        Entity.eulerAngles.Z = 0;
        _state = FindEnemy() ? State.Attacking : State.Idle;
    }

    private bool FindEnemy()
    {
        // Measured from the creator, not from the hornet, so it cannot be drawn further and
        // further away.
        List<Combat> near = UnitManager.GetAllEnemies(true).FindAll(enemy => enemy.GetRangeToUnit(Creator) <= HuntingRange);
        _target = GetSkillTarget.AnyOf(near);
        if (_target == null) return false;
        // Each index has its own span of 20 degrees: −30 to −10, −10 to 10 and 10 to 30. Hornets
        // on the same enemy therefore do not cover each other.
        followOffset = RotationUtil.RotateAround(Vector2.Zero, FlyOffset, Chance.Fight.Range(index * 20f - 30, index * 20f - 10));
        Entity.eulerAngles.Z = RotationUtil.LookAtTarget(Vector2.Zero, followOffset);
        return true;
    }

    public override void Attack()
    {
        // CanAttack stays true until the sting, so this state is what keeps Simulate from starting
        // a second attack in between.
        _state = State.AttackOver;
        BattleSound.Play(SoundId.Sting);
        // At an attack speed of 2 the animation ends after 0.25 seconds and the sting comes after
        // 0.125, always halfway.
        float ends = AttackAnimTime / Entity.AtkSpeed, hits = AttackPoint / Entity.AtkSpeed;
        LogUtil.Debug($"{ends} - {hits}    -> {Entity.AtkSpeed}");
        Entity.PlayAnimationEvent(EntityActionType.Attack, ends, Hunt, Entity.AtkSpeed);
        SkillManager.Ins.AddTimingAction(Sting, hits);
    }

    private void Sting()
    {
        // A hunt that finds nobody leaves no target.
        if (_target == null) return;
        Hit(_target);
        Entity.CanAttack = false;
    }
}
