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

public sealed class SuppliedCostConfigTable : BaseConfigTable<SuppliedCostConfigTable, SuppliedCostConfig>;
