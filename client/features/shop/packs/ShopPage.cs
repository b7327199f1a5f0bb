/*
 * Keeps one cell per pack id and reuses it for later lists. Show toggles the cells that exist,
 * then hands the list to the subclass's Draw, which uses ShowCell to refresh a known cell or
 * create and store a new one. ShowBuy changes only the purchase counts of cells already made.
 */
using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>A page that shows one shop. A pack's cell is made once and serves every later list.</summary>
public abstract class ShopPage : UIParts
{
    private readonly Dictionary<int, GiftItem> _cells = [];

    public int ShopId { get; set; }

    public void Show(List<(ShopPack Pack, int Bought)> offers)
    {
        // Cells of packs missing from the new list are hidden, not destroyed, so a pack that comes
        // back finds its old cell.
        foreach ((int id, GiftItem cell) in _cells) cell.GameObject.SetActive(offers.Exists(offer => offer.Pack.TypeId == id));
        Draw(offers);
    }

    public virtual void ShowBuy(List<CommodityDto> commodities)
    {
        foreach (CommodityDto commodity in commodities) CellOf(commodity.CommodityId)?.Refresh(commodity.Purchased);
    }

    protected abstract void Draw(List<(ShopPack Pack, int Bought)> offers);

    protected GiftItem? CellOf(int packId) => _cells.GetValueOrDefault(packId);

    /// <summary>None when the pack's template is not there.</summary>
    protected GiftItem? ShowCell(ShopPack pack, int bought, Transform parent)
    {
        if (CellOf(pack.TypeId) is { } known)
        {
            if (known.Transform.Parent != parent) known.Transform.SetParent(parent, keepWorldPosition: false);
            known.Refresh(bought);
            return known;
        }
        if (ShopUtil.Ins.CreateGiftItem(pack.PrefabResc, parent) is not { } cell)
        {
            LogUtil.Error($"Pack {pack.TypeId} has no cell {pack.PrefabResc}");
            return null;
        }
        cell.SetData(pack, bought);
        // Stored only once creation has succeeded, so a pack without a template is tried, and
        // logged, again at the next list.
        return _cells[pack.TypeId] = cell;
    }
}
