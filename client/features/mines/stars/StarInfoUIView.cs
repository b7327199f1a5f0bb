/*
 * Shows the details of one star, whose configuration Open stores in _star for all the other
 * methods. ShowStar reads the star's state from StarMineMgr and redraws the yield, then the price
 * and the hero. The upgrade button only sends a request; the new level appears when the change
 * event leads back to ShowStar. ShowFor and OnClose tell the map through the same event which star
 * is selected, with 0 for none.
 */
using System.Numerics;
using Kestrune.Protocol;

namespace Kestrune.Client;

public sealed class StarInfoUIBingding : BaseUIBinding
{
    public RectTransform popupRoot = null!, mineRoot = null!;
    public FlagButton btnClose = null!, btnHero = null!;
    public Text starTitle = null!, starTypeText = null!, starDesc = null!;
    public IconImage starTypeIcon = null!, speedRewardIcon = null!, maxRewardIcon = null!;
    public Text speedItemText = null!, speedRewardText = null!, maxRewardText = null!;
    public GameObject unlockRoot = null!, lockRoot = null!, lockGo = null!, addGo = null!, upGo = null!, downGo = null!;
    public Text lockLevel = null!, heroLevel = null!;
    public IconImage heroIcon = null!, heroTypeIcon = null!, coinIcon = null!;
    public AnimatedButton btnUpgrade = null!;
    public Text upgradeText = null!, coinCount = null!;
    public GameObject topLevelGo = null!;
}

/// <summary>One star's yield, hero and next level. It leaves the upper half free, where the map shows the star.</summary>
public sealed class StarInfoUIView : BaseUI<StarInfoUIBingding>
{
    private StarListConfig _star = null!;
    /// <summary>
    /// The level last drawn. OnStarChange compares with it to notice a rise, and ShowPrice and
    /// ShowHero work from it, so ShowStar must set it first.
    /// </summary>
    private int _level;

    protected override string _resKey => "UIAssets/StarMine/StarInfoUiView";

    public override object[] SampleArgs => [StarMineMgr.FirstStarId];

    private int StarId => _star.TypeId;
    private int HeroId => StarMineMgr.Ins.GetStarHero(StarId);
    /// <summary>
    /// 0 stands for no hero, or for one without an entry in the table.
    /// </summary>
    private int HeroType => HeroListConfigTable.Ins.Find(HeroId)?.StarMineType ?? 0;

    /// <summary>Opens it, and has the map zoom to the star.</summary>
    public static void ShowFor(int starId)
    {
        EventDispatcher.TriggerEvent(EventID.STARMINE_SHOWSTARINFO, starId);
        UIRoot.ShowUI<StarInfoUIView>(starId);
    }

    protected override void AddEvent()
    {
        Listen(_uib.btnClose.onClick, (_, _) => OnClose());
        Listen(_uib.btnHero.onClick, (_, _) => UIRoot.ShowUI<StarMHeroUIView>(StarId));
        Listen(_uib.btnUpgrade.onClick, _ => StarMineMgr.Ins.ReqStarUpgrade(StarId));
        Listen(_uib.btnUpgrade.onLongPress, (_, _) => StarMineMgr.Ins.ReqStarUpgrade(StarId));
        Listen<int, long, long>(EventID.ITEM_CHANGE, (itemId, _, _) =>
        {
            // Only the price depends on what the player owns, so a change of the cost item does
            // not redraw the rest.
            if (itemId == _star.CostId) ShowPrice();
        });
        Listen<int>(EventID.STARMINE_STARINFOCHANGE, OnStarChange);
        // Opened together with the map, it is there before the mine has come.
        Listen(EventID.STARMINE_STARINFOLIST, ShowStar);
    }

    /// <summary>[star id]</summary>
    protected override void Open(object[] args)
    {
        Enter(_uib.popupRoot);
        _star = StarListConfigTable.Ins.GetConfigItemById((int)args[0])!;
        StarTypeConfig type = StarTypeConfigTable.Ins.GetConfigItemById(_star.StarType)!;
        _uib.starTypeIcon.Picture = type.TypeIcon;
        _uib.starTypeText.Content = type.TypeName;
        _uib.starDesc.Content = _star.StarInro;
        _uib.speedRewardIcon.Picture = _uib.maxRewardIcon.Picture = ItemConfigTable.Ins.GetItemIcon(_star.ProduceId);
        _uib.coinIcon.Picture = ItemConfigTable.Ins.GetItemIcon(_star.CostId);
        _uib.speedItemText.Content = $"每{StarMineMgr.Ins.GetTimePerMiningByStarId(StarId)}秒：";
        _uib.lockLevel.Content = $"LV：{_star.MiningLevel}";
        ShowStar();
    }

