using System.Numerics;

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
    private const float NeighbourSeconds = 0.15f, FurtherTabSeconds = 0.05f, SquashSeconds = 0.1f, SettleSeconds = 0.2f;

    private static readonly Vector2 Squashed = new(0.75f, 1.25f), Stretched = new(1, 1.25f);

    private Page[] _pages = [];
    private int curSelectorIndex = -1;
    private bool canClick = true;

    protected override string _resKey => "UIAssets/Hero/HeroMenuView";
    public override object[] SampleArgs => ["hero"];

    protected override void AddEvent()
    {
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
        if (index < 0) return;
        if (_pages[index].Lock is { ActiveSelf: true })
            UIRoot.ShowUI<FlyTipsUIView>(ModuleLockMgr.Ins.GetModuleLock(_pages[index].Module, out _, out _));
        else if (canClick && index != curSelectorIndex)
            ClickSelector(index);
    }

    private void ClickSelector(int index)
    {
        SoundMgr.Ins.PlayByAudioId(SoundId.Click);
        Slide(_uib.Items[index].Transform, Math.Abs(index - curSelectorIndex));
        _pages[index].Open();
        if (curSelectorIndex >= 0) _pages[curSelectorIndex].Close();
        curSelectorIndex = index;
    }

    private void Slide(Transform tab, int tabs)
    {
        canClick = false;
        Tween.KillAll(_uib.select_img);
        Tween.Scale(_uib.selector_triangle, Stretched, SquashSeconds).Unscaled();
        Tween.Scale(_uib.select_img, Squashed, SquashSeconds).Unscaled();
        Tween.MoveX(_uib.select, tab.LocalPosition.X, NeighbourSeconds + FurtherTabSeconds * (tabs - 1))
            .Ease(Ease.Linear).Unscaled().OnComplete(() =>
            {
                Tween.Scale(_uib.selector_triangle, 1, SquashSeconds).Unscaled();
                Tween.Scale(_uib.select_img, 1, SettleSeconds).Ease(Ease.OutBounce).Unscaled();
                canClick = true;
            });
    }

    /// <param name="Lock">Covers the tab until its module opens; the hero's has none.</param>
    private sealed record Page(string Flag, Action Open, Action Close, int Module, GameObject? Lock)
    {
        public static Page Of<TView>(string flag, int module = 0, GameObject? lockMark = null) where TView : UIContainer, new() =>
            new(flag, () => UIRoot.ShowUI<TView>(), () => UIRoot.CloseSingleUI<TView>(true), module, lockMark);
    }
}
