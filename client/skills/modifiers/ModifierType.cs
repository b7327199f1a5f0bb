/*
 * Each modifier class passes its own value to the base constructor, which shows it as the
 * modifier's type.
 */
namespace Kestrune.Skill.SkillSystem;

/// <summary>The kinds of <see cref="BaseModifier"/>.</summary>
public enum ModifierType
{
    IntervalTrigger,
    SuperiorSkill,
    DeploySkill,
    Attribute,
    CoolingUpgrade,
    EntityScale,
    EntityModel,
    AddAttackByAttribute,
    AlterAttributeByPartner,
    CreateSummonEntity,
    EntityFlash,
    PartnerHalo,
}
