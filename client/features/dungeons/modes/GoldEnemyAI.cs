/*
 * Drops any attack and keeps the truck moving ahead on each simulation step until it is dead.
 */
namespace Kestrune.GamePlay;

/// <summary>The cash truck only flees.</summary>
public sealed class GoldEnemyAI(EnemyEntity truck) : AIComponent(AITypes.Enemy)
{
    public override void Simulate()
    {
        if (!truck.IsAlive()) return;
        truck.attackComp?.StopAttack();
        truck.moveComp?.MoveOffset(GameModeBase.Endless);
    }
}
