namespace Kestrune.Client;

public sealed class GlobalItemTipUIBingding : BaseUIBinding
{
    public Global_ItemTipScript GlobalItemTipScript = null!;
    public Global_ItemInfoScript GlobalEquipInfoScript = null!;
    public Global_HeroInfoScript GlobalHeroInfoScript = null!;
}

/// <summary>Explains whatever item is tapped, wherever that is. Opened once and never closed.</summary>
public sealed class GlobalItemTipUIView : BaseUI<GlobalItemTipUIBingding>
{
    private long _openedFrame;

    protected override string _resKey => "UIAssets/CommonUI/GlobalItemTipUIView";

    protected override void Open(object[] args) { }

    protected override void AddEvent()
    {
        HideAll();
        Listen<Transform, int>(EventID.COMMONUI_CLICK_ITEM, ClickItemEvent);
        Listen(EventID.ROLE_EXIT_GAME, HideAll);
    }

    private void HideAll()
    {
        _uib.GlobalItemTipScript.GameObject.SetActive(false);
        _uib.GlobalEquipInfoScript.GameObject.SetActive(false);
        _uib.GlobalHeroInfoScript.GameObject.SetActive(false);
    }

    /// <summary>
    /// The next press hides the bubble, and so do the wheel and Escape, which take away what it points at. A touchpad may put
    /// the press that opened it into the same frame.
    /// </summary>
    protected override void Update()
    {
        bool movesOn = PointerInput.PressedThisFrame || PointerInput.ScrolledThisFrame || Keyboard.WasPressed(Key.Escape);
        if (movesOn && Time.FrameCount != _openedFrame) _uib.GlobalItemTipScript.GameObject.SetActive(false);
    }

    private void ClickItemEvent(Transform node, int itemId)
    {
        if (ItemConfigTable.Ins.Find(itemId) is not { } item) return;
        if (item.ItemCategory == ItemConfigTable.Category_Hero) ShowHero(item);
        else if (Global_ItemInfoScript.Explains(item)) ShowItemInfo(item);
        else ShowItemTip(item, (RectTransform)node);
    }

    public void ShowHero(ItemConfig hero) => _uib.GlobalHeroInfoScript.ShowHero(hero);

    public void ShowItemInfo(ItemConfig item) => _uib.GlobalEquipInfoScript.Show(item);

    public void ShowItemTip(ItemConfig item, RectTransform beside)
    {
        _openedFrame = Time.FrameCount;
        _uib.GlobalItemTipScript.ShowTips(beside, item);
    }
}
