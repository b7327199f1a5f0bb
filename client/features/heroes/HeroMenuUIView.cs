/*
 * Switches between five pages, each a separate view opened and closed through UIRoot. AddEvent
 * builds the selector and the page table, and Open marks the locked tabs and then picks the
 * starting one. A tap goes through OnClickItem, which refuses locked tabs, to ClickSelector, which
 * slides the selector and exchanges the pages. Closing the menu closes its pages too, as does a
 * change of the hero in use.
 */
namespace Kestrune.Client;

public sealed class HeroMenuUIBingding : BaseUIBinding
{
    public FlagButton[] Items = null!;
    public RectTransform select = null!, select_img = null!, selector_triangle = null!;
    public GameObject skillLock = null!, suppliesLock = null!, talentLock = null!, traitLock = null!;
    public GameObject heroReddot = null!, skillReddot = null!, talentReddot = null!;
}

/// <summary>The character menu: five tabs with a sliding selector. Each tab's page is a view of its own above them.</summary>
public sealed class HeroMenuUIView : BaseUI<HeroMenuUIBingding>
{
    private Page[] _pages = [];
    /// <summary>
    /// Index into _pages and _uib.Items alike; -1 until the first tab is chosen, when there is no
    /// page to close.
    /// </summary>
    private int curSelectorIndex = -1;
    private TabSelector _selector = null!;

    protected override string _resKey => "UIAssets/Hero/HeroMenuView";
    public override object[] SampleArgs => ["hero"];

    /// <summary>
    /// Taps are ignored while the selector slides, so a second exchange cannot start in the middle
    /// of one.
    /// </summary>
    private bool canClick => !_selector.IsMoving;

    protected override void AddEvent()
    {
        _selector = new(_uib.select, _uib.select_img, _uib.selector_triangle);
        // The order must match _uib.Items, because an index found here also picks the tab to which
        // the selector slides.
        _pages =
        [
            Page.Of<HeroUIView>("hero"),
            Page.Of<SkillUIView>("skill", ModuleId.Skills, _uib.skillLock),
            Page.Of<SuppliesUIView>("supplies", ModuleId.Supplies, _uib.suppliesLock),
            Page.Of<TalentUIView>("talent", ModuleId.Talents, _uib.talentLock),
            Page.Of<TraitsUIView>("trait", ModuleId.Traits, _uib.traitLock),
        ];
        ListenToFlags((flag, _) => OnClickItem(flag));
        Listen<int>(EventID.MODULE_UNLOCK, _ => InitLock());
        Listen<int, int>(EventID.HERO_DRESS, (_, _) => Close(true));
        Listen(EventID.HERO_REDDOT, InitReddot);
        Listen(EventID.SKILL_REDDOT, InitReddot);
        Listen(EventID.TALENT_REDDOT, InitReddot);
    }

    /// <summary>[a tab's flag], or nothing for the hero's.</summary>
    protected override void Open(object[] args)
    {
        // Must come before the first OnClickItem, which judges a tab by whether its lock mark is
        // active.
        InitLock();
        OnClickItem(args.Length > 0 ? $"{args[0]}" : "hero");
        InitReddot();
    }

    public override void Close(bool isDestroy)
    {
        base.Close(isDestroy);
        foreach (Page page in _pages) page.Close();
    }

    private void InitLock()
    {
        // For a page without a mark the null-conditional call skips its argument as well, so the
        // hero's module 0 is not looked up.
        foreach (Page page in _pages) page.Lock?.SetActive(!ModuleLockMgr.Ins.IsOpen(page.Module));
    }

    private void InitReddot()
    {
        _uib.heroReddot.SetActive(HeroMgr.Ins.HasHeroReddot());
        _uib.skillReddot.SetActive(SkillMgr.Ins.HasSkillReddot());
        _uib.talentReddot.SetActive(TalentMgr.Ins.HasTalentReddot());
    }

    private void OnClickItem(string flag)
    {
        int index = Array.FindIndex(_pages, page => page.Flag == flag);
        // A flag that names no page is ignored.
        if (index < 0) return;
        if (_pages[index].Lock is { ActiveSelf: true })
            Asking.Tell(ModuleLockMgr.Ins.TipOf(_pages[index].Module));
        else if (canClick && index != curSelectorIndex)
            ClickSelector(index);
    }

    private void ClickSelector(int index)
    {
        SoundMgr.Ins.PlayByAudioId(SoundId.Click);
        // The second argument is the distance in tabs: 3 from the first to the fourth, and 1 when
        // the menu opens on the hero, counted from -1.
        _selector.SlideTo(_uib.Items[index].Transform, Math.Abs(index - curSelectorIndex));
        // The new page opens before the old one closes. The index changes last, since both the
        // distance and the closing need the old value.
        _pages[index].Open();
        if (curSelectorIndex >= 0) _pages[curSelectorIndex].Close();
        curSelectorIndex = index;
    }

    /// <param name="Lock">Covers the tab until its module opens; the hero's has none.</param>
    private sealed record Page(string Flag, Action Open, Action Close, int Module, GameObject? Lock)
    {
        /// <summary>
        /// Captures the view type in two delegates, so the table can treat pages of different types
        /// alike.
        /// </summary>
        public static Page Of<TView>(string flag, int module = 0, GameObject? lockMark = null) where TView : UIContainer, new() =>
            new(flag, () => UIRoot.ShowUI<TView>(), () => UIRoot.CloseSingleUI<TView>(true), module, lockMark);
    }
}
