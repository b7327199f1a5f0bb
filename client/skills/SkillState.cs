namespace Kestrune.Skill.SkillSystem;

/// <summary>Where a skill is on its way from one cast to the next.</summary>
public enum SkillState
{
    Ready,
    Releasing,
    Cooling,
}
