using System.Globalization;

namespace Kestrune.Client;

/// <summary>A row's bonus written out in full, where <see cref="AttrUtil"/> would shorten it.</summary>
public static class ExactBonus
{
    private const int PercentType = 0;

    /// <summary>"攻击加成+2.5%"</summary>
    public static string Line(int attrId, long value) => $"{AttrUtil.AttrName(attrId)}+{Value(attrId, value)}";

    public static string Value(int attrId, long value) =>
        attrId == AttrId.AtkSpeed ? Number((decimal)value / PerTenThousand.One)
        : AttributeDescConfigTable.Ins.GetConfigItemById(attrId)?.numberType == PercentType ? Percent(value)
        : Number(value);

    /// <summary>250 per 10000 is "2.5%".</summary>
    public static string Percent(long value) => Number(value / 100m) + "%";

    private static string Number(decimal value) => value.ToString("0.####", CultureInfo.InvariantCulture);
}
