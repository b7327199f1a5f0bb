namespace Kestrune.Skill.SkillSystem;

/// <summary>A bonus on one attribute.</summary>
public sealed class AttributeModifier() : BaseModifier(ModifierType.Attribute)
{
    private AttributeBonus? _bonus;

    public ApplySystemType ApplySystem { get; set; }

    /// <summary>For which companions a worn item grants it; None for the hero.</summary>
    public PartnerType Partner { get; set; }

    public int Attribute { get; set; }
    public ValueSource Value { get; set; } = ValueSource.Zero;

    public override void InForceModifier() =>
        (_bonus ??= new(Owner, ApplySystem, Attribute, Partner, passes: Entity.CanRemoved)).Set(Value.GetValue(Creator));
    public override void TakeBack() => _bonus?.Set(0);
    protected override void OnUpgrade() => InForceModifier();
}
