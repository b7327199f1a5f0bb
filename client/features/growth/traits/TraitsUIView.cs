/*
 * Draws the trait holes, their synergies and the roll button from the state in TraitsMgr, and
 * turns clicks into locks and rolls. A roll passes the checks in onClickChange, may stop at a
 * warning, and is sent by onConfirmChange; its reply comes back as TRAITS_CHANGE, which redraws
 * the page. Locks need no reply: they are toggled in TraitsMgr and drawn at once.
 */
namespace Kestrune.Client;

public sealed class TraitsUIBingding : BaseUIBinding
{
    public TraitHole[] TraitsItems = null!;
    public SynergyBadge SynergyItems = null!;
    public GameObject NoSynergy = null!;
    public Text SynergyTxt = null!;
    public FlagButton DetailBtn = null!, XiaoGuoBtn = null!, AdBtn = null!;
    public AnimatedButton ChangeBtn = null!;
}

public sealed class SynergyBadge : UIParts
{
    public IconImage SynergyIcon = null!;
    public Text SynergyLevel = null!;
}

/// <summary>The character menu's trait page: five holes round the synergy that they make.</summary>
public sealed class TraitsUIView : BaseUI<TraitsUIBingding>
{
    public const int EssenceAdvert = AdvertId.TraitEssence;

    protected override string _resKey => "UIAssets/Traits/TraitsUIView";

    private static TraitsMgr Mgr => TraitsMgr.Ins;
    private static bool HasAdvert => AdMgr.Ins.UsesLeft(EssenceAdvert) > 0;

    protected override void Open(object[] args) => Redraw(isNew: true);

    protected override void AddEvent()
    {
        // The loop variables are new in each pass, so each click handler keeps its own hole
        // number. The array's order must match the hole order in TraitsMgr.
        foreach ((int hole, TraitHole item) in _uib.TraitsItems.Index())
        {
            item.Button.Flag = $"{hole}";
            Listen(item.Button.onClick, (_, _) => onClickLock(hole));
        }
        Listen(_uib.ChangeBtn.onClick, _ => onClickChange(isHeld: false));
        Listen(_uib.ChangeBtn.onLongPress, (_, _) => onLongPressChange());
        Listen(_uib.AdBtn.onClick, (_, _) => onClickAd());
        Listen(_uib.DetailBtn.onClick, (_, _) => onClickDetailInfo());
        Listen(_uib.XiaoGuoBtn.onClick, (_, _) => onClickXiaoGuo());
        Listen(EventID.TRAITS_CHANGE, onTraitChange);
        Listen<int, long, long>(EventID.ITEM_CHANGE, onItemChange);
    }

    private void onTraitChange()
    {
        Asking.Answered();
        Redraw();
    }

    private void onItemChange(int itemId, long before, long now)
    {
        // Asking is told of any item change, but the button is redrawn only for the item that pays
        // for rolls.
        Asking.Answered();
        if (itemId == InitConfigTable.Ins.GetTraitResId()) InitBtn();
    }

    private void Redraw(bool isNew = false)
    {
        InitSynergy();
        InitTraits();
        InitBtn(isNew);
    }

    private void InitTraits()
    {
        foreach ((int hole, TraitHole item) in _uib.TraitsItems.Index()) item.ShowTraits(hole);
    }

    private void InitSynergy()
    {
        List<SynergyConfig> reached = [.. Mgr.Synergies];
        _uib.SynergyItems.ShowRows(reached, (badge, row) =>
        {
            badge.SynergyIcon.Picture = ItemConfigTable.Ins.GetSynergyIconPath(row.Type);
            badge.SynergyLevel.Content = $"{row.Name} {row.level}级";
        });
        _uib.NoSynergy.SetActive(reached.Count == 0);
        // Every reached synergy gets a badge, but only the first is described in words; with none,
        // a hint on how to get one is shown.
        _uib.SynergyTxt.Content = reached is [var first, ..]
            ? SynergyText.Of(first)
            : "集齐3个或5个同系（图案相同）的特性，\n即可获得额外的属性和被动技能。";
    }

    private void InitBtn(bool isNew = false)
    {
        _uib.ChangeBtn.ShowPrice(InitConfigTable.Ins.GetTraitResId(), Mgr.GetCost());
        _uib.ChangeBtn.ShowUsable(!Mgr.IsAllLock());
        // The advert is offered only when the player cannot pay for a roll and still has advert
        // uses left today.
        _uib.AdBtn.ShowInPlace(!Mgr.CanPay() && HasAdvert, isNew);
    }

    private void onClickLock(int hole)
    {
        // A lock that the device remembers for an empty hole can still be opened.
        if (hole >= Mgr.Items.Count && !Mgr.LockStates[hole])
        {
            Asking.Refuse("栏目尚未拥有属性，不能锁定！");
            return;
        }
        Mgr.ToggleLock(hole);
        PointerInput.NoteSwitched(_uib.TraitsItems[hole].Button.GameObject);
        InitTraits();
        // The price depends on the number of locks, and locking the last open hole makes the
        // button unusable, so a toggle must redraw the button too.
        InitBtn();
    }

    private void onClickChange(bool isHeld)
    {
        if (!Mgr.CanPay()) Asking.Refuse("货币不足");
        else if (Mgr.IsAllLock()) Asking.Refuse("全部锁定，无需刷新");
        else if (Mgr.HasUnlockSLevel()) UIRoot.ShowUI<TraitsWarningUIView>().OnConfirmChange = () => onConfirmChange(isHeld: false);
        else onConfirmChange(isHeld);
    }

    /// <summary>One request at a time.</summary>
    private void onLongPressChange()
    {
        // CurState is 1 from ReqRefresh until the reply, so presses held on during a roll are
        // dropped.
        if (Mgr.CurState == 0) onClickChange(isHeld: true);
    }

    private void onConfirmChange(bool isHeld)
    {
        // Only unlocked holes flash, and they do so before the request goes out, not when the new
        // traits arrive.
        foreach ((int hole, TraitHole item) in _uib.TraitsItems.Index())
            if (!Mgr.LockStates[hole]) item.Flash();
        SoundMgr.Ins.PlayByAudioId(SoundId.Refresh);
        Asking.Send(Mgr.ReqRefresh, waits: !isHeld);
    }

    private static void onClickDetailInfo() => UIRoot.ShowUI<TraitsIntroUIView>();

    private static void onClickXiaoGuo() => UIRoot.ShowUI<TraitsTypeUIView>();

    private static void onClickAd()
    {
        if (HasAdvert) AdMgr.Ins.Watch(EssenceAdvert);
        else Asking.Refuse("今日广告次数已用完");
    }
}
