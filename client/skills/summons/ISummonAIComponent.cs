namespace Kestrune.Skill.SkillSystem;

/// <summary>What a summon does. The unit itself only counts its timers; each has a behaviour of its own.</summary>
public interface ISummonAIComponent
{
    SummonsEntity Entity { get; set; }

    /// <summary>The summon has its creator, attack and skills by now.</summary>
    void Initialize();

    /// <summary>Once a fixed step.</summary>
    void Simulate(float timeScale);

    /// <summary>Only the behaviour itself calls it.</summary>
    void Attack();

    /// <summary>The summon's life has ended.</summary>
    void DeActive();
}
