namespace Kestrune.GamePlay;

/// <summary>Walks to where the hero stood when it set off, and attacks as soon as he is within reach.</summary>
public sealed class EnemyAI(EnemyEntity enemy) : AIComponent
{
    public override void Simulate()
    {
        if (!enemy.IsAlive() || enemy.IsDiaup || enemy.attackComp is not { } attack || Hero is not { } hero) return;
        if (attack.isAttacking)
        {
            if (!hero.IsAlive()) attack.StopAttack();
        }
        else if (enemy.GetRangeToUnit(hero) <= enemy.GetAttackRange())
        {
            attack.StartAttackTarget(hero);
        }
        else if (enemy.moveComp is { IsMoving: false } move)
        {
            move.MoveToTargetPos(hero.GetPosition());
        }
    }
}
