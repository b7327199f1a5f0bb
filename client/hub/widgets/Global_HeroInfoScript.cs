/*
 * Fills a hero's card from the config tables and answers the taps on it. ShowHero looks up the
 * hero, writes his pictures and texts, lets ShowEffects deal his owned effects out to the slots
 * under attrsRoot, and opens the window. After that the buttons hooked up in Awake report to
 * Close, whose flag decides between shrinking the window and toggling the tip of one effect.
 * ShowHero resets the state that Close relies on: active lets taps through, and curIndex tells
 * whose tip is open.
 */
namespace Kestrune.Client;

/// <summary>A hero's card: figure, skill, and what owning him grants. For the item tips and for a hero who has just joined.</summary>
public sealed class Global_HeroInfoScript : UIParts
{
    private readonly List<HeroOwnEffectItem> ownedEffectItems = [];
    private bool active;
    /// <summary>
    /// Index of the slot whose tip is open, or -1 while none is.
    /// </summary>
    private int curIndex = -1;

    public RectTransform window = null!, attrsRoot = null!;
    public IconImage heroGrade = null!, skillIcon = null!;
    public Text heroName = null!, heroStory = null!, skillName = null!, skillDescription = null!;
    public FigureImage heroRoot = null!;
    public GameObject ownedEffects = null!;

    // The tip of one owned effect.
    public RectTransform attrTipsTrans = null!, triangleTrans = null!;
    public Text attrDescTxt = null!, attrUnlockLevelTxt = null!;

    protected override void Awake()
    {
        base.Awake();
        // Inactive buttons count too: a slot hidden now may be shown for a later hero and must
        // already be listening.
        foreach (FlagButton button in GameObject.GetComponentsInChildren<FlagButton>(includeInactive: true))
            button.onClick.AddListener(Close);
    }

    public void ShowHero(ItemConfig config)
    {
        // Leaves before anything is touched, so an unknown hero neither opens nor alters the card.
        if (HeroListConfigTable.Ins.GetConfigItemById(config.TypeId) is not { } hero) return;
        heroGrade.SetIconKey(ItemConfigTable.Ins.GetQualityIconPath(config.Grade));
        heroName.Content = config.Name;
        heroStory.Content = config.Desc ?? "";
        heroRoot.Figure = hero.HeroUISpine;
        skillIcon.SetIconKey(hero.SkillIcon);
        skillName.Content = hero.skillName;
        skillDescription.Content = hero.skillDesrcription;
        ShowEffects(hero.TypeId);

        attrTipsTrans.GameObject.SetActive(false);
        curIndex = -1;
        active = true;
        GameObject.SetActive(true);
        PopupMotion.Grow(window);
    }

    private void ShowEffects(int heroId)
    {
        // Wraps only children that have no wrapper yet, so a second call adds none. List order is
        // child order, and Close uses a button's name as an index into it.
        for (int i = ownedEffectItems.Count; i < attrsRoot.ChildCount; i++)
            ownedEffectItems.Add(new(attrsRoot.GetChild(i).GameObject));
        List<HeroOwnedConfig> effects = [.. HeroOwnedConfigTable.Ins.EffectsOf(heroId)];
        ownedEffects.SetActive(effects.Count > 0);
        // Past the last effect this yields null, which hides the slot: 2 effects on 5 slots hide
        // slots 2 to 4. Effects beyond the last slot are not shown.
        for (int i = 0; i < ownedEffectItems.Count; i++) ownedEffectItems[i].SetData(effects.ElementAtOrDefault(i));
    }

    private void Close(string flag, GameObject button)
    {
        if (!active) return;
        if (flag == "Close")
        {
            // Cleared before the motion starts, so taps during the shrinking are ignored.
            active = false;
            PopupMotion.Shrink(window, () => GameObject.SetActive(false));
        }
        else if (flag == "ClickAttr" && int.TryParse(button.Name, out int index) && ownedEffectItems[index].Effect is { } effect)
        {
            // A second tap on the same one takes the tip away.
            curIndex = index == curIndex ? -1 : index;
            // From -1, a tap on slot 2 opens its tip, a tap on slot 3 moves it there, and another
            // on slot 3 gives -1 and hides it.
            attrTipsTrans.GameObject.SetActive(curIndex >= 0);
            if (curIndex >= 0) ShowAttrTips(effect, button.Transform);
        }
    }

    private void ShowAttrTips(HeroOwnedConfig effect, Transform slot)
    {
        attrDescTxt.Content = $"{AttrUtil.AttrName(effect.attr)}增加{HeroBonus.Of(effect).Number}";
        attrUnlockLevelTxt.Content = $"Lv.{effect.UnlockLevel}";
        // Only X follows the slot; the pointer keeps its height.
        triangleTrans.Position = triangleTrans.Position with { X = slot.Position.X };
        PopupMotion.Bounce(attrTipsTrans);
    }

    /// <summary>The slot of one owned effect.</summary>
    private sealed class HeroOwnEffectItem(GameObject slot)
    {
        private readonly IconImage ownedIcon = slot.GetComponentInChildren<IconImage>(includeInactive: true)!;
        private readonly Text _amount = slot.GetComponentInChildren<Text>(includeInactive: true)!;

        public HeroOwnedConfig? Effect { get; private set; }

        /// <summary>Without an effect the slot is hidden.</summary>
        public void SetData(HeroOwnedConfig? effect)
        {
            Effect = effect;
            slot.SetActive(effect != null);
            if (effect == null) return;
            ownedIcon.SetIconKey(effect.icon);
            _amount.Content = HeroBonus.Of(effect).Amount;
        }
    }
}
