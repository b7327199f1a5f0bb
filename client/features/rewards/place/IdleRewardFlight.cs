namespace Kestrune.Client;

/// <summary>What an idle reward's window shows flies to where it belongs.</summary>
internal static class IdleRewardFlight
{
    private const int MostItemIcons = 10;

    /// <param name="type">The gathered or the extra reward.</param>
    public static void Start(int type, Text coins, int coinIcons, CommonRewardList items)
    {
        FlyIconPool.Fly(ItemId.Coin, coins.Rect.CanvasArea.Center, FlyIconPool.MainCoinPos, coinIcons, null);
        foreach (ItemScript cell in items.Cells)
        {
            int icons = Math.Min(PlaceMgr.Ins.GetRewardCount(type, cell.ItemId), MostItemIcons);
            FlyIconPool.Fly(cell.ItemId, cell.Rect.CanvasArea.Center, FlyIconPool.GetGeneralEndPos(cell.ItemId), icons, null);
        }
    }
}
