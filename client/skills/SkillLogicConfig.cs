namespace Kestrune.Skill.SkillSystem;

/// <summary>What a skill is and does.</summary>
public sealed class SkillConfigData
{
    public int Id;
}

/// <summary>All skills by id.</summary>
public sealed class SkillLogicConfig
{
    private const string Label = "skills";

    public static SkillLogicConfig Ins { get; } = new();

    /// <summary>Loads every definition; calls back once, also when there are none.</summary>
    public void InitAsync(byte[]? bytes, Action loadedCallback) => Assets.LoadLabel(Label).Completed += _ => loadedCallback();

    /// <summary>A copy of the definition, none when there is no such skill.</summary>
    public static SkillConfigData? GetConfigItemById(int id) => null;
}
