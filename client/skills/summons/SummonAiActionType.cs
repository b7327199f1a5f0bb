namespace Kestrune.Skill.SkillSystem;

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
