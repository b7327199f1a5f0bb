namespace Kestrune.Data;

/// <summary>One level of a weapon, armour, companion or skill of some grade.</summary>
public interface IOwnedConfig : IConfig
{
    /// <summary>What owning it grants, per 10000.</summary>
    long GetBonus();

    /// <summary>The copies that the next level takes.</summary>
    int GetLevelCost();
}
