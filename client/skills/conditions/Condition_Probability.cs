namespace Kestrune.Skill.SkillSystem;

/// <summary>Holds by chance at the events that the document names.</summary>
public sealed class Condition_Probability : BaseCondition
{
    /// <summary>Per 10000.</summary>
    public int ProbabilityValue { get; set; }

    public override bool CheckCondition(ModifierEntity entity, int message) =>
        ProbabilityValue >= Chance.Fight.Range(0, PerTenThousand.One + 1);
}
