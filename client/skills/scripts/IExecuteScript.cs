namespace Kestrune.Skill.SkillSystem;

/// <summary>Code for one skill's effect. Each run has an object of its own, which lives as long as what it has scheduled.</summary>
public interface IExecuteScript
{
    /// <param name="args">What the document says in <see cref="ExecuteScriptOperation.Params"/>.</param>
    void Initialize(string[]? args) { }

    void HandleEvent(SkillSender sender);
}
