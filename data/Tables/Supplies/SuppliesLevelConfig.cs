using MessagePack;

namespace Kestrune.Data;

/// <summary>The skill of a supply at a level.</summary>
[MessagePackObject(true)]
public sealed class SuppliesLevelConfig : IConfig
{
    public int TypeId;  // supply and three digits of level
    [RefersTo<SuppliesDetailConfig>] public int SuppliesId;
    public int Level;
    [RefersTo<SkillLevelConfig>] public int SkillId;  // skill and three digits of level

    public int GetKey() => TypeId;
}

public sealed class SuppliesLevelConfigTable() : KeepsakeLevelTable<SuppliesLevelConfigTable, SuppliesLevelConfig>(row => row.SkillId);
