/*
 * Holds the rows of one type, keyed by set id, and keeps them current. CollectionType must be set
 * before the first Show, which builds the rows from it; the window then calls the update methods
 * when events arrive. After Show or a single update, the list scrolls to the first row that can
 * grow.
 */
using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>The sets of one type. Its rows are built when it is first shown.</summary>
public sealed class CollectionTabContent : UIParts
{
    private readonly OrderedDictionary<int, CollectionItemView> _collectionList = [];

    public CollectionItemView _itemTemp = null!;

    public CollectionMgr.CollectionType CollectionType { get; set; }

    public void Show()
    {
        GameObject.SetActive(true);
        if (_collectionList.Count == 0) Init();
        // Rows are updated before the scroll, which looks for a row whose upgrade button this
        // update has switched on.
        UpdateCollectionList();
        MoveToUgradeItem();
    }

    public void Hide() => GameObject.SetActive(false);

    public void UpdateCollectionList()
    {
        foreach (CollectionItemView row in _collectionList.Values) row.UpdateData();
    }

    public void UpdateCollectionItem(CollectionDto set)
    {
        if (_collectionList.TryGetValue(set.Id, out CollectionItemView? row)) row.UpdateData();
        MoveToUgradeItem();
    }

    private void Init() => _itemTemp.ShowRows(CollectionListConfigTable.Ins.GetListByType((int)CollectionType), (row, set) =>
    {
        // True just for the first equipment row, as the count is 0 only until that row is added
        // below. The fixed name gives a lookup by name a target that does not depend on the set's
        // id.
        bool isFirstOfAll = CollectionType == CollectionMgr.CollectionType.Equip && _collectionList.Count == 0;
        row.GameObject.Name = isFirstOfAll ? "GuideUpgradeItem" : $"Set{set.TypeId}";
        row.Init(set);
        _collectionList.Add(set.TypeId, row);
    });

    private void MoveToUgradeItem()
    {
        if (_collectionList.Values.FirstOrDefault(row => row.GetCanUpgrade()) is { } first)
            GetComponent<ScrollViewNevigation>()!.Nevigate(first.Rect);
    }
}
