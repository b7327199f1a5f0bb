/*
 * Matches the skill id that arrives as message against ListenID; a cast of another skill makes the
 * node switch its modifiers off.
 */
namespace Kestrune.Skill.SkillSystem;

/// <summary>Holds when the unit casts a certain skill.</summary>
public sealed class Condition_SkillDeploy : BaseCondition
{
    public const int AnySkill = -1;

    public int ListenID { get; set; }

    protected override ModifierEventType? FixedCareEvent => ModifierEventType.OnSkillDeploy;

    public override bool CheckCondition(ModifierEntity entity, int message) => ListenID == AnySkill || ListenID == message;
}
