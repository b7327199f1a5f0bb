namespace Kestrune.GamePlay;

/// <summary>Strikes at the nearest, however far that is, and lets go when the hero walks on.</summary>
public sealed class VirtualHeroAI(VirtualHeroEntity vhero) : EscortAI(vhero, AITypes.VirtualHero)
{
    protected override Combat? FindTarget() => UnitManager.GetCloserEnemy(unit);

    protected override void OnWalk() => unit.attackComp?.StopAttack();
}
