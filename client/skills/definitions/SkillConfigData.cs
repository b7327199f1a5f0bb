namespace Kestrune.Skill.SkillSystem;

/// <summary>What a skill is and does: one document of content/SkillLogic.</summary>
public sealed class SkillConfigData
{
    public int Id { get; set; } = 10000;

    /// <summary>Seconds of cool-down and of release. A row of <see cref="SkillDetailConfig"/> replaces both, and the grade.</summary>
    public float Cd { get; set; } = 1;
    public float SpellTime { get; set; } = 1;
    public int Quality { get; set; }

    /// <summary>The point that a cast aims at, seen from the caster.</summary>
    public SkillVector SpellPos { get; set; }

    public List<BaseOperation> OperationList { get; set; } = [];
    public List<ModifierConfigData> ModifierConfig { get; set; } = [];

    public SkillConfigData Copy() => SkillConfigTools.Copy(this);
}
