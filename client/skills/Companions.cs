namespace Kestrune.Skill.SkillSystem;

/// <summary>The companions in the fight, in the order of their places.</summary>
public static class Companions
{
    public static List<PartnerEntity> Present => GameRules.Partners.FindAll(partner => partner.HasPartner);

    /// <summary>Those who belong to one of these kinds. One without a kind belongs to none, not even to All.</summary>
    public static List<PartnerEntity> Of(PartnerType kinds) =>
        Present.FindAll(partner => FlagsUtil.HasUnite(partner.PartnerType, kinds));
}
