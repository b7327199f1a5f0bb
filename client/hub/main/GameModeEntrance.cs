/*
 * Drives a sliding panel whose buttons, locks and module ids are matched by index in one table.
 * Init wires the buttons and subscribes to events, and RemoveEvent ends those subscriptions.
 * ShowView and HideView move the panel, and the two kept tweens tell them whether a slide is still
 * needed. Locks and item counts are refreshed on each new showing, while events keep counts, dots
 * and newly opened locks current in between.
 */
namespace Kestrune.Client;

/// <summary>The panel of game modes: it slides up over the battle and leads to pit, research, stars and treasures.</summary>
public sealed class GameModeEntrance : UIParts
{
    private const float UpY = 900, DownY = -1190, SlideSeconds = 0.3f;

    /// <summary>In the order of the template.</summary>
    private static readonly (int Module, Action Open)[] _entrances =
    [
        (ModuleId.Pit, static () => UIRoot.ShowUI<MinePitUIView>()),
        (ModuleId.Research, static () => UIRoot.ShowUI<ResearchUIView>()),
        (ModuleId.StarMine, static () => UIRoot.ShowUI<StarMMainUIView>(0)),
        (ModuleId.Treasures, static () => UIRoot.ShowUI<BaowuMainUIView>()),
    ];

    private readonly Subscriptions _subscriptions = new();

    /// <summary>Kept when they have ended: a panel with a slide-up is up or on its way there.</summary>
    private Tween? _showTween, _hideTween;

    public RectTransform _moveContainer = null!;
    /// <summary>
    /// Must hold at least as many buttons as the table has rows, in the same order; the locks
    /// likewise.
    /// </summary>
    public FlagButton[] _entranceBtns = [];

    /// <summary>They catch the taps: an entrance does not ask its gate.</summary>
    public GameObject[] _entranceLock = [];

    public GameObject _researchRedPoint = null!, _minePitRedPoint = null!;
    public Text _mineText = null!, _pickaxeText = null!;

    /// <summary>What waits behind a lock calls nobody.</summary>
    public static bool ResearchWaits => ResearchMgr.Ins.HasRedPoint && ModuleLockMgr.Ins.IsOpen(ModuleId.Research);
    public static bool PitWaits => MinePitMgr.Ins.HasRedPoint && ModuleLockMgr.Ins.IsOpen(ModuleId.Pit);

    public void Init()
    {
        // The panel has not woken up before it was first shown.
        Fill();
        foreach ((int i, (int module, Action open)) in _entrances.Index())
        {
            _entranceBtns[i].onClick.SetListener((_, _) => open());
            // The text sits below a lock that may be switched off, so inactive objects are
            // searched too.
            Text tip = _entranceLock[i].GetComponentInChildren<Text>(includeInactive: true)!;
            tip.Content = ModuleLockMgr.Ins.TipOf(module);
        }
        UpdateRedPoints();

        // Ending the old subscriptions first lets Init run again without handling each event
        // twice.
        _subscriptions.End();
        _subscriptions.Listen(EventID.ITEM_CHANGE, OnItemChange);
        _subscriptions.Listen(EventID.MODULE_UNLOCK, OnModuleUnlock);
        _subscriptions.Listen(EventID.ResearchRedPointUpdate, UpdateRedPoints);
        _subscriptions.Listen(EventID.MinePitRedPointUpdate, UpdateRedPoints);
    }

    public void RemoveEvent() => _subscriptions.End();

    public void ShowView()
    {
        // A slide-down still under way would switch the panel off at its end, so it is killed
        // before anything else.
        _hideTween?.Kill();
        _hideTween = null;
        // Only HideView clears this field, so a repeated call while the panel is up stops here and
        // sends no second pickaxe request.
        if (_showTween != null) return;

        GameObject.SetActive(true);
        UpdateLockState();
        UpdateCounts();
        _showTween = Slide(UpY);
        EventDispatcher.TriggerEvent(EventID.COMMONUI_REPAIR);
        MainGameMode.showFlyGold = false;
        MinePitMgr.Ins.ReqAddPickaxe();
    }

    public void HideView()
    {
        // Clearing the field is what lets the next ShowView slide the panel up again, even from
        // halfway down.
        _showTween?.Kill();
        _showTween = null;
        MainGameMode.showFlyGold = true;
        // A panel that is already hidden or sliding down gets no new slide. The object stays
        // active until the slide has ended, so that the movement can be seen.
        if (GameObject.ActiveSelf && _hideTween is not { IsAlive: true })
            _hideTween = Slide(DownY).OnComplete(() => GameObject.SetActive(false));
    }

    public void UpdateLockState()
    {
        for (int i = 0; i < _entrances.Length; i++) _entranceLock[i].SetActive(!ModuleLockMgr.Ins.IsOpen(_entrances[i].Module));
    }

    /// <summary>
    /// Starts from wherever the container is, so a reversed slide does not jump; unscaled time
    /// keeps it at 0.3 seconds whatever the game's speed.
    /// </summary>
    private Tween Slide(float y) => Tween.MoveY(_moveContainer, y, SlideSeconds).Ease(Ease.OutSine).Unscaled();

    private void OnModuleUnlock(int module)
    {
        int index = Array.FindIndex(_entrances, entrance => entrance.Module == module);
        // Modules without an entrance on this panel give -1 and are ignored.
        if (index < 0) return;
        _entranceLock[index].SetActive(false);
        UpdateRedPoints();
    }

    private void OnItemChange(int itemId, long before, long now)
    {
        if (itemId is ItemId.Pickaxe or ItemId.Ore) UpdateCounts();
    }

    private void UpdateCounts()
    {
        _pickaxeText.Content = $"x{ItemMgr.Ins.GetCount(ItemId.Pickaxe)}";
        _mineText.Content = $"x{AttrUtil.Short(ItemMgr.Ins.GetCount(ItemId.Ore))}";
    }

    /// <summary>
    /// ShowView does not call this, so the dots rely on Init, the two red point events and the
    /// unlocking of a listed module.
    /// </summary>
    private void UpdateRedPoints()
    {
        _researchRedPoint.SetActive(ResearchWaits);
        _minePitRedPoint.SetActive(PitWaits);
    }
}
