/*
 * Shows the hero in use with his equipment, and below them one of two pages: his effects or the
 * player's attributes. Which page is up is not stored but read from PropertyContent, so ShowPage
 * must switch the contents before it redraws. Events repaint just the part they concern through
 * the Init methods, several of which end in InitProperty. Taps on equipment and on the change
 * button go through OpenBehind, which checks the module's lock.
 */
using Kestrune.Protocol;

namespace Kestrune.Client;

public sealed class HeroUIBingding : BaseUIBinding
{
    public HeroStageParts Stage = null!;
    public Text LevelTxt = null!, PageTxt = null!, SwitchTxt = null!;
    public StarStrip StarRow = null!;
    public HeroEquipEntry WeaponBtn = null!, ArmorBtn = null!, RingBtn = null!;
    public AnimatedButton ChangeBtn = null!;
    public FlagButton SwitchBtn = null!;
    public GameObject WeaponLock = null!, ArmorLock = null!, RingLock = null!, ChangeLock = null!;
    public GameObject WeaponReddot = null!, ArmorReddot = null!, RingReddot = null!;
    public GameObject XiaoguoContent = null!, PropertyContent = null!;
    public HeroEffectStrip Effects = null!;
    public HeroSkillParts SkillItem = null!;
    public AttrRowParts PropertyItem = null!;
}

/// <summary>The character menu's first page: the hero in use, what he wears, and his effects or the player's attributes.</summary>
public sealed class HeroUIView : BaseUI<HeroUIBingding>
{
    protected override string _resKey => "UIAssets/Hero/HeroUIView";

    /// <summary>The page of the attributes is shown, not that of the effects.</summary>
    private bool curEffectProperty => _uib.PropertyContent.ActiveSelf;

    protected override void AddEvent()
    {
        ListenToFlags((flag, _) => OnClickEquip(flag));
        Listen(_uib.ChangeBtn.onClick, _ => OnClickChange());
        Listen(_uib.SwitchBtn.onClick, (_, _) => OnClickSwitch());
        // Level and star share a handler; both pass the hero's id and his former value.
        Listen<int, int>(EventID.HERO_LEVEL_UP, OnHeroGrown);
        Listen<int, int>(EventID.HERO_STAR_UP, OnHeroGrown);
        Listen<int, int>(EventID.HERO_DRESS, (_, _) => Close(true));
        Listen<int>(EventID.MODULE_UNLOCK, _ => InitLock());
        Listen(EventID.EQUIP_DRESS, InitEquip);
        // Attributes arrive after the list that announces a level or a change of clothes.
        Listen(EventID.HERO_ATTR_CHANGE, InitProperty);
        Listen(EventID.EQUIP_ATTR_CHANGE, InitProperty);
        // Redraws the ring's entry too, and reaches the attributes through the end of InitEquip.
        Listen(EventID.NECKLACE_ATTR_CHANGE, InitEquip);
        Listen(EventID.HERO_REDDOT, InitReddot);
        // A level of what is worn changes no dress.
        Listen(EventID.EQUIP_CHANGE, InitEquip);
    }

    protected override void Open(object[] args)
    {
        InitLock();
        InitEquip();
        InitReddot();
        // Each opening starts on the effects, whichever page was up before; this call also draws
        // the hero.
        ShowPage(attributes: false);
    }

    private void OnClickSwitch() => ShowPage(attributes: !curEffectProperty);

    private void ShowPage(bool attributes)
    {
        // Both contents are switched before InitInfo, because InitProperty looks at
        // PropertyContent to decide whether to draw. In the other order a switch to the attributes
        // would leave their rows undrawn.
        _uib.XiaoguoContent.SetActive(!attributes);
        _uib.PropertyContent.SetActive(attributes);
        (_uib.PageTxt.Content, _uib.SwitchTxt.Content) = attributes ? ("详细属性", "看效果") : ("拥有效果", "看属性");
        InitInfo();
    }

    private void OnHeroGrown(int heroId, int before)
    {
        // Growth of another hero changes nothing drawn here except attributes, and those are
        // repainted on HERO_ATTR_CHANGE.
        if (heroId == HeroMgr.Ins.Dresses) InitInfo();
    }

