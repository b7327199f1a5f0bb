/*
 * Draws the roster around one selected hero, held in selectId, which starts as the hero in use.
 * Open and a tap on another cell set it and call Refresh, which repaints stage, buttons, list,
 * effects and skill from HeroMgr. Server replies arrive as events that HeroMgr raises after
 * storing the new data, so the handlers call Asking.Answered and then read current values from it.
 * A level gain may also open a HeroEffectUIView card, while a change of the hero in use closes the
 * view.
 */
using Kestrune.Protocol;

namespace Kestrune.Client;

public sealed class HeroDetailUIBingding : BaseUIBinding
{
    public RectTransform popupRoot = null!, LevelUpEffectParent = null!, LevelUpProgressParent = null!;
    public HeroStageParts Stage = null!;
    public Image NameBg = null!;
    public Text StarTxt = null!, LevelTxt = null!, shuzi = null!, DressTxt = null!, GetFromTxt = null!;
    public ImageProgress ExpProgress = null!;
    public HeroEffectStrip Effects = null!;
    public HeroSkillParts SkillItem = null!;
    public HeroRosterCell BagItem = null!;
    public FlagButton DetailBtn = null!, CloseBtn = null!;
    public AnimatedButton DressBtn = null!, StarupBtn = null!, LevelupBtn = null!, LevelupMaxBtn = null!;
    public AnimatedButton GetBuyBtn = null!, GetFromBtn = null!, AdBtn = null!;
}

/// <summary>The roster: all heroes, and the chosen one with what can be done with him.</summary>
public sealed partial class HeroDetailUIView : BaseUI<HeroDetailUIBingding>
{
    private const string PlateInUse = "UIAssets/Atlas/Common[common_bg_namedk2]";
    private const string PlateOwned = "UIAssets/Atlas/Common[common_bg_namedk1]";
    private const string PlateUnowned = "UIAssets/Atlas/Common[common_bg_namedk]";

    private const string HighestHeroFlag = "Maxlevelyingxiong";

    /// <summary>
    /// Cells by hero type id, written again by InitBag on each redraw so that GetGuideTransform can
    /// point at the cell now showing a hero.
    /// </summary>
    private readonly Dictionary<int, HeroRosterCell> bagItemTemps = [];
    private int selectId;

    protected override string _resKey => "UIAssets/Hero/HeroDetailUIView";

    private static HeroMgr Heroes => HeroMgr.Ins;

    protected override void AddEvent()
    {
        ListenToActions();
        Listen(_uib.CloseBtn.onClick, (_, _) => OnClickClose());
        Listen(_uib.DetailBtn.onClick, (_, _) => onClickDetail());
        Listen<int, int>(EventID.HERO_LEVEL_UP, onLevelUp);
        Listen<int, int>(EventID.HERO_STAR_UP, (_, _) => OnAnswered());
        Listen<int>(EventID.HERO_NEW_GET, onGetNew);
        Listen<int, int>(EventID.HERO_DRESS, onDressChange);
        Listen<int, long, long>(EventID.ITEM_CHANGE, onItemChange);
    }

    protected override void Open(object[] args)
    {
        // The selection of an earlier visit is dropped: an opening starts from the hero in use.
        selectId = Heroes.Dresses;
        Refresh(isNew: true);
        Enter(_uib.popupRoot);
    }

    /// <summary>Of the heroes with the highest level the guide gets the last in the roster.</summary>
    public override Transform? GetGuideTransform(string flag)
    {
        // With no owned hero nobody passes IsHighest, FindLast gives 0, and the lookup below ends
        // in null instead of a cell.
        int heroId = HeroListConfigTable.Ins.AllHeroIds.FindLast(IsHighest);
        return flag == HighestHeroFlag ? bagItemTemps.GetValueOrDefault(heroId)?.Transform : null;
    }

    public override bool HasChosen(string flag) => flag == HighestHeroFlag && IsHighest(selectId);

    /// <summary>
    /// Ownership is tested first because an unowned hero has level 0 and an empty roster has
    /// maximum 0; without the test 0 == 0 would make him the highest.
    /// </summary>
    private static bool IsHighest(int heroId) => Heroes.ExistHero(heroId) && Heroes.GetHeroLevel(heroId) == Heroes.GetHeroMaxLevel();

    private void Refresh(bool isNew = false)
    {
        InitInfo();
        InitButtons(isNew);
        InitBag();
        _uib.Effects.InitEffect(selectId);
        _uib.SkillItem.Show(selectId);
    }

