/*
 * Chooses a format by attribute id and reads the value with its bonus, from the big or the whole
 * side as that id needs. Stored numbers count hundredths of a percent, so 10000 reads as 100%. Ids
 * without a case of their own fall through to a percentage with two decimals.
 */
using System.Globalization;
using System.Numerics;

namespace Kestrune.GamePlay;

/// <summary>How the hero's attributes are written in the attribute panel.</summary>
public static class AttributeText
{
    private const int TooLongForPercent = 100000;

    public static string Of(int id, AttributeBase attribute)
    {
        // 0 for a big attribute, so its cases must ask for the big value.
        long value = attribute.GetIntValue(true);
        // Attack speed is cut, not rounded: 12399 / 100 gives 123, then 1.23.
        return id switch
        {
            AttrId.Attack or AttrId.Hp => AttrUtil.Short(attribute.GetBigValue(true)),
            // A tenth of it comes back every second.
            AttrId.RestoreHp => AttrUtil.ConverBigAttrToDisplay(attribute.GetBigValue(true), 10, 10),
            AttrId.AtkSpeed => (value / 100 / 100m).ToString(CultureInfo.InvariantCulture),
            AttrId.AtkRange => (value / 10000m).ToString("F2", CultureInfo.InvariantCulture),
            AttrId.CritRate => Hundredth(value),
            AttrId.DoubleHitRate or AttrId.TripleHitRate => Hundredth(Math.Min(value, 10000)),
            AttrId.CritDmgPercent => Multiplier(attribute.GetBigValue(true)),
            AttrId.PartnerDmgPercent or AttrId.BaseAtkPercent or AttrId.BaseDmgPercent => Multiplier(value),
            AttrId.MoveSpeed or AttrId.BattleTime or AttrId.EnemyMoveSpPercent or AttrId.HoeMaxAdd =>
                value.ToString(CultureInfo.InvariantCulture),
            _ => Percent(value),
        };
    }

    /// <summary>
    /// Drops trailing zeros: 1250 gives 12.5%, where Percent gives 12.50%.
    /// </summary>
    private static string Hundredth(long value) => (value / 100m).ToString("0.##", CultureInfo.InvariantCulture) + "%";

    private static string Percent(long value) => (value / 100m).ToString("F2", CultureInfo.InvariantCulture) + "%";

    /// <summary>
    /// From 1000% on, the fraction is dropped and the number shortened; only smaller values reach
    /// the cast to long.
    /// </summary>
    private static string Multiplier(BigInteger value) =>
        value >= TooLongForPercent ? AttrUtil.Short(value / 100) + "%" : Percent((long)value);
}
