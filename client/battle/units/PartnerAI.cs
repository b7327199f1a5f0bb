namespace Kestrune.GamePlay;

/// <summary>Keeps its place beside the hero and shoots at whoever comes within reach.</summary>
public sealed class PartnerAI(PartnerEntity partner) : AIComponent
{
    public override void Simulate()
    {
        if (!partner.IsActive || Hero is not { } hero) return;
        partner.SetPosition(hero.GetPosition() + partner.Offset);
        if (hero.IsMoving)
        {
            PlayOnce(partner, EntityActionType.Walk);
            return;
        }
        if (partner.attackComp is { isAttacking: false } attack && FindTarget() is { } enemy) attack.StartAttackTarget(enemy);
        else PlayOnce(partner, EntityActionType.Idle);
    }

    /// <summary>The first in reach that nobody has dealt with yet, not the nearest.</summary>
    private Combat? FindTarget()
    {
        float range = partner.GetAttackRange();
        for (int i = 0; i < UnitManager.Top; i++)
            if (UnitManager.GetLivingEnemy(i) is { ForeDead: false } enemy && partner.GetRangeToUnit(enemy) <= range) return enemy;
        return null;
    }
}
