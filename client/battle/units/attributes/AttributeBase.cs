using System.Globalization;
using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>
/// One attribute of a unit: a value that is computed from its sources, and on top of it a bonus by buffs, which a new
/// computation leaves alone. An attribute is either whole or big, and reads 0 as the other.
/// </summary>
/// <remarks>In all formulas the order of multiplying and dividing is part of the balance: every division cuts off.</remarks>
public abstract class AttributeBase(int id)
{
    /// <summary>100 %.</summary>
    protected const int One = PerTenThousand.One;

    /// <summary>Asks for what worn items grant the hero himself.</summary>
    protected const PartnerType Worn = PartnerType.None;

    protected Combat unit = null!;
    protected long bounsValue;
    protected BigInteger bigBounsValue;

    public int Id => id;

    public void SetUnit(Combat owner) => unit = owner;

    public virtual long GetIntValue(bool withBonus) => 0;
    public virtual BigInteger GetBigValue(bool withBonus) => BigInteger.Zero;
    public virtual void SetIntValue(long value) { }
    public virtual void SetBigValue(BigInteger value) { }

    /// <summary>The value with its bonus as the player reads it.</summary>
    public abstract string GetDisplayValue();

    // ---- Formulas

    /// <summary>Computes the value anew; what has no formula for this kind of unit keeps what was written.</summary>
    public void CalculateAttribute()
    {
        switch (unit.unitType, GameRules.player)
        {
            case (UnitTypes.Hero, { } player): CalculateHero(player); break;
            case (UnitTypes.Partner, { } player): CalculatePartner((PartnerEntity)unit, player); break;
            case (UnitTypes.Summons, _): CalculateSummons(); break;
            case (UnitTypes.Enemy, _): CalculateEnemy(); break;
        }
    }

    protected abstract void CalculateHero(PlayerEntity p);

    /// <summary>A companion lives off the hero's attributes; worn items add what they grant its kind.</summary>
    protected virtual void CalculatePartner(PartnerEntity partner, PlayerEntity p) { }

    protected virtual void CalculateSummons() { }
    protected virtual void CalculateEnemy() { }

    protected static HeroEntity? Hero => GameRules.player?.heroEntity;

    /// <summary>A whole attribute of the hero, with its bonus.</summary>
    protected static long OfHero(int attrId) => Hero?.GetIntAttrValue(attrId, true) ?? 0;

    /// <summary>The value with one bonus after the other, each per 10000.</summary>
    protected static long Raised(long value, params ReadOnlySpan<long> bonuses)
    {
        foreach (long bonus in bonuses) value = value * (One + bonus) / One;
        return value;
    }

    // ---- Bonuses

    /// <summary>The share of the bonus that buffs with an end have given.</summary>
    public long PassingBonus { get; set; }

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
    public void ClearBonusVaule() => (bounsValue, bigBounsValue, PassingBonus) = (0, 0, 0);

    protected virtual void OnBonusChange() { }

    // ---- Words for values per 10000

    /// <summary>"12.5%"</summary>
    protected static string AsChance(long value) => (value / 100m).ToString("0.##", CultureInfo.InvariantCulture) + "%";

    /// <summary>"12.50%"</summary>
    protected static string AsPercent(long value) => (value / 100m).ToString("F2", CultureInfo.InvariantCulture) + "%";

    /// <summary>"250.00%", but from ten times on "1.2A%".</summary>
    protected static string AsMultiplier(BigInteger value) =>
        value >= 10 * One ? AttrUtil.Short(value / 100) + "%" : AsPercent((long)value);
}
