using MessagePack;

namespace Kestrune.Data;

/// <summary>Parameters of a skill at a level.</summary>
[MessagePackObject(true)]
public sealed class SkillLevelConfig : IConfig
{
    public int TypeId;  // skill and three digits of level
    public string? note;  // nothing reads it
    public int skill;
    public int level;
    public int param0;
    public int param1;
    public int param2;
    public int param3;
    public int param4;

    public int GetKey() => TypeId;
}

public sealed class SkillLevelConfigTable : BaseConfigTable<SkillLevelConfigTable, SkillLevelConfig>
{
    private readonly Dictionary<(int Skill, int Level), SkillLevelConfig> _byLevel = [];

    /// <summary>The first row of this level; none, and no word in the log, for a skill without levels.</summary>
    public SkillLevelConfig? GetConfigByLevel(int skillId, int level) => _byLevel.GetValueOrDefault((skillId, level));

    protected override void OnAddConfig(SkillLevelConfig config) => _byLevel.TryAdd((config.skill, config.level), config);
}
