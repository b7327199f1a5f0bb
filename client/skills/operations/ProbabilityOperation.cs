namespace Kestrune.Skill.SkillSystem;

/// <summary>Runs one of two lists by chance.</summary>
public sealed class ProbabilityOperation() : BaseOperation(OperationType.Probability)
{
    /// <summary>A plain percentage, unlike all other values.</summary>
    public ValueSource Value { get; set; } = ValueSource.Zero;

    public List<BaseOperation> SucceedList { get; set; } = [];
    public List<BaseOperation> FailureList { get; set; } = [];

    public override void HandleEvent(SkillSender sender) =>
        Run(Value.GetValue(sender.Skill) >= Chance.Fight.Range(0, 101) ? SucceedList : FailureList, sender);
}
