using System.Numerics;

namespace Kestrune.Skill.SkillSystem;

public enum NeedAttributeType { HealthPoint, CritRate }

/// <summary>Adds the unit's full health to its attack, or its critical rate above a mark to its attack in percent.</summary>
public sealed class AddAttackByAttributeModifier() : BaseModifier(ModifierType.AddAttackByAttribute)
{
    private bool _addEvent;
    private BigInteger _bigIntCache;
    private AttributeBonus? _percent;

    public NeedAttributeType Attribute { get; set; }

    /// <summary>The mark for the critical rate.</summary>
    public ValueSource CompareValue { get; set; } = ValueSource.Zero;

    public override void InForceModifier()
    {
        if (!_addEvent) EventDispatcher.AddEventListener<string>(EventID.ATTR_CHANGE, AttrChange);
        _addEvent = true;
        Give();
    }

    /// <summary>Deaf to "All": its own bonus has everything computed anew, which would call it again.</summary>
    private void AttrChange(string name)
    {
        if (name == (Attribute == NeedAttributeType.HealthPoint ? "hp" : "critRate")) Give();
    }

    private void Give()
    {
        if (Attribute == NeedAttributeType.HealthPoint)
        {
            SetAttack(Owner.GetBigAttrValue(AttrId.Hp, true));
            return;
        }
        _percent ??= new(Owner, ApplySystemType.SuppliesesSystem, AttrId.AtkPercent, PartnerType.None);
        _percent.Set(Math.Max(0, Owner.GetIntAttrValue(AttrId.CritRate, true) - CompareValue.GetValue(Creator)));
    }

    private void SetAttack(BigInteger bonus)
    {
        Owner.attrComp.GetAttributeById(AttrId.Attack)!.AddBigBonusValue(bonus - _bigIntCache);
        _bigIntCache = bonus;
    }

    public override void TakeBack()
    {
        if (!_addEvent) return;
        _addEvent = false;
        EventDispatcher.RemoveEventListener<string>(EventID.ATTR_CHANGE, AttrChange);
        SetAttack(0);
        _percent?.Set(0);
    }

    protected override void OnUpgrade()
    {
        if (IsActive) Give();
    }
}
