namespace Kestrune.GamePlay;

/// <summary>Keeps its place beside the hero, walks with him, and strikes while he stands.</summary>
public abstract class EscortAI(EscortEntity unit, AITypes aiType) : AIComponent(aiType)
{
    protected readonly EscortEntity unit = unit;

    protected abstract Combat? FindTarget();

    /// <summary>The hero is on his way.</summary>
    protected virtual void OnWalk() { }

    public sealed override void Simulate()
    {
        if (!unit.IsActive || Hero is not { } hero) return;
        unit.SetPosition(hero.GetPosition() + unit.Offset);
        if (hero.IsMoving)
        {
            OnWalk();
            PlayOnce(EntityActionType.Walk);
        }
        else if (unit.attackComp is { isAttacking: false } attack && FindTarget() is { } enemy)
        {
            attack.StartAttackTarget(enemy);
        }
        else
        {
            PlayOnce(EntityActionType.Idle);
        }
    }

    /// <summary>A blow under way is not disturbed.</summary>
    private void PlayOnce(string animation)
    {
        if (!unit.IsPlayingAnimation(animation)) unit.PlayAnimation(animation, 1);
    }
}
