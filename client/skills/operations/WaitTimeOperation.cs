/*
 * Starting it only hands the time to Wait; Resume then runs the list with the sender it is given.
 */
namespace Kestrune.Skill.SkillSystem;

/// <summary>Goes on after some seconds.</summary>
public sealed class WaitTimeOperation() : BaseOperation(OperationType.WaitTime)
{
    public float WaitTime { get; set; }
    public List<BaseOperation> CallBack { get; set; } = [];

    public override void HandleEvent(SkillSender sender) => Wait(WaitTime, sender);

    protected override void Resume(SkillSender sender) => Run(CallBack, sender);
}
