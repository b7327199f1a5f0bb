using System.Xml.Serialization;

namespace Kestrune.Skill.SkillSystem;

/// <summary>One effect of a buff. Its public properties are the elements of its document; a new kind is listed here.</summary>
[XmlInclude(typeof(AttributeModifier)), XmlInclude(typeof(AlterAttributeByPartnerModifier))]
[XmlInclude(typeof(AddAttackByAttributeModifier)), XmlInclude(typeof(PartnerHaloModifier))]
[XmlInclude(typeof(CoolingUpgradeModifier)), XmlInclude(typeof(SuperiorSkillModifier)), XmlInclude(typeof(DeploySkillModifier))]
[XmlInclude(typeof(IntervalTriggerModifier)), XmlInclude(typeof(CreateSummonEntityModifier))]
[XmlInclude(typeof(EntityFlashModifier)), XmlInclude(typeof(EntityScaleModifier)), XmlInclude(typeof(EntityModelModifier))]
public abstract class BaseModifier(ModifierType type)
{
    public ModifierType Type => type;

    [XmlIgnore]
    public bool IsActive { get; set; }

    protected ModifierEntity Entity { get; private set; } = null!;

    /// <summary>Who carries the buff, and the skill whose level its values are read with.</summary>
    protected Combat Owner => Entity.Owner;
    protected SkillEntity Creator => Entity.Creator;

    public virtual void Initialize(ModifierEntity entity) => (Entity, IsActive) = (entity, false);

    /// <summary>Its node's condition holds, perhaps once more: what lasts must not add up.</summary>
    public virtual void InForceModifier() { }

    /// <summary>It was on, and the condition fails or the buff ends.</summary>
    public virtual void InvalidModifier() => TakeBack();

    /// <summary>
    /// Undoes whatever it still gives, and nothing when it gives nothing. A buff that leaves asks this of all its modifiers,
    /// since an upgrade or an interval trigger lets one give without being on.
    /// </summary>
    public virtual void TakeBack() { }

    /// <summary>One step while it is on.</summary>
    public virtual void Simulate(float timeScale) { }

    public void UpgradeModifier() => OnUpgrade();

    /// <summary>The skill has a new level; comes whether the modifier is on or not.</summary>
    protected virtual void OnUpgrade() { }
}
