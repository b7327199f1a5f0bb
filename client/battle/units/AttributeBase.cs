using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>
/// One attribute of a unit: a value that is computed from its sources, and on top of it a bonus by buffs, which a new
/// computation leaves alone. An attribute is either whole or big, and reads 0 as the other.
/// </summary>
public abstract class AttributeBase(Combat unit, int id)
{
    protected readonly Combat unit = unit;
    protected readonly int id = id;
    protected long bounsValue;
    protected BigInteger bigBounsValue;

    public virtual long GetIntValue(bool withBonus) => 0;
    public virtual BigInteger GetBigValue(bool withBonus) => BigInteger.Zero;
    public virtual void SetIntValue(long value) { }
    public virtual void SetBigValue(BigInteger value) { }

    /// <summary>Computes the value anew; what has no formula for this kind of unit keeps what was written.</summary>
    public abstract void CalculateAttribute();

    /// <summary>The value with its bonus as the player reads it.</summary>
    public string GetDisplayValue() => AttributeText.Of(id, this);

    public long GetBonusValue() => bounsValue;
    public BigInteger GetBigBonusValue() => bigBounsValue;

    public void AddBonusValue(long count)
    {
        bounsValue += count;
        OnBonusChange();
    }

    public void SubtractBonusVaule(long count) => AddBonusValue(-count);

    public void AddBigBonusValue(BigInteger count)
    {
        bigBounsValue += count;
        OnBonusChange();
    }

    public void SubtractBigBonusVaule(BigInteger count) => AddBigBonusValue(-count);

    /// <summary>Drops both bonuses, and tells nobody.</summary>
    public void ClearBonusVaule() => (bounsValue, bigBounsValue) = (0, 0);

    /// <summary>The companions' multipliers reach them at once.</summary>
    private void OnBonusChange()
    {
        if (id is AttrId.PartnerDmgPercent or AttrId.PartnerAtkSpPercent) GameRules.CalculateAllPartnerAttr();
    }
}

public sealed class IntAttribute(Combat unit, int id) : AttributeBase(unit, id)
{
    private long intValue;

    public override long GetIntValue(bool withBonus) => withBonus ? intValue + bounsValue : intValue;
    public override void SetIntValue(long value) => intValue = value;

    public override void CalculateAttribute() => intValue = unit.unitType switch
    {
        UnitTypes.Hero when GameRules.player is { } player => HeroAttributes.Int(id, player),
        UnitTypes.Partner when GameRules.player is { heroEntity: { } hero } player =>
            PartnerAttributes.Int(id, (PartnerEntity)unit, hero, player),
        UnitTypes.Summons when GameRules.player is { heroEntity: { } hero } => OtherAttributes.OfSummon(id, hero),
        UnitTypes.Enemy => OtherAttributes.OfEnemy(id, unit, GameRules.player?.heroEntity),
        _ => null,
    } ?? intValue;
}

public sealed class BigAttribute(Combat unit, int id) : AttributeBase(unit, id)
{
    private BigInteger bigValue;

    // Without a bonus there is nothing to add, and nothing to allocate.
    public override BigInteger GetBigValue(bool withBonus) =>
        withBonus && (bounsValue != 0 || !bigBounsValue.IsZero) ? bigValue + bounsValue + bigBounsValue : bigValue;

    public override void SetBigValue(BigInteger value) => bigValue = value;

    public override void CalculateAttribute() => bigValue = unit.unitType switch
    {
        UnitTypes.Hero when GameRules.player is { } player => HeroAttributes.Big(id, player),
        UnitTypes.Partner when GameRules.player is { heroEntity: { } hero } player =>
            PartnerAttributes.Big(id, (PartnerEntity)unit, hero, player),
        UnitTypes.Summons when id == AttrId.CritDmgPercent => GameRules.player?.heroEntity?.GetBigAttrValue(id, true),
        UnitTypes.Enemy when id == AttrId.Attack => OtherAttributes.EnemyAttack(unit, GameRules.player?.heroEntity),
        _ => null,
    } ?? bigValue;
}
