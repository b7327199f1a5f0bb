using System.Numerics;
using MessagePack;

namespace Kestrune.Data;

/// <summary>A star's level, from 0 to its highest: what it yields, and the price of the next.</summary>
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

public sealed class StarLevelConfigTable : BaseConfigTable<StarLevelConfigTable, StarLevelConfig>
{
    public StarLevelConfig GetConfig(int starId, int level) => FindOrBelow(LevelKey.Of(starId, level));

    /// <summary>From this level to the next.</summary>
    public BigInteger GetPrice(int starId, int level) => BigInteger.Parse(GetConfig(starId, level).CostValue);
}
