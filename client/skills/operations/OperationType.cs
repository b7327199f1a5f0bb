namespace Kestrune.Skill.SkillSystem;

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
