using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>A collection that is worn in several slots, each behind a gate of its own: companions and skills.</summary>
public abstract class SlotMgr<TMgr, TItem>(int category, int attributesEvent, SlotEvents events)
    : CollectibleMgr<TMgr, TItem>(attributesEvent)
    where TMgr : SlotMgr<TMgr, TItem>, new()
    where TItem : class, ICollectedItem
{
    /// <summary>The slots before it are presented by the tutorial.</summary>
    private const int FirstPresentedSlot = 2;

    public CollectibleKind Kind { get; } = new(ConfigTables.Client, category);
    public SlotEvents Events => events;

    /// <summary>The item in each slot, 0 for none. Empty before the first list.</summary>
    public IReadOnlyList<int> Dresses { get; private set; } = [];

    /// <summary>The panel is to open for a new slot when the main screen is free: now it would close what nobody has read.</summary>
    private bool _isPutOff;

    /// <summary>The slot whose opening the panel has yet to show, or −1.</summary>
    public int WaitUnlockSlotIndex { get; set; } = -1;

    /// <summary>The views of its panel, which stay when a new slot is presented.</summary>
    protected abstract string[] PanelViews { get; }

    public override void AddEvent()
    {
        Listen(EventID.ROLE_ENTER_GAME, WatchGates);
        Listen(EventID.MODULE_UNLOCK, onModuleUnlock);
    }

    public override void ResetData()
    {
        base.ResetData();
        Dresses = [];
        WaitUnlockSlotIndex = -1;
        _isPutOff = false;
    }

    public override void Update()
    {
        if (_isPutOff && !GuideMgr.Ins.IsGuiding && GuideMgr.IsMainFree) Present();
    }

    public override CollectibleKind KindOf(int itemId) => Kind;
    public override bool IsDressed(int itemId) => GetDressedIndex(itemId) >= 0;

    public int GetDress(int index) => Dresses.ElementAtOrDefault(index);
    public bool IsSlotLock(int index) => !ModuleLockMgr.Ins.IsOpen(Kind.FirstSlotModule + index);
    public string GetSlotLockTips(int index) => ModuleLockMgr.Ins.TipOf(Kind.FirstSlotModule + index);
    public bool CanAnyLevelUp() => Items.Keys.Any(CanGrow);

    /// <summary>For the panel; the fight goes by the server's attributes.</summary>
    public long GetOwnedAttrVal() => OwnedBonus(Kind);

    protected int GetDressedIndex(int itemId) => itemId == 0 ? -1 : Dresses.ToList().IndexOf(itemId);

    protected abstract void ShowPanel(MainUIView main);
    protected abstract void AnnounceDress(int index, int itemId, int oldItemId);

    protected void TakeList(IList<TItem> items, IList<int> dresses)
    {
        List<TItem> risen = [.. items.Where(item => Find(item.ItemConfigId)?.Level < item.Level)];
        IReadOnlyList<int> before = Dresses;
        Dresses = [.. dresses];
        if (Store(items))
        {
            EventDispatcher.TriggerEvent(events.Inited);
            return;
        }

        foreach (TItem item in risen.Where(item => IsDressed(item.ItemConfigId)))
            EventDispatcher.TriggerEvent(events.Upgrade, item.ItemConfigId, item.Level);
        if (items.Count > 0) AnnounceChange();

        // The server changes one slot at a time.
        int index = Enumerable.Range(0, dresses.Count).FirstOrDefault(i => dresses[i] != before.ElementAtOrDefault(i), -1);
        if (index < 0) return;
        EventDispatcher.TriggerEvent(events.Dress);
        AnnounceDress(index, dresses[index], before.ElementAtOrDefault(index));
    }

    protected void TakeMerge(int code, int itemId)
    {
        if (ShowMerge(code, itemId)) AnnounceChange();
    }

    protected void TakeBatch(int code, IEnumerable<ShowItem> levelled, IEnumerable<ShowItem> made)
    {
        if (ShowBatch(code, levelled, made)) EventDispatcher.TriggerEvent(events.Reddot);
    }

    private void AnnounceChange()
    {
        EventDispatcher.TriggerEvent(events.Change);
        EventDispatcher.TriggerEvent(events.Reddot);
    }

    /// <summary>A gate tells of its opening only after somebody has asked for it.</summary>
    private void WatchGates()
    {
        for (int slot = 0; slot < Kind.Slots; slot++) IsSlotLock(slot);
    }

    private void onModuleUnlock(int moduleId)
    {
        int index = moduleId - Kind.FirstSlotModule;
        if (index < 0 || index >= Kind.Slots) return;
        if (index >= FirstPresentedSlot)
        {
            WaitUnlockSlotIndex = index;
            _isPutOff = GuideMgr.Ins.IsGuiding || GameIdleMgr.IsAway || ShowsResult.IsInSight;
            if (!_isPutOff) Present();
        }
        EventDispatcher.TriggerEvent(events.SlotUnlock, index);
    }

    private void Present()
    {
        _isPutOff = false;
        // He may have opened the panel himself by now.
        if (WaitUnlockSlotIndex < 0 || UIRoot.GetSingleUI<MainUIView>() is not { HasLoad: true } main) return;
        GuideOperations.CloseAllUi(PanelViews);
        ShowPanel(main);
    }
}
