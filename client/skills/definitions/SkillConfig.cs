namespace Kestrune.Skill.SkillSystem;

/// <summary>A document that holds several skills.</summary>
public sealed class SkillConfig
{
    public List<SkillConfigData> AllSkillConfigs = [];

    public SkillConfigData? GetSkillConfig(int id) => AllSkillConfigs.Find(definition => definition.Id == id);
}
