namespace Kestrune.GamePlay;

/// <summary>What part a unit plays in the fight.</summary>
public enum UnitTypes
{
    Hero,
    Partner,
    Summons,
    Enemy,
    VirtualHero,
    Other,
}
