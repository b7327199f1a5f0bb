using MessagePack;

namespace Kestrune.Data;

/// <summary>Bonus of every skill owned, and the price of its next level.</summary>
[MessagePackObject(true)]
public sealed class SkillOwnedConfig : IOwnedConfig
{
    [RefersTo<GradeConfig>(DropDigits = 3)] public int TypeId;  // grade and three digits of level
    public long atkPercent;  // per 10000
    public int LevelCost;    // skills of the same kind

    public int GetKey() => TypeId;
    public long GetBonus() => atkPercent;
    public int GetLevelCost() => LevelCost;
}

public sealed class SkillOwnedConfigTable : LevelConfigTable<SkillOwnedConfigTable, SkillOwnedConfig>;
