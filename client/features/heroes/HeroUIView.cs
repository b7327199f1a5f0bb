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
    public GameObject ChangeLock = null!, XiaoguoContent = null!, PropertyContent = null!;
    public HeroEffectStrip Effects = null!;
    public HeroSkillParts SkillItem = null!;
    public AttrRowParts PropertyItem = null!;
}

/// <summary>The character menu's first page: the hero in use, what he wears, and his effects or the player's attributes.</summary>
public sealed class HeroUIView : BaseUI<HeroUIBingding>
{
    protected override string _resKey => "UIAssets/Hero/HeroUIView";

    private bool ShowsAttributes => _uib.PropertyContent.ActiveSelf;

    protected override void AddEvent()
    {
        ListenToFlags((flag, _) => OnClickEquip(flag));
        Listen(_uib.ChangeBtn.onClick, _ => OpenBehind<HeroDetailUIView>(ModuleId.HeroRoster));
        Listen(_uib.SwitchBtn.onClick, (_, _) => OnClickSwitch());
        Listen<int, int>(EventID.HERO_LEVEL_UP, OnHeroGrown);
        Listen<int, int>(EventID.HERO_STAR_UP, OnHeroGrown);
        Listen<int, int>(EventID.HERO_DRESS, (_, _) => Close(true));
        Listen<int>(EventID.MODULE_UNLOCK, _ => InitLock());
        Listen(EventID.EQUIP_DRESS, InitEquip);
        // Attributes arrive after the list that announces a level or a change of clothes.
        Listen(EventID.HERO_ATTR_CHANGE, InitProperty);
        Listen(EventID.EQUIP_ATTR_CHANGE, InitProperty);
        Listen(EventID.NECKLACE_ATTR_CHANGE, InitEquip);
        Listen(EventID.HERO_REDDOT, InitEquip);
    }

    protected override void Open(object[] args)
    {
        InitLock();
        InitEquip();
        ShowPage(attributes: false);
    }

    private void OnClickSwitch() => ShowPage(attributes: !ShowsAttributes);

    private void ShowPage(bool attributes)
    {
        _uib.XiaoguoContent.SetActive(!attributes);
        _uib.PropertyContent.SetActive(attributes);
        (_uib.PageTxt.Content, _uib.SwitchTxt.Content) = attributes ? ("详细属性", "看效果") : ("拥有效果", "看属性");
        InitInfo();
    }

    private void OnHeroGrown(int heroId, int before)
    {
        if (heroId == HeroMgr.Ins.Dresses) InitInfo();
    }

    private void InitInfo()
    {
        int heroId = HeroMgr.Ins.Dresses;
        _uib.Stage.Show(heroId);
        _uib.LevelTxt.Content = $"LV.{HeroMgr.Ins.GetDressedLevel()}";
        _uib.StarRow.Lit = HeroMgr.Ins.GetHeroStar(heroId);
        _uib.Effects.InitEffect(heroId);
        _uib.SkillItem.Show(heroId);
        InitProperty();
    }

    private void InitProperty()
    {
        if (!ShowsAttributes) return;
        _uib.PropertyItem.ShowRows(HeroAttributeList.Lines(), (row, line) =>
        {
            row.Show(AttrUtil.AttrName(line.Id), line.Value);
            row.GameObject.GetComponentInChildren<IconImage>()!.SetIconKey(AttrUtil.AttrIcon(line.Id));
        });
    }

    private void InitEquip()
    {
        EquipMgr equipment = EquipMgr.Ins;
        NecklaceObj? necklace = NecklaceMgr.Ins.GetNecklaceData(NecklaceMgr.Ins.Dress);
        _uib.WeaponBtn.Show(equipment.DressWeapon, $"Lv.{equipment.GetEquipLevel(equipment.DressWeapon)}");
        _uib.ArmorBtn.Show(equipment.DressArmor, $"lv.{equipment.GetEquipLevel(equipment.DressArmor)}");
        _uib.RingBtn.Show(necklace?.ConfigId ?? 0, $"lv.{necklace?.Level}");
        _uib.WeaponBtn.Reddot.SetActive(equipment.HasWeaponReddot());
        _uib.ArmorBtn.Reddot.SetActive(equipment.HasArmorReddot());
        _uib.RingBtn.Reddot.SetActive(NecklaceMgr.Ins.HasNecklaceReddot());
        InitProperty();
    }

    private void InitLock()
    {
        _uib.WeaponBtn.Lock.SetActive(!ModuleLockMgr.Ins.IsOpen(ModuleId.Weapons));
        _uib.ArmorBtn.Lock.SetActive(!ModuleLockMgr.Ins.IsOpen(ModuleId.Armour));
        _uib.RingBtn.Lock.SetActive(!ModuleLockMgr.Ins.IsOpen(ModuleId.Necklaces));
        _uib.ChangeLock.SetActive(!ModuleLockMgr.Ins.IsOpen(ModuleId.HeroRoster));
    }

    private void OnClickEquip(string flag)
    {
        if (flag == "weapon") OpenBehind<WeaponUIView>(ModuleId.Weapons);
        else if (flag == "armor") OpenBehind<ArmorUIView>(ModuleId.Armour);
        else if (flag == "ring") OpenBehind<NecklaceUIView>(ModuleId.Necklaces);
    }

    /// <summary>Opens a view, or says what opens its module.</summary>
    private void OpenBehind<TView>(int module) where TView : UIContainer, new()
    {
        _uib.Effects.CloseCurTipe();
        if (ModuleLockMgr.Ins.IsOpen(module)) Asking.Send(() => UIRoot.ShowUI<TView>(), waits: false);
        else Asking.Refuse(ModuleLockMgr.Ins.TipOf(module));
    }
}
