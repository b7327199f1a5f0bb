namespace Kestrune.GamePlay;

public enum UnitTypes
{
    Hero,
    Partner,
    Summons,
    Enemy,
    VirtualHero,
    Other,
}
