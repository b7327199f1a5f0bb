namespace Kestrune.Client;

/// <summary>The bonuses of collectibles in words, for dark grounds.</summary>
internal static class BonusText
{
    private const int One = 10000;

    public static string Value(int attrId, long value) => AttrUtil.AttrValueShow(attrId, value, One, One);

    public static string Of(CollectibleKind kind, long bonus) =>
        $"{AttrUtil.AttrName(kind.Attribute)}<color='#B5EC10'>+{Value(kind.Attribute, bonus)}</color>";

    public static string Total(CollectibleKind kind, long bonus) =>
        $"<color='#FFFFFF'>拥有属性:</color>{AttrUtil.AttrName(kind.Attribute)}+{Value(kind.Attribute, bonus)}";

    /// <summary>What stands behind a bonus that is compared with another.</summary>
    public static string Difference(CollectibleKind kind, long difference) => difference switch
    {
        > 0 => $"    <color='#B5EC10'><size=28>▲</size>{Value(kind.Attribute, difference)}</color>",
        < 0 => $"    <color='#FF0000'><size=28>▼</size>{Value(kind.Attribute, difference)}</color>",
        _ => "",
    };
}
