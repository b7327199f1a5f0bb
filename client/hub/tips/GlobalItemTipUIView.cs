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

    /// <summary>The tap that opened the bubble ended with a release, so it is the next press that hides it.</summary>
    protected override void Update()
    {
        if (PointerInput.PressedThisFrame) _uib.GlobalItemTipScript.GameObject.SetActive(false);
    }

    private void ClickItemEvent(Transform node, int itemId)
    {
        if (ItemConfigTable.Ins.Find(itemId) is not { } item) return;
        if (item.ItemCategory == ItemConfigTable.Category_Hero) _uib.GlobalHeroInfoScript.ShowHero(item);
        else if (Global_ItemInfoScript.Explains(item)) _uib.GlobalEquipInfoScript.Show(item);
        else _uib.GlobalItemTipScript.ShowTips((RectTransform)node, item);
    }
}
