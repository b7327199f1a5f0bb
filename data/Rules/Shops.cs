namespace Kestrune.Data;

/// <summary>The ids of the shops.</summary>
public static class Shops
{
    public const int Gift = 2601, Limited = 2602, Special = 2603, LeagueDaily = 2604, LeagueSeason = 2605;

    /// <summary>Those of the shop tab, whose goods are <see cref="ShopPack"/>s.</summary>
    public static readonly int[] OfPacks = [Gift, Limited, Special];
}
