namespace Kestrune.Data;

/// <summary>The extra boxes of the battle pass: one for each level's worth of experience past the top level.</summary>
public sealed class PassBoxes(ConfigTables tables)
{
    private const int LevelExpId = 102301, MostId = 102302, ItemIdId = 102303;

    private readonly int _topLevel = tables.Get<BattlePassRewardsConfigTable>().GetMaxLevel();

    public int LevelExp { get; } = tables.Get<InitConfigTable>().GetIntValue(LevelExpId);

    /// <summary>In one season.</summary>
    public int Most { get; } = tables.Get<InitConfigTable>().GetIntValue(MostId);

    /// <summary>The item that pictures a box.</summary>
    public int Item { get; } = tables.Get<InitConfigTable>().GetIntValue(ItemIdId);

    public bool IsDue(int exp, int taken) => taken < Most && exp >= LevelExp * (_topLevel + taken);
}
