namespace Kestrune.Skill.SkillSystem;

/// <summary>Knocks up the unit that a shot has hit or an effect stands on.</summary>
public sealed class DiaupUnitOperation() : BaseOperation(OperationType.DiaupUnit)
{
    public SkillVector FlyOffset { get; set; }
    public float ShotSpeed { get; set; }

    public override void HandleEvent(SkillSender sender) => sender.Target?.DiaupCombat(FlyOffset.x, FlyOffset.y, ShotSpeed);
}
