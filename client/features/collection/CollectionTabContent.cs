/*
 * Lists the sets of one type and scrolls to the first that can be upgraded. CollectionType has to
 * be set before Show, which turns the tab on, fills the rows and only then scrolls, as the search
 * runs over the filled rows.
 */
namespace Kestrune.Client;

/// <summary>The sets of one type. Its rows are built when it is first shown.</summary>
public sealed class CollectionTabContent : UIParts
{
    private readonly List<CollectionItemView> _rows = [];

    public CollectionItemView _itemTemp = null!;

    public CollectionMgr.CollectionType CollectionType { get; set; }

    public void Show()
    {
        GameObject.SetActive(true);
        UpdateCollectionList();
        MoveToUgradeItem();
    }

    public void Hide() => GameObject.SetActive(false);

    public void UpdateCollectionList()
    {
        _rows.Clear();
        _itemTemp.ShowRows(CollectionListConfigTable.Ins.GetListByType((int)CollectionType), (row, set) =>
        {
            // The row is added to _rows last, so the count is still 0 while the first one is
            // filled. Clearing the list beforehand keeps this true on every update.
            bool isFirstOfAll = CollectionType == CollectionMgr.CollectionType.Equip && _rows.Count == 0;
            row.GameObject.Name = isFirstOfAll ? "GuideUpgradeItem" : $"Set{set.TypeId}";
            row.UpdateData(set);
            _rows.Add(row);
        });
    }

    public void MoveToUgradeItem()
    {
        // If no row can be upgraded, the list stays where it is.
        if (_rows.Find(row => row.GetCanUpgrade()) is { } first) GetComponent<ScrollViewNevigation>()!.Nevigate(first.Rect);
    }
}
