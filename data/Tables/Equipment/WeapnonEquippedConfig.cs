using MessagePack;

namespace Kestrune.Data;

/// <summary>Bonus of the weapon in hand.</summary>
[MessagePackObject(true)]
public sealed class WeapnonEquippedConfig : IConfig
{
    [RefersTo<ItemConfig>(DropDigits = 3)] public int TypeId;  // weapon and three digits of level
    public int atkPercent;  // per 10000

    public int GetKey() => TypeId;
}

public sealed class WeaponEquippedConfigTable : LevelConfigTable<WeaponEquippedConfigTable, WeapnonEquippedConfig>;
