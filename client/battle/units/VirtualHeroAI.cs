namespace Kestrune.GamePlay;

/// <summary>Walks and stands with the hero.</summary>
public sealed class VirtualHeroAI(VirtualHeroEntity vhero) : AIComponent
{
    public override void Simulate()
    {
        if (!vhero.IsActive || Hero is not { } hero) return;
        vhero.SetPosition(hero.GetPosition() + vhero.Offset);
        if (hero.IsMoving)
        {
            vhero.attackComp?.StopAttack();
            PlayOnce(vhero, EntityActionType.Walk);
            return;
        }
        if (vhero.attackComp is { isAttacking: false } attack && UnitManager.GetCloserEnemy(vhero) is { } enemy) attack.StartAttackTarget(enemy);
        else PlayOnce(vhero, EntityActionType.Idle);
    }
}
