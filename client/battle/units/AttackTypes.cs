namespace Kestrune.GamePlay;

/// <summary>How a unit's ordinary blows reach their target.</summary>
public enum AttackTypes
{
    No_Attack,
    Melee_Attack,
    Ranged_Attack,
    Thunder_Attack,
}
