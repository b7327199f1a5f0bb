using System.Globalization;

namespace Kestrune.GamePlay;

/// <summary>An attribute that fits into 64 bits: a rate, a speed, a range or a time, each per 10000.</summary>
public abstract class IntAttribute(int id) : AttributeBase(id)
{
    protected long intValue;

    protected long WithBonus => intValue + bounsValue;

    public override long GetIntValue(bool withBonus) => withBonus ? WithBonus : intValue;
    public override void SetIntValue(long value) => intValue = value;
    public override string GetDisplayValue() => WithBonus.ToString(CultureInfo.InvariantCulture);
}

/// <summary>One that the player reads as a percentage.</summary>
public abstract class PercentAttribute(int id) : IntAttribute(id)
{
    public override string GetDisplayValue() => AsPercent(WithBonus);
}

/// <summary>A factor that only the hero can raise: for everybody else it is 100 %.</summary>
public abstract class HeroFactor(int id) : PercentAttribute(id)
{
    protected override void CalculatePartner(PartnerEntity partner, PlayerEntity p) => intValue = One;
    protected override void CalculateSummons() => intValue = One;
    protected override void CalculateEnemy() => intValue = One;
}
