using System.Numerics;

namespace Kestrune.Client;

/// <summary>An item's icon beside a number that depends on how many the player owns. It follows every change by itself.</summary>
public abstract class ItemAmount : Component
{
    private readonly Subscriptions _subscriptions = new();

    /// <summary>Id of the item; with 0 icon and number are left to the view.</summary>
    public int Item { get; set { field = value; Refresh(); } }

    protected Text Label => field ??= GameObject.GetComponentInChildren<Text>(includeInactive: true)!;

    protected BigInteger Owned => Item switch
    {
        ItemConfigTable.COIN => PlayerMgr.Ins.GetCoinCountBigInt(),
        ItemConfigTable.DIAMOND => PlayerMgr.Ins.DiamonCount,
        _ => ItemMgr.Ins.GetCount(Item),
    };

    protected abstract void ShowNumber();

    protected override void OnEnable()
    {
        _subscriptions.Listen(EventID.ROLE_REFRESH, Refresh);
        _subscriptions.Listen(EventID.ITEM_CHANGE, (int _, long _, long _) => Refresh());
        Refresh();
    }

    protected override void OnDisable() => _subscriptions.End();

    private void Refresh()
    {
        if (Item == 0 || !IsActiveAndEnabled) return;
        GameObject.GetComponentInChildren<IconImage>(includeInactive: true)!.Picture =
            ItemConfigTable.Ins.GetConfigItemById(Item)?.Icon ?? "";
        ShowNumber();
    }
}
