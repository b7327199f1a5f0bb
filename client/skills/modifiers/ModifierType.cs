namespace Kestrune.Skill.SkillSystem;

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
