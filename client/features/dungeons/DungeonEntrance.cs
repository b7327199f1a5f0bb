/*
 * Switches the dungeon panel between the entrances, a dungeon fight and the raid, going by the
 * current GameRules.GameMode. ShowView builds the items on its first call, brings them up to date,
 * subscribes and then asks for the dungeon list. The reply comes back as DUNGEON_LISTUPDATE and
 * refreshes the items. Update handles what changes with time: the escape buttons and the request
 * for a new list once the refill is due.
 */
namespace Kestrune.Client;

/// <summary>The dungeon panel of the main screen: the entrances, or during a fight what it is about and the way out.</summary>
public sealed class DungeonEntrance : UIParts
{
    public RectTransform entranceView = null!;
    public GameObject entranceRoot = null!, battleRoot = null!;
    public CountdownClock RemainTimeText = null!;
    public Text battleText = null!, battleName = null!;
    public DungeonItem[] dungeonItems = [];
    public DungeonHeads battleHeads = null!;
    public RaidPanel jijieRoot = null!;
    public FlagButton btnEscape = null!, btnEscape_Jijie = null!;

    private readonly Subscriptions _subscriptions = new();
    private bool isInit;

    /// <summary>The list has been asked for since the refill's time passed.</summary>
    private bool sendRefresh;

    /// <summary>
    /// Whole seconds, negative once the time has passed. With RefreshTime 1000, a server time of
    /// 1000.7 still gives 0, and 1001 gives -1.
    /// </summary>
    private static double SecondsToRefill => DungeonMgr.Ins.RefreshTime - (long)TimeUtil.ServerTime;

    public void ShowView()
    {
        GameObject.SetActive(true);
        // Has to run before UpdateItems, because it gives each item the DungeonId by which that
        // looks up its data.
        if (!isInit) InitItems();
        PlayerAttrsView.FillLowerHalf(entranceView);
        UpdateItems();
        UpdateLocks();
        ShowFace();

        // Clears the listeners of an earlier ShowView, so that repeated calls do not pile them up.
        _subscriptions.End();
        _subscriptions.Listen(EventID.DUNGEON_LISTUPDATE, UpdateItems);
        _subscriptions.Listen(EventID.GAMEMODE_CHANGE, (GameModeTypes _) => ShowFace());
        _subscriptions.Listen(EventID.MODULE_UNLOCK, (int _) => UpdateLocks());
        DungeonMgr.Ins.ReqDungeonList();
        sendRefresh = false;
    }

    public void HideView()
    {
        GameObject.SetActive(false);
        _subscriptions.End();
    }

    protected override void OnDestroy() => _subscriptions.End();

    private void InitItems()
    {
        isInit = true;
        dungeonItems[0].ShowRows(DungeonConfigTable.Ins.Rows, (item, dungeon) =>
        {
            item.DungeonId = dungeon.TypeId;
            item.InitItem();
        });
        Fill();  // The template has only the first of the items.
        Curtain.Cover(entranceRoot);
        RemainTimeText.Follow(() => SecondsToRefill);
        // The mode is looked up at the tap, so this one listener serves each later fight.
        btnEscape.onClick.SetListener((_, _) => GameRules.GameMode?.EscapeBattle());
        btnEscape_Jijie.onClick.SetListener((_, _) => HeroStageGameMode.Current?.AskToEscape());
    }

    private void UpdateItems()
    {
        foreach (DungeonItem item in dungeonItems) item.UpdateDungeonInfo();
    }

    private void UpdateLocks()
    {
        // Items and config rows are paired by position, so both must be in the same order. Zip
        // stops at the shorter of the two.
        foreach ((DungeonItem item, DungeonConfig dungeon) in dungeonItems.Zip(DungeonConfigTable.Ins.Rows))
        {
            string tips = ModuleLockMgr.Ins.GetModuleLock(dungeon.Module, out bool unLock, out _);
            item.SetUnlock(unLock, tips);
        }
    }

    private void ShowFace()
    {
        bool isFight = GameRules.GameMode is DungeonGameMode;
        bool isRaid = GameRules.GameMode is HeroStageGameMode;
        entranceRoot.SetActive(!isFight && !isRaid);
        jijieRoot.GameObject.SetActive(isRaid);
        battleRoot.SetActive(isFight);
        // The texts come from curDungeonId, which must be set before the mode changes. If it has
        // no row, the former name and heads stay.
        if (isFight && DungeonConfigTable.Ins.Find(DungeonMgr.Ins.curDungeonId) is { } dungeon)
        {
            (battleName.Content, battleText.Content) = (dungeon.DungeonName, dungeon.Desc);
            battleHeads.Show(dungeon);
        }
        EventDispatcher.TriggerEvent(EventID.COMMONUI_REPAIR);
    }

    protected override void Update()
    {
        // CanEscape is read every frame, so the button appears as soon as the mode allows it and
        // goes when the mode ends.
        btnEscape.GameObject.SetActive(GameRules.GameMode is DungeonGameMode { CanEscape: true });
        btnEscape_Jijie.GameObject.SetActive(GameRules.GameMode is HeroStageGameMode { CanEscape: true });
        bool isDue = SecondsToRefill < 0;
        // sendRefresh remembers whether the frame before was already due, so one request goes out
        // per refill. With 1, 0, -1 and -2 seconds left in turn, only -1 sends. A list with a
        // later RefreshTime makes isDue false again and readies the next one.
        if (isDue && !sendRefresh) DungeonMgr.Ins.ReqDungeonList();
        sendRefresh = isDue;
    }
}
