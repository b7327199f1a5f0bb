namespace Kestrune.Skill.SkillSystem;

/// <summary>One skill of a unit.</summary>
public sealed class SkillEntity
{
    public int Id { get; private set; }

    /// <summary>0 when ready, else casting or cooling down.</summary>
    public int State { get; private set; }

    /// <summary>What the worn necklace adds to its damage, per 10000.</summary>
    public int Necklace_Damage;

    public void Init(SkillConfigData definition, Combat owner) => Id = definition.Id;
    public void SetLevel(int level) { }
    public bool IsCanDeploy() => State == 0;
    public void DeploySkill() { }
    public void Simulate(float timeScale) { }
    public void OnReset() => State = 0;
}
