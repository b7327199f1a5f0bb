/*
 * Fills one reusable hero card and handles the taps on it. ShowHero is the way in: it looks up the
 * card's parts on first use, writes the hero's data into them and opens the window. The flag
 * buttons below the card all report to Close, which either shrinks the window or switches the tip
 * of one effect slot. Two fields carry the state between taps: active tells whether taps count,
 * and curIndex which slot's tip is open.
 */
using System.Globalization;
using System.Numerics;

namespace Kestrune.Client;

/// <summary>A hero's card: figure, skill, and what owning him grants as he gains levels. Stands in the item tips and in the card of a new hero.</summary>
public sealed class Global_HeroInfoScript : Component
{
    private const int One = 10000;

    private readonly List<HeroOwnEffectItem> ownedEffectItems = [];
    private Transform window = null!, attrsRoot = null!;
    private RectTransform attrTipsTrans = null!, triangleTrans = null!;
    private IconImage heroGrade = null!, skillIcon = null!;
    private FigureImage heroRoot = null!;
    private Text heroName = null!, skillName = null!, skillDescription = null!, attrDescTxt = null!, attrUnlockLevelTxt = null!;
    private bool _init, active;
    /// <summary>
    /// The slot whose tip is open, or -1 for none.
    /// </summary>
    private int curIndex = -1;

    /// <summary>One thing that owning the hero grants from some level on.</summary>
    private sealed record HeroOwnEffectItem(GameObject Slot, IconImage ownedIcon)
    {
        public int Attr { get; private set; }
        public int AttrValue { get; private set; }
        public int UnlockLevel { get; private set; }

        public void SetData(int attr, int value, int unlockLevel, string icon)
        {
            (Attr, AttrValue, UnlockLevel) = (attr, value, unlockLevel);
            ownedIcon.SetIconKey(icon);
        }
    }

    private void Initialize()
    {
        _init = true;
        // The parts are found by the names of the fields, so renaming a field here also needs the
        // child object renamed. A missing child or component throws with its name in the message.
        T Part<T>(string name) where T : class => Transform.Find(name)?.GetComponent<T>() ?? throw new InvalidOperationException($"The hero's card has no {name}");
        window = Part<Transform>(nameof(window));
        attrsRoot = Part<Transform>(nameof(attrsRoot));
        attrTipsTrans = Part<RectTransform>(nameof(attrTipsTrans));
        triangleTrans = Part<RectTransform>(nameof(triangleTrans));
        heroGrade = Part<IconImage>(nameof(heroGrade));
        skillIcon = Part<IconImage>(nameof(skillIcon));
        heroRoot = Part<FigureImage>(nameof(heroRoot));
        heroName = Part<Text>(nameof(heroName));
        skillName = Part<Text>(nameof(skillName));
        skillDescription = Part<Text>(nameof(skillDescription));
        attrDescTxt = Part<Text>(nameof(attrDescTxt));
        attrUnlockLevelTxt = Part<Text>(nameof(attrUnlockLevelTxt));

        // The order of the children gives each slot its index, which the names of the effect
        // buttons refer to. The first child of each slot must carry the icon.
        foreach (Transform slot in attrsRoot.Children)
            ownedEffectItems.Add(new HeroOwnEffectItem(slot.GameObject, slot.GetChild(0).GetComponent<IconImage>()!));
        // Hidden buttons are included because they may be shown later, and this runs only once.
        foreach (FlagButton button in GameObject.GetComponentsInChildren<FlagButton>(includeInactive: true)) button.onClick.AddListener(Close);
    }

    public void ShowHero(ItemConfig config)
    {
        // An item whose TypeId has no hero row changes nothing: a card that is already open stays
        // as it is.
        if (HeroListConfigTable.Ins.GetConfigItemById(config.TypeId) is not { } hero) return;
        GameObject.SetActive(true);
        if (!_init) Initialize();
        heroGrade.SetIconKey(ItemConfigTable.Ins.GetQualityIconPath(config.Grade));
        heroName.Content = config.Name;
        heroRoot.Figure = hero.HeroUISpine;
        heroRoot.GameObject.SetActive(true);
        skillIcon.SetIconKey(hero.SkillIcon);
        skillName.Content = hero.skillName;
        skillDescription.Content = hero.skillDesrcription;

        List<HeroOwnedConfig> effects = [.. HeroOwnedConfigTable.Ins.GetEffectsByHero(hero.TypeId).Select(id => HeroOwnedConfigTable.Ins.GetConfigItemById(id)!)];
        for (int i = 0; i < ownedEffectItems.Count; i++)
        {
            // With 5 slots and 3 effects, slots 3 and 4 are hidden and keep their old data unseen.
            ownedEffectItems[i].Slot.SetActive(i < effects.Count);
            // The last three digits of the effect's id are its unlock level: an id of 12050 gives
            // level 50.
            if (i < effects.Count) ownedEffectItems[i].SetData(effects[i].attr, effects[i].AttrVal, effects[i].TypeId % 1000, effects[i].icon);
        }

        // The card is reused, so a tip left open for the hero before must be closed and its index
        // forgotten.
        attrTipsTrans.GameObject.SetActive(false);
        curIndex = -1;
        active = true;
        PopupMotion.Grow(window);
    }

    /// <summary>
    /// The flag says what was tapped, and for an effect the button's object name is the slot's
    /// index from 0, so "2" means the third slot. Other flags, names that are no number and indexes
    /// past the last slot do nothing.
    /// </summary>
    private void Close(string flag, GameObject button)
    {
        if (!active) return;
        if (flag == "Close")
        {
            // Cleared before the shrinking starts, so that taps during the animation are ignored;
            // the object itself is switched off only at its end.
            active = false;
            PopupMotion.Shrink(window, () => GameObject.SetActive(false));
        }
        else if (flag == "ClickAttr" && int.TryParse(button.Name, CultureInfo.InvariantCulture, out int index) && index < ownedEffectItems.Count)
        {
            // A second tap on the same slot closes its tip, while a tap on another moves it: with
            // 2 open, 2 gives -1 and 3 gives 3.
            curIndex = index == curIndex ? -1 : index;
            attrTipsTrans.GameObject.SetActive(curIndex >= 0);
            if (curIndex >= 0) ShowAttrTips(ownedEffectItems[curIndex]);
        }
    }

    private void ShowAttrTips(HeroOwnEffectItem slot)
    {
        attrDescTxt.Content = $"{AttrUtil.AttrName(slot.Attr)}增加{AttrUtil.AttrValueShow(slot.Attr, slot.AttrValue, One, One)}";
        attrUnlockLevelTxt.Content = $"Lv.{slot.UnlockLevel}";
        // Only X follows the slot, so the pointer keeps its height.
        triangleTrans.Position = triangleTrans.Position with { X = slot.Slot.Transform.Position.X };
        PopupMotion.Bounce(attrTipsTrans);
    }
}
