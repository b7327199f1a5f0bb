namespace Kestrune.Skill.SkillSystem;

/// <summary>The companions in the fight, as skills ask for them.</summary>
public static class Companions
{
    /// <summary>Those who belong to one of these kinds, in the order of their places.</summary>
    public static List<PartnerEntity> Of(PartnerType kinds) => GameRules.Partners.FindAll(partner =>
        partner.HasPartner && (kinds == PartnerType.All || FlagsUtil.HasUnite(partner.PartnerType, kinds)));
}
