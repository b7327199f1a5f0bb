namespace Kestrune.Skill.SkillSystem;

/// <summary>Holds at each of the events that the document names.</summary>
public sealed class Condition_AnyEvent : BaseCondition
{
    public override bool CheckCondition(ModifierEntity entity, int message) => true;
}
