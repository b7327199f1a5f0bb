namespace Kestrune.Skill.SkillSystem;

/// <summary>Which units a skill or shot can meet.</summary>
[Flags]
public enum TargetEntityType
{
    None = 0,
    Hero = 1,
    Enemy = 2,
    Partner = 4,
    Summoner = 8,
    All = 15,
}
