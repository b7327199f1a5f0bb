/*
 * Fills one window with the details of an item, in a section that depends on its category. Show
 * hides the sections, lets the method for the category look the item up and fill its own, and adds
 * the common head and opens the window only if that method answers true. The section methods share
 * ShowLevel, which writes level, copies, lock and owned bonus from a Holding and its
 * CollectibleKind. The flag active is set on opening and makes CloseWindow act once per opening.
 */
using System.Globalization;

namespace Kestrune.Client;

/// <summary>Explains a weapon, armour, companion or skill at the level at which the player has it. It only reads.</summary>
public sealed class Global_ItemInfoScript : UIParts
{
    private bool active;

    public RectTransform window = null!;
    public FlagButton[] flagButtons = [];
    public IconImage itemKuang = null!, itemIcon = null!, itemType = null!;
    public Text itemName = null!, itemGrade = null!, itemLevel = null!, levelProgressTxt = null!;
    public SliderImage levelProgressSlider = null!;
    public GameObject lockObj = null!;

    public GameObject equipContentObj = null!;
    public Text equipDressEffectTxt = null!, equipingEffectTxt = null!, equipOwnEffectTxt = null!;

    public GameObject partnerContentObj = null!, partnerTypeObj = null!;
    public Text partnerAtkTxt = null!, partnerAtkSpeedTxt = null!, partnerOwnEffectTxt = null!;
    public GameObject[] partnerTypes = [];

    public GameObject skillContentObj = null!;
    public Text skillDescTxt = null!, skillCdTxt = null!, skillOwnEffectTxt = null!;

    /// <summary>
    /// Ask this before Show, which has no refusal for other categories: its last case treats
    /// whatever is left as armour.
    /// </summary>
    public static bool Explains(ItemConfig item) => item.ItemCategory is ItemConfigTable.Category_Weapon
        or ItemConfigTable.Category_Armor or ItemConfigTable.Category_Companion or ItemConfigTable.Category_Skill;

    protected override void Awake()
    {
        base.Awake();
        foreach (FlagButton button in flagButtons) button.onClick.AddListener((_, _) => CloseWindow());
    }

    public void Show(ItemConfig config)
    {
        // A section method only switches on its own part, so without this the section of the item
        // shown before would stay visible.
        foreach (GameObject section in new[] { equipContentObj, partnerContentObj, partnerTypeObj, skillContentObj })
            section.SetActive(false);
        bool isFilled = config.ItemCategory switch
        {
            ItemConfigTable.Category_Companion => ShowPartner(config.TypeId),
            ItemConfigTable.Category_Skill => ShowSkill(config.TypeId),
            ItemConfigTable.Category_Weapon => ShowWeapon(config.TypeId),
            _ => ShowArmor(config.TypeId),
        };
        // The sections are already hidden here, but head and window keep the state they had.
        if (!isFilled) return;

        ItemFace.Show(itemKuang, itemIcon, config.TypeId);
        itemType.SetIconKey(CategoryConfigTable.Ins.GetCategoryIcon(config.ItemCategory));
        itemName.Content = config.Name;
        itemGrade.Content = GradeConfigTable.Ins.GetName(config.Grade);
        OpenWindow();
    }

    // ---- Sections. Each answers whether the tables know the item.

    private bool ShowWeapon(int id) => ShowEquipment(id, EquipMgr.Ins.DressWeapon);
    private bool ShowArmor(int id) => ShowEquipment(id, EquipMgr.Ins.DressArmor);

    /// <summary>
    /// Weapons and armour differ only in the worn id they are compared with. An id of 0 means there
    /// is nothing to compare.
    /// </summary>
    private bool ShowEquipment(int id, int wornId)
    {
        EquipMgr equipment = EquipMgr.Ins;
        CollectibleKind kind = equipment.KindOf(id);
        int level = ShowLevel(equipment.GetHolding(id), kind, equipOwnEffectTxt);
        // A bonus of 150 against a worn 120 gives 30. Equal bonuses, or nothing worn, give 0, and
        // the line of the difference is then hidden below.
        int bonus = kind.WornBonus(id, level), change = wornId == 0 ? 0 : bonus - equipment.GetDressedBonus(wornId);
        equipDressEffectTxt.Content = BonusText.Bright(kind.Attribute, bonus);
        equipingEffectTxt.Content = BonusText.Difference(kind.Attribute, change);
        equipingEffectTxt.GameObject.SetActive(change != 0);
        equipContentObj.SetActive(true);
        return true;
    }

