namespace Kestrune.Client;

/// <summary>What a talent, a trait or a necklace grants, in words.</summary>
internal static class AttrLine
{
    public static string Of(int attrId, long value) =>
        $"{AttrUtil.AttrName(attrId)}+{BonusText.Value(attrId, value)}{(attrId == AttrId.BattleTime ? "秒" : "")}";
}
