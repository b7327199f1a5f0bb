namespace Kestrune.Skill.SkillSystem;

/// <summary>Hands another buff of the same skill to the companions of some kinds who are there when it is switched on.</summary>
public sealed class PartnerHaloModifier() : BaseModifier(ModifierType.PartnerHalo)
{
    private bool _isGiven;

    public PartnerType PartnerType { get; set; }
    public int ModifierId { get; set; }

    private IEnumerable<ModifierComponent> Bearers =>
        Companions.Of(PartnerType).Select(it => it.modifierComp).OfType<ModifierComponent>();

    public override void InForceModifier()
    {
        _isGiven = true;
        foreach (ModifierComponent buffs in Bearers)
            if (!buffs.ContainsModifier(ModifierId)) buffs.AddModifier(ModifierId, Creator);
    }

    public override void TakeBack()
    {
        if (!_isGiven) return;
        _isGiven = false;
        foreach (ModifierComponent buffs in Bearers) buffs.RemoveSkill(Creator.Id);
    }

    protected override void OnUpgrade()
    {
        foreach (ModifierComponent buffs in Bearers) buffs.SkillUpgrade(Creator.Id);
    }
}
