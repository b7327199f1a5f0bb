using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>A necklace as a cell of the bag; its bar is how far it was strengthened.</summary>
internal static class NecklaceTiles
{
    public static void Show(this ItemTileParts tile, NecklaceObj necklace, Action<int> onClick)
    {
        tile.Show(necklace.ConfigId, necklace.Level);
        tile.ShowCopies(necklace.StrengthenLevel, NecklacePowderConfigTable.Ins.GetTopLevel(necklace.Grade));
        tile.TileLevel.Content = $"lv.{necklace.Level}";
        tile.TileCopies.Content = $"+{necklace.StrengthenLevel}";
        tile.Button.Flag = $"{necklace.NecklaceId}";
        tile.Button.onClick.SetListener((_, _) => onClick(necklace.NecklaceId));
    }
}