    private void InitInfo()
    {
        // A hero not owned yet has no record, so he is drawn from a blank one at level 1, with no
        // experience towards the next level.
        HeroItem hero = Heroes.GetHeroData(selectId) ?? new HeroItem { Level = 1 };
        // The divisor of the bar: 30 of 120 fills 0.25. A level without a row gives 1, which keeps
        // the division from meeting a missing value.
        int need = HeroLevelConfigTable.Ins.Find(hero.Level)?.Exp ?? 1;
        _uib.Stage.Show(selectId);
        // The hero in use is normally owned too, so this case must be asked before ownership or
        // his plate would be the plain owned one.
        _uib.NameBg.Picture = selectId == Heroes.Dresses ? PlateInUse : Heroes.ExistHero(selectId) ? PlateOwned : PlateUnowned;
        _uib.StarTxt.Content = $"{hero.Star}";
        _uib.LevelTxt.Content = $"LV.{hero.Level}";
        (_uib.ExpProgress.FillAmount, _uib.shuzi.Content) =
            Heroes.IsAtTopLevel(selectId) ? (1, "已满级") : ((float)hero.Exp / need, $"{hero.Exp}/{need}");
    }

    /// <summary>
    /// Each redraw records the row's cell again and points its tap at the hero it now shows; the
    /// row matching selectId is drawn as selected.
    /// </summary>
    private void InitBag() => _uib.BagItem.ShowRows(HeroListConfigTable.Ins.Rows, (cell, hero) =>
    {
        bagItemTemps[hero.TypeId] = cell;
        cell.Show(hero, hero.TypeId == selectId);
        cell.GetComponent<FlagButton>()!.onClick.SetListener((_, _) => onSelectItem(hero.TypeId));
    });

    private void onSelectItem(int heroId)
    {
        // A tap on the hero already selected neither redraws nor cheers. For another one selectId
        // must change before Refresh, which reads it throughout, and the cheer comes after the
        // stage shows him.
        if (heroId == selectId) return;
        selectId = heroId;
        Refresh(isNew: true);
        _uib.Stage.Cheer();
    }

    private void OnClickClose()
    {
        _uib.Effects.CloseCurTipe();
        Leave(_uib.popupRoot);
    }

    private void onClickDetail()
    {
        _uib.Effects.CloseCurTipe();
        UIRoot.ShowUI<TalentIntroUIView>("英雄帮助", GameConfig.Module_HeroId);
    }

    // ---- What the server answers

    private void OnAnswered()
    {
        // Keeps the selection and leaves isNew false, since the same hero is shown with new
        // numbers.
        Asking.Answered();
        Refresh();
    }

    /// <summary>
    /// HeroMgr also raises this event when experience alone has changed. Then level equals
    /// oldLevel, the view is repainted, but there is no celebration and IsReached holds for
    /// nothing.
    /// </summary>
    private void onLevelUp(int heroId, int oldLevel)
    {
        OnAnswered();
        int level = Heroes.GetHeroLevel(heroId);
        if (heroId == selectId && level > oldLevel) Celebrate();

        List<HeroOwnedConfig> effects = [.. HeroOwnedConfigTable.Ins.EffectsOf(heroId)];
        if (effects.Count == 0) return;
        // One card for one answer: the skill goes before an effect.
        if (HeroListConfigTable.Ins.GetConfigItemById(heroId) is { } hero && IsReached(hero.skillUnlockLevel))
            UIRoot.ShowUI<HeroEffectUIView>(heroId, 0, hero.SkillId);
        else if (effects.Find(effect => IsReached(effect.UnlockLevel)) is { } effect)
            UIRoot.ShowUI<HeroEffectUIView>(heroId, effect.TypeId, 0);

        // Open below, closed above, so a jump over several levels misses no unlock: from 9 to 12
        // it accepts 10, 11 and 12, but not 9, which was reached earlier.
        bool IsReached(int unlockLevel) => oldLevel < unlockLevel && unlockLevel <= level;
    }

    private void Celebrate()
    {
        SpriteUtil.LoadEffectAsync(_uib.LevelUpEffectParent, Looks.LevelUpEffect);
        SpriteUtil.LoadEffectAsync(_uib.LevelUpProgressParent, "Effect/Prefab/Ui/FX_Ui_shengjikuang");
        SoundMgr.Ins.PlayByAudioId(SoundId.LevelUp);
        _uib.Stage.Cheer();
    }

    private void onGetNew(int heroId)
    {
        OnAnswered();
        var hero = new ShowItem { ItemConfigId = heroId, Count = 1 };
        RewardMgr.Ins.ShowReceived([hero], "获得新英雄");
    }

    private void onItemChange(int itemId, long before, long now)
    {
        Asking.Answered();
        // Other items leave the buttons as they are; a new count of experience stones repaints
        // them without the rest of the view.
        if (itemId == InitConfigTable.Ins.GetExpStoneId()) InitButtons();
    }

    private void onDressChange(int previous, int heroId)
    {
        Asking.Answered();
        // The view closes instead of redrawing; HeroUIView and HeroMenuUIView close on the same
        // event.
        Close(true);
    }
}
