using MessagePack;

namespace Kestrune.Data;

/// <summary>Price of a star's next level.</summary>
[MessagePackObject(true)]
public sealed class StarLevelConfig : IConfig
{
    [RefersTo<StarListConfig>(DropDigits = 3)] public int TypeId;  // star and three digits of level
    [RefersTo<StarListConfig>] public int StarId;
    public int StarLevel;
    public string CostValue;
    public int MinePerTime;  // produced in one period

    public int GetKey() => TypeId;
}

public sealed class StarLevelConfigTable : BaseConfigTable<StarLevelConfigTable, StarLevelConfig>;
