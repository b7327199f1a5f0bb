using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>Walks to where the hero stood when it set off, and attacks as soon as he is within reach.</summary>
public sealed class EnemyAI(EnemyEntity enemy) : AIComponent(AITypes.Enemy)
{
    private const float InLane = 0.05f;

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
            move.MoveToTargetPos(NextStop(hero.GetPosition()));
        }
    }

    /// <summary>One of a wave first slants into its lane, and then keeps to it.</summary>
    private Vector2 NextStop(Vector2 hero)
    {
        if (enemy.Lane is not { } lane) return hero;
        Vector2 at = enemy.GetPosition();
        float aside = MathF.Abs(lane - at.Y);
        return new Vector2(aside > InLane ? at.X + MathF.CopySign(aside, hero.X - at.X) : hero.X, lane);
    }
}
