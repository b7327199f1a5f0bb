/*
 * Draws the place of one supply type as worn, owned but empty, or locked. Show works out the state
 * from the worn id and HasType and sets every part for it, so the same cell can be shown again
 * after a change. A tap opens the detail window of the type or is refused.
 */
namespace Kestrune.Client;

/// <summary>The place of one type in the camp: the supply that is worn, an invitation to wear one, or a lock.</summary>
public sealed class SuppliesCell : UIParts
{
    public const int LockedFrame = 0, OwnedFrame = 1, WornFrame = 2;

    public IconImage frame = null!, category = null!, type = null!, icon = null!;
    public Text level = null!, NameTxt = null!;
    public GameObject @lock = null!, add = null!;

    public void Show(SuppliesTypeConfig row)
    {
        SuppliesMgr mgr = SuppliesMgr.Ins;
        // Null if no item is found for the worn id; the lines below take that as an empty place.
        ItemConfig? worn = ItemConfigTable.Ins.Find(mgr.GetWorn(row.TypeId));
        bool isOwned = mgr.HasType(row.TypeId);

        frame.Picture = ItemConfigTable.Ins.GetSuppliesDKPath(worn != null ? WornFrame : isOwned ? OwnedFrame : LockedFrame);
        category.Picture = type.Picture = ItemConfigTable.Ins.GetSuppliesTypeIconPath(row.TypeId);
        icon.Picture = worn?.Icon ?? "";
        // Here worn.TypeId serves as the id of the supply, unlike row.TypeId, which is the type of
        // the place.
        level.Content = worn == null ? "" : $"LV.{mgr.GetSuppliesLevel(worn.TypeId)}";
        NameTxt.Content = worn?.Name ?? row.TypeDescription;
        category.GameObject.SetActive(worn != null);
        icon.GameObject.SetActive(worn != null);
        type.GameObject.SetActive(worn == null);
        add.SetActive(worn == null && isOwned);
        @lock.SetActive(!isOwned);

        FlagButton button = GetComponent<FlagButton>()!;
        button.Flag = $"{row.TypeId}";
        button.onClick.SetListener((_, _) => OnClickItem(row.TypeId));
    }

    private static void OnClickItem(int type)
    {
        if (SuppliesMgr.Ins.HasType(type)) UIRoot.ShowUI<SuppliesDetailUIView>(type);
        else Asking.Refuse("未拥有该类型物资");
    }
}
