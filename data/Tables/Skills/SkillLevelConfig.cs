using MessagePack;

namespace Kestrune.Data;

/// <summary>Parameters of a skill at a level.</summary>
[MessagePackObject(true)]
public sealed class SkillLevelConfig : IConfig
{
    public int TypeId;  // skill and three digits of level
    public string? note;
    public int skill;
    public int level;
    public int param0;
    public int param1;
    public int param2;
    public int param3;
    public int param4;

    public int GetKey() => TypeId;
}

public sealed class SkillLevelConfigTable : BaseConfigTable<SkillLevelConfigTable, SkillLevelConfig>;