    private void OnStarChange(int starId)
    {
        if (starId != StarId) return;
        // Must come before ShowStar, which overwrites _level with the new level.
        if (StarMineMgr.Ins.GetStarLevel(StarId) > _level) SoundMgr.Ins.PlayByAudioId(SoundId.LevelUp);
        ShowStar();
    }

    private void ShowStar()
    {
        // A star that is missing from the mine's data is drawn from a blank StarDto instead of
        // failing.
        StarDto state = StarMineMgr.Ins.StarInfos.GetValueOrDefault(StarId) ?? new StarDto();
        _level = state.Lv;
        _uib.starTitle.Content = $"Lv{_level}.{_star.StarName}";
        _uib.speedRewardText.Content = AttrUtil.Short(state.ProduceSpeed);
        _uib.maxRewardText.Content = AttrUtil.Short(state.StorageMax);
        bool isTooWeak = HeroId > 0 && HeroMgr.Ins.GetHeroLevel(HeroId) < _star.MiningLevel;
        // Weakness outranks a matching type: a hero below the star's mining level turns the
        // figures to Unmet even when his type fits. With no hero, or a strong one of another type,
        // they stay white.
        _uib.speedRewardText.Color = _uib.maxRewardText.Color =
            isTooWeak ? Palette.Unmet : HeroType == _star.StarType ? Palette.Met : Color.White;
        ShowPrice();
        ShowHero();
    }

    /// <summary>A grey button still asks: the server says what is missing.</summary>
    private void ShowPrice()
    {
        bool isAtTop = _level >= _star.MaxLevel;
        _uib.btnUpgrade.GameObject.SetActive(!isAtTop);
        _uib.topLevelGo.SetActive(isAtTop);
        // At the top there is no next level to look up a price for.
        if (isAtTop) return;

        // The price is looked up by the level the star has now, so level 0 gives the cost of
        // opening it.
        BigInteger price = StarLevelConfigTable.Ins.GetPrice(StarId, _level);
        bool isAffordable = ItemMgr.Ins.GetCount(_star.CostId) >= price;
        _uib.upgradeText.Content = _level == 0 ? "开发" : "升级";
        _uib.coinCount.Content = $"{price}";
        PriceTag.Paint(_uib.coinCount, isAffordable, Palette.Ink);
        _uib.btnUpgrade.ShowGroundUsable(isAffordable);
    }

    private void ShowHero()
    {
        bool isOpen = _level > 0, hasHero = isOpen && HeroId > 0;
        _uib.btnHero.Interactable = isOpen;
        _uib.lockGo.SetActive(!isOpen);
        _uib.addGo.SetActive(isOpen);
        _uib.lockRoot.SetActive(!hasHero);
        _uib.unlockRoot.SetActive(hasHero);
        // The lines below look up the hero's type and level, which need a hero at work.
        if (!hasHero) return;

        int level = HeroMgr.Ins.GetHeroLevel(HeroId);
        _uib.heroIcon.Picture = ItemConfigTable.Ins.GetItemIcon(HeroId);
        _uib.heroTypeIcon.Picture = StarTypeConfigTable.Ins.GetConfigItemById(HeroType)!.TypeIconCut;
        _uib.heroTypeIcon.Color = HeroType == _star.StarType ? Palette.Met : Palette.Unmet;
        _uib.heroLevel.Content = $"LV：{level}";
        _uib.heroLevel.Color = level < _star.MiningLevel ? Palette.Unmet : Palette.Met;
        // With a mining level of 30, a hero of 31 shows the up mark, one of 29 the down mark, and
        // one of exactly 30 neither, though his level is still painted as Met.
        _uib.upGo.SetActive(level > _star.MiningLevel);
        _uib.downGo.SetActive(level < _star.MiningLevel);
    }

    private void OnClose()
    {
        Leave(_uib.popupRoot);
        EventDispatcher.TriggerEvent(EventID.STARMINE_SHOWSTARINFO, 0);
    }
}
