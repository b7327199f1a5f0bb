namespace Kestrune.GamePlay;

/// <summary>Shoots at the first in reach that nobody has dealt with yet, not at the nearest.</summary>
public sealed class PartnerAI(PartnerEntity partner) : EscortAI(partner, AITypes.Partner)
{
    protected override Combat? FindTarget()
    {
        float range = unit.GetAttackRange();
        for (int i = 0; i < UnitManager.Top; i++)
            if (UnitManager.GetLivingEnemy(i) is { ForeDead: false } enemy && unit.GetRangeToUnit(enemy) <= range) return enemy;
        return null;
    }
}
