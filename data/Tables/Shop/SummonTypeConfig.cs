using MessagePack;

namespace Kestrune.Data;

/// <summary>The summons.</summary>
[MessagePackObject(true)]
public sealed class SummonTypeConfig : IConfig
{
    public int TypeId;
    public string desc;  // name
    public int LowCount;
    [RefersTo<ItemConfig>] public string LowCost;  // "item_count"
    public int HighCount;
    [RefersTo<ItemConfig>] public string HighCost;  // "item_count"
    public int AdInit;
    public int AdMax;
    public int AdIncre;

    public int GetKey() => TypeId;
}

public sealed class SummonTypeConfigTable : BaseConfigTable<SummonTypeConfigTable, SummonTypeConfig>;
