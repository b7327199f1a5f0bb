namespace Kestrune.Skill.SkillSystem;

/// <summary>What a summon does.</summary>
public interface ISummonAIComponent
{
    SummonsEntity Entity { get; set; }
    void Initialize();

    /// <summary>Once a fixed step.</summary>
    void Simulate(float timeScale);

    /// <summary>Ends it and hands it back.</summary>
    void DeActive();
}
