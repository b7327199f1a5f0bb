namespace Kestrune.Skill;

/// <summary>A unit's buffs. It hears of everything that may set one off.</summary>
public sealed class ModifierComponent
{
    public void Initialize(Combat unit) { }
    public void Simulate(float timeScale) { }

    /// <param name="all">Also those without an end.</param>
    public void OnReset(bool all) { }

    public void Deactive() { }
    public void OnOwnerHit() { }
    public void OnBeHurt() { }
    public void OnSkillDeploy(int skillId) { }
    public void OnPartnerChanged() { }
    public void RemoveSkill(int skillId) { }
    public void SkillUpgrade(int skillId) { }
}
