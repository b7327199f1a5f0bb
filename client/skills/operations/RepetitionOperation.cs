namespace Kestrune.Skill.SkillSystem;

/// <summary>Runs a list several times, the first at once. A new start takes over a run that has not ended.</summary>
public sealed class RepetitionOperation() : BaseOperation(OperationType.Repetition)
{
    private int _exeCount;
    private SkillSender _sender;

    public ValueSource ExecuteCount { get; set; } = ValueSource.Zero;
    public float Interval { get; set; }
    public List<BaseOperation> OpList { get; set; } = [];

    public override bool KeepsNotes => true;

    public override void HandleEvent(SkillSender sender)
    {
        (_exeCount, _sender) = (ExecuteCount.GetCount(sender.Skill), sender);
        Pass();
    }

    private void Pass()
    {
        if (_exeCount < 1) return;
        Run(OpList, _sender);
        if (--_exeCount >= 1) SkillManager.Ins.AddTimingAction(Pass, Interval);
    }
}
