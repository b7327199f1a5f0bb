/*
 * Fills one dungeon's banner and keeps its tickets and lock up to date. DungeonId has to be set
 * before InitItem, since the art, name and icons come from the config row it names. Both buttons
 * open the same window; which one shows depends on the tickets left.
 */
namespace Kestrune.Client;

/// <summary>One dungeon's banner on the panel.</summary>
public sealed class DungeonItem : UIParts
{
    public Image place = null!;
    public FigureImage master = null!;
    public FlagButton btnEnterGreen = null!, btnEnterBlue = null!;
    public IconImage resIcon = null!;
    public Text dungeonName = null!, lockTips = null!;
    public RescItemScript rescItem = null!;
    public GameObject lockGo = null!;

    public int DungeonId;

    /// <summary>
    /// Looked up anew at each use; DungeonId must name an existing row.
    /// </summary>
    private DungeonConfig Row => DungeonConfigTable.Ins.GetConfigItemById(DungeonId)!;

    public void InitItem()
    {
        place.Show(Row.Art);
        master.Figure = Row.Figure;
        // The window decides about the advert.
        btnEnterGreen.onClick.SetListener(OpenWindow);
        btnEnterBlue.onClick.SetListener(OpenWindow);
        dungeonName.Content = Row.DungeonName;
        resIcon.SetIconKey(ItemConfigTable.Ins.GetItemIcon(Row.ShowIcon));
        rescItem.Init(ItemConfigTable.Ins.GetItemIcon(Row.TicketId));
    }

    private void OpenWindow(string flag, GameObject button) => UIRoot.ShowUI<DungeonUIView>(DungeonId);

    public void UpdateDungeonInfo()
    {
        // Until the server's list has named this dungeon, the banner stays as it is.
        if (!DungeonMgr.Ins.DungeonDic.TryGetValue(DungeonId, out Protocol.DungeonDetail? dungeon)) return;
        btnEnterGreen.GameObject.SetActive(dungeon.RemainKeys != 0);
        btnEnterBlue.GameObject.SetActive(dungeon.RemainKeys == 0);
        // With no ticket left, the blue button replaces the green one and looks usable only while
        // adverts for a ticket remain.
        btnEnterBlue.ShowUsable(DungeonMgr.Ins.GetTicketAdsLeft(DungeonId) > 0);
        rescItem.ShowTickets(Row);
    }

    public void SetUnlock(bool unLock, string tips)
    {
        lockGo.SetActive(!unLock);
        lockTips.Content = tips;
    }
}
