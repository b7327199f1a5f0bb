namespace Kestrune.Skill.SkillSystem;

/// <summary>A bonus on one attribute for each companion of some kinds. They are counted whenever it is switched on.</summary>
public sealed class AlterAttributeByPartnerModifier() : BaseModifier(ModifierType.AlterAttributeByPartner)
{
    private AttributeBonus? _bonus;

    public ApplySystemType ApplySystem { get; set; }
    public PartnerType PartnerType { get; set; }
    public int Attribute { get; set; }
    public ValueSource Value { get; set; } = ValueSource.Zero;

    public override void InForceModifier() =>
        (_bonus ??= new(Owner, ApplySystem, Attribute, PartnerType.None))
            .Set((long)Companions.Of(PartnerType).Count * Value.GetValue(Creator));

    public override void TakeBack() => _bonus?.Set(0);
    protected override void OnUpgrade() => InForceModifier();
}
