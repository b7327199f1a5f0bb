namespace Kestrune.GamePlay;

public enum AttackTypes
{
    No_Attack,
    Melee_Attack,
    Ranged_Attack,
    Thunder_Attack,
}
