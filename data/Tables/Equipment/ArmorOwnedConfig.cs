using MessagePack;

namespace Kestrune.Data;

/// <summary>Bonus of every armour owned, and the price of its next level.</summary>
[MessagePackObject(true)]
public sealed class ArmorOwnedConfig : IOwnedConfig
{
    [RefersTo<GradeConfig>(DropDigits = 3)] public int TypeId;  // grade and three digits of level
    public long hpPercent;  // per 10000
    public int LevelCost;   // armours of the same kind

    public int GetKey() => TypeId;
    public long GetBonus() => hpPercent;
    public int GetLevelCost() => LevelCost;
}

public sealed class ArmorOwnedConfigTable : LevelConfigTable<ArmorOwnedConfigTable, ArmorOwnedConfig>;
