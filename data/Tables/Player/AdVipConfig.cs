using MessagePack;

namespace Kestrune.Data;

/// <summary>Levels reached by watching adverts.</summary>
[MessagePackObject(true)]
public sealed class AdVipConfig : IConfig
{
    public int TypeId;      // level
    public int atkPercent;  // bonus per 10000
    public int hpPercent;   // bonus per 10000
    public int exp;         // experience of a full level

    public int GetKey() => TypeId;
}

public sealed class AdVipConfigTable : BaseConfigTable<AdVipConfigTable, AdVipConfig>;
