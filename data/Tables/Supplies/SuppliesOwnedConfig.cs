using MessagePack;

namespace Kestrune.Data;

/// <summary>Bonus of every supply owned, and the price of its next level.</summary>
[MessagePackObject(true)]
public sealed class SuppliesOwnedConfig : IConfig
{
    public int TypeId;        // type and three digits of level
    [RefersTo<SuppliesTypeConfig>] public int SuppliesType;
    public int Level;
    public int atkPercent;    // per 10000
    public int hpPercent;     // per 10000
    public string LevelCost;  // cans

    public int GetKey() => TypeId;
}

public sealed class SuppliesOwnedConfigTable : BaseConfigTable<SuppliesOwnedConfigTable, SuppliesOwnedConfig>;
