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
    public int AdInit;   // size of the first advert draw
    public int AdMax;    // and of the largest
    public int AdIncre;  // each is so much larger than the one before

    public int GetKey() => TypeId;
}

public sealed class SummonTypeConfigTable : BaseConfigTable<SummonTypeConfigTable, SummonTypeConfig>;
