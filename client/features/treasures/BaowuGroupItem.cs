/*
 * Shows a type's title and entries, and folds the entries at a tap on the title. SetBookList
 * starts unfolded; later taps go through Fold, which keeps _isFold, the title and the content in
 * step.
 */
namespace Kestrune.Client;

/// <summary>The treasures of one type in the catalogue, under a title that folds them away.</summary>
public sealed class BaowuGroupItem : UIParts
{
    public KeepsakeTitle Title = null!;
    public GameObject bookItemContent = null!;
    public KeepsakeEntry Entry = null!;

    private bool _isFold;

    public void SetBookList(TreasureTypeConfig type)
    {
        Fold(false);
        Title.Show(TreasureMgr.Ins, type.TypeId, type.TypeDescription, type.IconResc, OnBtnFoldClick);
        // A type without treasures gets an empty list and shows just its title.
        Entry.ShowRows(TreasureMgr.Ins.Catalogue.GetIdsByType(type.TypeId) ?? [], (entry, id) => entry.Show(TreasureMgr.Ins, id));
    }

    private void OnBtnFoldClick() => Fold(!_isFold);

    private void Fold(bool isFold)
    {
        _isFold = isFold;
        Title.ShowOpen(!isFold);
        bookItemContent.SetActive(!isFold);
    }
}
