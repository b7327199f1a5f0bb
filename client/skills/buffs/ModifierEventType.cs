namespace Kestrune.Skill.SkillSystem;

/// <summary>What a buff can hear of.</summary>
[Flags]
public enum ModifierEventType
{
    None = 0,
    OnModifierAdding = 1,
    OnPartnerChanged = 2,
    OnOwnerHit = 4,
    OnBeHurt = 8,
    OnSkillDeploy = 16,
    OnBattleStart = 32,
    OnModifierUpdate = 64,
}
