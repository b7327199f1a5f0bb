namespace Kestrune.GamePlay;

/// <summary>Keeps its place beside the running hero and strikes on the way.</summary>
public sealed class GoldPartnerAI(PartnerEntity partner) : AIComponent(AITypes.Partner)
{
    public override void Simulate()
    {
        if (!partner.IsActive || Hero is not { } hero) return;
        partner.SetPosition(hero.GetPosition() + partner.Offset);
        if (hero.IsMoving && !partner.IsPlayingAnimation(EntityActionType.Walk)) partner.PlayAnimation(EntityActionType.Walk, 1);
        if (partner.attackComp is { isAttacking: false } attack) attack.StartAttackTarget(UnitManager.GetCloserEnemy(partner));
    }
}
