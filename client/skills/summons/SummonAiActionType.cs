namespace Kestrune.Skill.SkillSystem;

/// <summary>What a document calls a summon's behaviour.</summary>
public enum SummonAiActionType
{
    None,
    SmallDrone,
    PeaKing,
    OrangutanCommando,
    BalloonBomb,
    ThunderEjector,
    Destroyer,
    KongKimKing,
    LightningCloud,
    Ghost,
    SliverwingChariot,
    Snowman,
    SelfDestructingSoldier,
}
