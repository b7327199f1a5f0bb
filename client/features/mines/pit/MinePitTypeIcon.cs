namespace Kestrune.Client;

/// <summary>The pictures of the pit's ground.</summary>
public static class MinePitTypeIcon
{
    private static readonly string[] Earth = ["UIAssets/Atlas/Mine[mine_earth]", "UIAssets/Atlas/Mine[mine_earth2]"];
    private static readonly string[] Stone = ["UIAssets/Atlas/Mine[mine_stone]", "UIAssets/Atlas/Mine[mine_stone2]"];

    /// <summary>One of the two looks of a solid cell, by chance.</summary>
    public static string GetSprite(int type) => (type == PitGrid.Stone ? Stone : Earth)[Chance.Looks.Range(0, 2)];

    /// <summary>A roof casts a shadow, and a floor catches the light.</summary>
    public static string GetTopLine(int type, int typeAbove) =>
        PitGrid.IsOpen(type) ? "UIAssets/Atlas/Mine[mine_line_roof]"
        : PitGrid.IsOpen(typeAbove) ? "UIAssets/Atlas/Mine[mine_line_floor]"
        : "UIAssets/Atlas/Mine[mine_line]";
}
