namespace Kestrune.GamePlay;

/// <summary>An enemy's ways, but for a pause while it changes shape.</summary>
public sealed class ZombieAI(ZombieEntity zombie) : AIComponent(AITypes.Enemy)
{
    private readonly EnemyAI _usual = new(zombie);

    public override void Simulate()
    {
        // No blow kills it, so nobody may spare one.
        zombie.ForeDead = false;
        if (zombie.IsTransforming || Hero is { } hero && !hero.IsAlive()) zombie.attackComp?.StopAttack();
        else _usual.Simulate();
    }
}
