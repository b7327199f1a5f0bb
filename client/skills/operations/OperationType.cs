/*
 * Operations pass one of these to the BaseOperation constructor. The numbers follow the order, so
 * a member put in between shifts those after it.
 */
namespace Kestrune.Skill.SkillSystem;

/// <summary>The kinds of <see cref="BaseOperation"/>.</summary>
public enum OperationType
{
    BezierProjectile,
    LineProjectile,
    Damage,
    Repetition,
    Probability,
    WaitTime,
    SummonEntity,
    AddModifier,
    GenerateEffect,
    ExecuteScript,
    AutoCruiseProjectile,
    DiaupUnit,
    GravityProjectile,
    ReplyHealth,
    PlayAudioClip,
}
