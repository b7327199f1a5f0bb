/*
 * Redraws the whole supplies page from SuppliesMgr when it opens and whenever a supplies event
 * arrives, so the view keeps no state of its own. Both lists are built from the same rows of the
 * type table. A tap on the draw button changes nothing here directly: it is refused or sent as a
 * request, and the page follows when an event calls Refresh.
 */
namespace Kestrune.Client;

public sealed class SuppliesUIBingding : BaseUIBinding
{
    public Text OwnedEffectTxt = null!, FoundTxt = null!;
    public SuppliesCell Item = null!;
    public WornEffectRow WornEffect = null!;
    public AnimatedButton TujianBtn = null!, FoundBtn = null!;
}

/// <summary>The character menu's supplies page: a camp with a place for each type, and the draw.</summary>
public sealed class SuppliesUIView : BaseUI<SuppliesUIBingding>
{
    protected override string _resKey => "UIAssets/Supplies/SuppliesUIView";

    private static SuppliesMgr Mgr => SuppliesMgr.Ins;

    protected override void AddEvent()
    {
        Listen(_uib.TujianBtn.onClick, _ => UIRoot.ShowUI<SuppliesIntroUIView>());
        Listen(_uib.FoundBtn.onClick, _ => OnClickFound());
        Listen(EventID.SUPPLIES_CHANGE, Refresh);
        Listen(EventID.SUPPLIES_DRESS_CHANGE, Refresh);
        // The number that comes with this event is dropped, since Refresh reads everything anew.
        Listen<int>(EventID.SUPPLIES_LEVELUP, _ => Refresh());
    }

    protected override void Open(object[] args) => Refresh();

    private void Refresh()
    {
        IReadOnlyList<SuppliesTypeConfig> types = SuppliesTypeConfigTable.Ins.Rows;
        _uib.Item.ShowRows(types, (cell, type) => cell.Show(type));
        _uib.WornEffect.ShowRows(types, (row, type) => row.Show(Mgr, type.TypeId, type.TypeDescription));
        _uib.OwnedEffectTxt.Content = KeepsakeText.Total(Mgr.GetOwnedAttrVal(SuppliesOwnedConfigTable.AttrId1));
        _uib.FoundTxt.Content = $"{Mgr.FoundCount}/{Mgr.TotalCount}";
        _uib.FoundBtn.GameObject.SetActive(!Mgr.HasFoundAll);
        _uib.FoundBtn.ShowPrice(ItemId.Can, Mgr.DrawCost);
    }

    private static void OnClickFound()
    {
        // Completeness is tested before the price, so a full collection gets its own message even
        // when the player is short of the currency. A balance equal to the cost is enough: at a
        // cost of 10, 10 passes and 9 is refused.
        if (Mgr.HasFoundAll) Asking.Refuse("已集齐所有物资");
        else if (ItemMgr.Ins.GetCount(ItemId.Can) < Mgr.DrawCost) Asking.Refuse("货币不足");
        else Asking.Send(Mgr.ReqSuppliesRandom);
    }
}
