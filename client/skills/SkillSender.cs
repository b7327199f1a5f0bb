using System.Numerics;

namespace Kestrune.Skill.SkillSystem;

/// <summary>Who does what to whom, handed along with every hit.</summary>
public interface ISkillSender
{
    Combat Owner { get; set; }

    /// <summary>None for a normal attack.</summary>
    SkillEntity? Skill { get; set; }

    Combat? Target { get; set; }
    Vector2 TargetPos { get; set; }
}

/// <summary>Handed on as the value it is: behind its interface it would be garbage with every step of a skill.</summary>
public struct SkillSender(Combat owner, SkillEntity? skill, Combat? target, Vector2 targetPos) : ISkillSender
{
    public Combat Owner { get; set; } = owner;
    public SkillEntity? Skill { get; set; } = skill;
    public Combat? Target { get; set; } = target;
    public Vector2 TargetPos { get; set; } = targetPos;
}
