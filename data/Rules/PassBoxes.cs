namespace Kestrune.Data;

/// <summary>The extra boxes of the battle pass: one for each level's worth of experience past the top level.</summary>
public sealed class PassBoxes(ConfigTables tables)
{
    private readonly int _topLevel = tables.Get<BattlePassRewardsConfigTable>().GetMaxLevel();

    public int LevelExp { get; } = tables.Constants.GetIntValue(ConstantId.PassLevelExp);

    /// <summary>In one season.</summary>
    public int Most { get; } = tables.Constants.GetIntValue(ConstantId.PassMostBoxes);

    /// <summary>The item that pictures a box.</summary>
    public int Item { get; } = tables.Constants.GetIntValue(ConstantId.PassBoxItem);

    public bool IsDue(int exp, int taken) => taken < Most && exp >= LevelExp * (_topLevel + taken);
}
