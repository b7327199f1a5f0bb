namespace Kestrune.Skill.SkillSystem;

public enum SkillState
{
    Ready,
    Releasing,
    Cooling,
}
