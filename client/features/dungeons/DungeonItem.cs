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

    private DungeonConfig Row { get; set; } = null!;

    public void InitItem(DungeonConfig dungeon)
    {
        Row = dungeon;
        place.Show(Row.Art);
        master.Figure = Row.Figure;
        // The window decides about the advert.
        btnEnterGreen.onClick.SetListener(OpenWindow);
        btnEnterBlue.onClick.SetListener(OpenWindow);
        dungeonName.Content = Row.DungeonName;
        resIcon.SetIconKey(ItemConfigTable.Ins.GetItemIcon(Row.ShowIcon));
        rescItem.Init(ItemConfigTable.Ins.GetItemIcon(Row.TicketId));
    }

    private void OpenWindow(string flag, GameObject button) => UIRoot.ShowUI<DungeonUIView>(Row.TypeId);

    public void UpdateDungeonInfo()
    {
        if (!DungeonMgr.Ins.DungeonDic.TryGetValue(Row.TypeId, out Protocol.DungeonDetail? dungeon)) return;
        btnEnterGreen.GameObject.SetActive(dungeon.RemainKeys != 0);
        btnEnterBlue.GameObject.SetActive(dungeon.RemainKeys == 0);
        btnEnterBlue.ShowUsable(DungeonMgr.Ins.GetTicketAdsLeft(Row.TypeId) > 0);
        rescItem.ShowTickets(Row);
    }

    public void UpdateLock()
    {
        string tips = ModuleLockMgr.Ins.GetModuleLock(Row.Module, out bool unLock, out _);
        lockGo.SetActive(!unLock);
        lockTips.Content = tips;
    }
}
