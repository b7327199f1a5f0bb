namespace Kestrune.Skill.SkillSystem;

/// <summary>Gives a buff of this skill to whoever acts, never to the target.</summary>
public sealed class AddModifierOperation() : BaseOperation(OperationType.AddModifier)
{
    public int ModifierId { get; set; }

    public override void HandleEvent(SkillSender sender)
    {
        if (sender.Skill != null) sender.Owner.modifierComp?.AddModifier(ModifierId, sender.Skill);
    }
}