    private bool ShowPartner(int id)
    {
        // Checked before ShowLevel, so an unknown companion does not overwrite the level texts.
        if (CompanionCombineConfigTable.Ins.GetConfigItemById(id) is not { } partner) return false;
        CompanionMgr companions = CompanionMgr.Ins;
        ShowLevel(companions.GetHolding(id), companions.KindOf(id), partnerOwnEffectTxt);
        partnerAtkTxt.Content = companions.GetCompanionAtkForDisplay(id);
        partnerAtkSpeedTxt.Content = BonusText.Value(AttrId.AtkSpeed, companions.GetCompanionAtkSpeed(id));

        List<string> types = CompanionTypeTable.Ins.GetTypeNames(partner.CompanpionType);
        // The holder of the tags has its own switch, apart from the section, because a companion
        // may have no type names.
        partnerTypeObj.SetActive(types.Count > 0);
        foreach ((int i, GameObject tag) in partnerTypes.Index())
        {
            // With 3 tags and 2 names, tags 0 and 1 get their words and tag 2 is hidden. Names
            // beyond the last tag are not shown.
            tag.SetActive(i < types.Count);
            if (i < types.Count) tag.GetComponentInChildren<Text>(includeInactive: true)!.Content = types[i];
        }
        partnerContentObj.SetActive(true);
        return true;
    }

    private bool ShowSkill(int id)
    {
        if (SkillDetailConfigTable.Ins.GetConfigItemById(id) is not { } detail) return false;
        // The level comes back from the holding because the description below needs the table row
        // of that same level.
        int level = ShowLevel(SkillMgr.Ins.GetHolding(id), SkillMgr.Ins.KindOf(id), skillOwnEffectTxt);
        // CD counts in fractions of a second, PerTenThousand.One of them to each. Dividing as
        // decimal keeps part seconds, and the invariant culture keeps the decimal point the same
        // on every device.
        skillCdTxt.Content = string.Format(CultureInfo.InvariantCulture, "{0}秒", detail.CD / (decimal)PerTenThousand.One);
        // The row supplies the values for the description's placeholders; without a row for this
        // level the raw description is shown.
        string description = SkillLevelConfigTable.Ins.GetConfigByLevel(id, level) is { } row
            ? UIUtil.ParserDescription(detail.CN_Description, row)
            : detail.CN_Description;
        // The window of a link would open behind this one.
        skillDescTxt.Content = HyperlinkText.WithoutLinks(description);
        skillContentObj.SetActive(true);
        return true;
    }

    /// <summary>What all four kinds have: level, copies, and a bonus for being owned. Answers with the level.</summary>
    private int ShowLevel(Holding held, CollectibleKind kind, Text ownEffect)
    {
        // The copies that the next level takes, used for both the text and the bar.
        int cost = kind.LevelCost(held.Id, held.Level);
        itemLevel.Content = $"Lv.{held.Level}";
        levelProgressTxt.Content = $"{held.Copies}/{cost}";
        // A cost of 0 means a full bar and avoids dividing by zero. Otherwise 3 copies of 4 fill
        // 0.75, and 9 of 4 stop at 1 although the text still reads 9/4.
        levelProgressSlider.FillAmount = cost == 0 ? 1 : Math.Min(held.Copies / (float)cost, 1);
        lockObj.SetActive(!held.IsOwned);
        ownEffect.Content = BonusText.Bright(kind.Attribute, kind.OwnedBonus(held.Id, held.Level));
        return held.Level;
    }

    private void OpenWindow()
    {
        active = true;
        GameObject.SetActive(true);
        PopupMotion.Grow(window);
    }

    private void CloseWindow()
    {
        if (!active) return;
        // Cleared first, so a second tap while the window shrinks does not start the motion again.
        active = false;
        PopupMotion.Shrink(window, () => GameObject.SetActive(false));
    }
}
