using MessagePack;

namespace Kestrune.Data;

/// <summary>Price of the next supply found.</summary>
[MessagePackObject(true)]
public sealed class SuppliedCostConfig : IConfig
{
    public int TypeId;   // how many are owned then
    public string Cost;  // cans

    public int GetKey() => TypeId;
}

public sealed class SuppliedCostConfigTable : BaseConfigTable<SuppliedCostConfigTable, SuppliedCostConfig>
{
    /// <summary>For a player who owns so many; 0 without a row.</summary>
    public long GetCost(int curCount) => Find(curCount + 1) is { } row ? long.Parse(row.Cost) : 0;
}
