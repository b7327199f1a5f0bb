namespace Kestrune.Skill.SkillSystem;

/// <summary>A buff as its skill's document describes it.</summary>
public sealed class ModifierConfigData
{
    /// <summary>The duration of a buff that stays as long as its skill.</summary>
    public const int Forever = -1;

    public int ID { get; set; }
    public ValueSource Duration { get; set; } = new();
    public List<ModifierNode> ModifierList { get; set; } = [];

    public ModifierConfigData Copy() => SkillConfigTools.Copy(this);
}