    private void InitInfo()
    {
        int heroId = HeroMgr.Ins.Dresses;
        _uib.Stage.Show(heroId);
        _uib.LevelTxt.Content = $"LV.{HeroMgr.Ins.GetDressedLevel()}";
        _uib.StarRow.Count = HeroStarConfigTable.Ins.MostStars;
        _uib.StarRow.Lit = HeroMgr.Ins.GetHeroStar(heroId);
        _uib.Effects.InitEffect(heroId);
        _uib.SkillItem.Show(heroId);
        InitProperty();
    }

    private void InitProperty()
    {
        // Hidden rows are not kept up to date; this loses nothing, since ShowPage comes through
        // here again when the page is turned.
        if (!curEffectProperty) return;
        _uib.PropertyItem.ShowRows(HeroAttributeList.Lines(), (row, line) =>
        {
            row.Show(AttrUtil.AttrName(line.Id), line.Value);
            row.GameObject.GetComponentInChildren<IconImage>()!.SetIconKey(AttrUtil.AttrIcon(line.Id));
        });
    }

    private void InitEquip()
    {
        EquipMgr equipment = EquipMgr.Ins;
        // Null when no necklace is found for the one worn. The ring's entry then gets id 0 and the
        // bare text "lv.", as a null level formats to nothing.
        NecklaceObj? necklace = NecklaceMgr.Ins.GetNecklaceData(NecklaceMgr.Ins.Dress);
        _uib.WeaponBtn.Show(equipment.DressWeapon, $"Lv.{equipment.GetEquipLevel(equipment.DressWeapon)}");
        _uib.ArmorBtn.Show(equipment.DressArmor, $"lv.{equipment.GetEquipLevel(equipment.DressArmor)}");
        _uib.RingBtn.Show(necklace?.ConfigId ?? 0, $"lv.{necklace?.Level}");
        // What is worn affects the attributes, so they are redrawn with it if their page is up.
        InitProperty();
    }

    /// <summary>
    /// The same three checks make up HeroMgr.HasHeroReddot, so the menu's hero tab has a dot when
    /// one of these entries has.
    /// </summary>
    private void InitReddot()
    {
        _uib.WeaponReddot.SetActive(EquipMgr.Ins.HasWeaponReddot());
        _uib.ArmorReddot.SetActive(EquipMgr.Ins.HasArmorReddot());
        _uib.RingReddot.SetActive(NecklaceMgr.Ins.HasNecklaceReddot());
    }

    /// <summary>
    /// Marks cover what is still closed. They are only drawn here: OpenBehind asks ModuleLockMgr
    /// again at the tap.
    /// </summary>
    private void InitLock()
    {
        _uib.WeaponLock.SetActive(!ModuleLockMgr.Ins.IsOpen(ModuleId.Weapons));
        _uib.ArmorLock.SetActive(!ModuleLockMgr.Ins.IsOpen(ModuleId.Armour));
        _uib.RingLock.SetActive(!ModuleLockMgr.Ins.IsOpen(ModuleId.Necklaces));
        _uib.ChangeLock.SetActive(!ModuleLockMgr.Ins.IsOpen(ModuleId.HeroRoster));
    }

    private void OnClickChange() => OpenBehind<HeroDetailUIView>(ModuleId.HeroRoster);

    /// <summary>
    /// The flags are those of the equipment buttons; another flag does nothing.
    /// </summary>
    private void OnClickEquip(string flag)
    {
        if (flag == "weapon") OpenBehind<WeaponUIView>(ModuleId.Weapons);
        else if (flag == "armor") OpenBehind<ArmorUIView>(ModuleId.Armour);
        else if (flag == "ring") OpenBehind<NecklaceUIView>(ModuleId.Necklaces);
    }

    /// <summary>Opens a view, or says what opens its module.</summary>
    private void OpenBehind<TView>(int module) where TView : UIContainer, new()
    {
        // The open tip is closed whether or not the module lets the view open.
        _uib.Effects.CloseCurTipe();
        // Opening a view brings no server reply that would call Asking.Answered, hence waits:
        // false. A closed module shows its tip instead.
        if (ModuleLockMgr.Ins.IsOpen(module)) Asking.Send(() => UIRoot.ShowUI<TView>(), waits: false);
        else Asking.Refuse(ModuleLockMgr.Ins.TipOf(module));
    }
}
