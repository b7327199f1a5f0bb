namespace Kestrune.Client;

/// <summary>The bonus of treasures and supplies in words.</summary>
internal static class KeepsakeText
{
    /// <summary>Attack and health rise alike, so one number stands for both.</summary>
    public static string Bonus(long value) =>
        $"{AttrUtil.AttrName(SuppliesOwnedConfigTable.AttrId1)}&{AttrUtil.AttrName(SuppliesOwnedConfigTable.AttrId2)}" +
        $"+{BonusText.Value(SuppliesOwnedConfigTable.AttrId1, value)}";

    /// <summary>Of all that is owned, for a dark ground.</summary>
    public static string Total(long value) => BonusText.Total(Bonus(value));
}
