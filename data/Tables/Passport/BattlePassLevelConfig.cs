using MessagePack;

namespace Kestrune.Data;

/// <summary>Levels of the battle pass.</summary>
[MessagePackObject(true)]
public sealed class BattlePassLevelConfig : IConfig
{
    public int TypeId;
    public int Level;
    public int LevelExp;  // experience with which the level begins, counted from the start of the season

    public int GetKey() => TypeId;
}

public sealed class BattlePassLevelConfigTable : BaseConfigTable<BattlePassLevelConfigTable, BattlePassLevelConfig>
{
    /// <summary>0 for a level that has no row.</summary>
    public int GetExpByLevel(int level) => Rows.FirstOrDefault(row => row.Level == level)?.LevelExp ?? 0;

    public int LevelAt(int exp) => Rows.Where(row => row.LevelExp <= exp).Max(row => row.Level);
}
