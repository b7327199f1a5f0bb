/*
 * Maps each named behaviour type to a new object through one switch. Behaviours keep state for
 * their own summon, such as a target or a timer, so one instance must not serve two summons.
 */
namespace Kestrune.Skill.SkillSystem;

/// <summary>Makes the behaviour that a document names.</summary>
public static class SummonAiFactor
{
    /// <summary>
    /// None and undefined values give null. A new behaviour has no Entity yet: it must be set
    /// before Initialize, since Creator and Position read through it.
    /// </summary>
    public static ISummonAIComponent? GetSummonAiComponent(SummonAiActionType type) => type switch
    {
        SummonAiActionType.SmallDrone => new AiComp_SmallDrone(),
        SummonAiActionType.PeaKing => new AiComp_PeaKing(),
        SummonAiActionType.OrangutanCommando => new AiComp_OrangutanCommando(),
        SummonAiActionType.BalloonBomb => new AiComp_BalloonBomb(),
        SummonAiActionType.ThunderEjector => new AiComp_ThunderEjector(),
        SummonAiActionType.Destroyer => new AiComp_Destroyer(),
        SummonAiActionType.KongKimKing => new AiComp_KongKimKing(),
        SummonAiActionType.LightningCloud => new AiComp_LightningCloud(),
        SummonAiActionType.Ghost => new AiComp_Ghost(),
        SummonAiActionType.SliverwingChariot => new AiComp_SliverWingChariot(),
        SummonAiActionType.Snowman => new AiComp_Snowman(),
        SummonAiActionType.SelfDestructingSoldier => new AiComp_ZiBaoBing(),
        _ => null,
    };
}
