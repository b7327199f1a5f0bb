using System.Numerics;

namespace Kestrune.Client;

/// <summary>What something adds to an attribute, in words. Values are per 10000; the colours are for dark grounds.</summary>
internal static class BonusText
{
    private const string Green = "#B5EC10", Red = "#FF0000";

    public static string Value(int attrId, BigInteger value) =>
        AttrUtil.AttrValueShow(attrId, value, PerTenThousand.One, PerTenThousand.One);

    /// <summary>"攻击加成+12%"</summary>
    public static string Line(int attrId, long value) =>
        $"{AttrUtil.AttrName(attrId)}+{Value(attrId, value)}{(attrId == AttrId.BattleTime ? "秒" : "")}";

    /// <summary>The same with the amount in green.</summary>
    public static string Bright(int attrId, long value) => AttrUtil.AttrName(attrId) + Paint(Green, $"+{Value(attrId, value)}");

    /// <summary>The line of all that is owned of a kind.</summary>
    public static string Total(string line) => Paint("#FFFFFF", "拥有属性:") + line;

    /// <summary>How one bonus compares with another; nothing where they are equal.</summary>
    public static string Difference(int attrId, long difference) => difference switch
    {
        > 0 => Paint(Green, $"<size=28>▲</size>{Value(attrId, difference)}"),
        < 0 => Paint(Red, $"<size=28>▼</size>{Value(attrId, difference)}"),
        _ => "",
    };

    private static string Paint(string colour, string text) => $"<color='{colour}'>{text}</color>";
}
