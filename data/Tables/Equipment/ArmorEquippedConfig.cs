using MessagePack;

namespace Kestrune.Data;

/// <summary>Bonus of the armour worn.</summary>
[MessagePackObject(true)]
public sealed class ArmorEquippedConfig : IConfig
{
    [RefersTo<ItemConfig>(DropDigits = 3)] public int TypeId;  // armour and three digits of level
    public int hpPercent;  // per 10000

    public int GetKey() => TypeId;
}

public sealed class ArmorEquippedConfigTable : LevelConfigTable<ArmorEquippedConfigTable, ArmorEquippedConfig>;
