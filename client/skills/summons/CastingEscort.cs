/*
 * Attacks wait for two gates: the end of the birth animation sets IsBorn, and CanAttack, which
 * each cast clears again, spaces them out. At the end of its life, the death animation gets
 * RepEntity as its callback.
 */
namespace Kestrune.Skill.SkillSystem;

/// <summary>A summon that appears, casts its skills whenever its timer allows, and takes its leave.</summary>
public abstract class CastingEscort(float birthTime = 0.3f, float deathTime = 0.3f) : SummonBehaviour
{
    private const float AttackTime = 0.3f;

    protected bool IsBorn { get; private set; }

    public override void Initialize() => Entity.PlayAnimationEvent(EntityActionType.Birth, birthTime, () =>
    {
        IsBorn = true;
        Rest();
    }, 1);

    public override void Simulate(float timeScale)
    {
        if (IsBorn && Entity.CanAttack) Attack();
    }

    public override void Attack()
    {
        Entity.PlayAnimationEvent(EntityActionType.Attack, AttackTime, Rest, 1);
        base.Attack();
    }

    public override void DeActive() => Entity.PlayAnimationEvent(EntityActionType.Death, deathTime, Entity.RepEntity, 1);

    private void Rest()
    {
        // A birth or attack animation may end after the summon has become inactive, which must not
        // start idling then.
        if (Entity.IsActive) Entity.PlayAnimation(EntityActionType.Idle, 1);
    }
}
