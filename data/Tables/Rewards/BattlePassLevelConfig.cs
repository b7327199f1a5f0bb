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

public sealed class BattlePassLevelConfigTable : BaseConfigTable<BattlePassLevelConfigTable, BattlePassLevelConfig>;
