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
    /// <summary>The advert that pays for a turn after the free ones.</summary>
    public const int Advert = 11;

    /// <summary>Rows of InitConfig: the turns of a day, and how many of them are free.</summary>
    public const int DailyTurnsId = 9, FreeTurnsId = 23;

    public IReadOnlyList<WheelConfig> GetConfigList() => Rows;
}
