namespace Kestrune.Skill.SkillSystem;

/// <summary>What a skill is and does.</summary>
public sealed class SkillConfigData
{
    public int Id;
}

/// <summary>All skills by id.</summary>
public static class SkillLogicConfig
{
    /// <summary>A copy of the definition, none when there is no such skill.</summary>
    public static SkillConfigData? GetConfigItemById(int id) => null;
}
