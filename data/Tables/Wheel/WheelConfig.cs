using MessagePack;

namespace Kestrune.Data;

/// <summary>Slots of the lucky wheel, in their order round it.</summary>
[MessagePackObject(true)]
public sealed class WheelConfig : IConfig
{
    public int TypeId;
    [RefersTo<ItemConfig>] public string ItemID;  // "item_count"
    public int Weight;

    public int GetKey() => TypeId;
}

public sealed class WheelConfigTable : BaseConfigTable<WheelConfigTable, WheelConfig>
{
    public IReadOnlyList<WheelConfig> GetConfigList() => Rows;
}
