/*
 * Lists all supplies under a foldable title for each type. Open builds the rows once, and AddType
 * creates the title with its panel, fills the panel with entries and finally wires the title to
 * the folding. The entries take their level and worn state from SuppliesMgr when they are built.
 */
namespace Kestrune.Client;

public sealed class SuppliesIntroUIBingding : BaseUIBinding
{
    public RectTransform popupRoot = null!;
    public FolderMenuPanel MenuPanelContent = null!;
    public GameObject TitleItem = null!, DataPanel = null!, DataItem = null!;
    public FlagButton CloseBtn = null!;
}

/// <summary>The catalogue of all supplies, by type.</summary>
public sealed class SuppliesIntroUIView : BaseUI<SuppliesIntroUIBingding>
{
    protected override string _resKey => "UIAssets/Supplies/SuppliesIntroUIView";

    private static SuppliesMgr Mgr => SuppliesMgr.Ins;

    protected override void AddEvent() => Listen(_uib.CloseBtn.onClick, (_, _) => Leave(_uib.popupRoot));

    protected override void Open(object[] args)
    {
        Enter(_uib.popupRoot);

        // A second tap on the way in shows it again, and must not add every row once more.
        if (_uib.MenuPanelContent.Transform.ChildCount > 0) return;
        foreach (int type in Mgr.Catalogue.AllTypes) AddType(type);
    }

    private void AddType(int type)
    {
        (GameObject row, GameObject panel) = _uib.MenuPanelContent.AddTitle(_uib.TitleItem, _uib.DataPanel);
        // The types come from the same catalogue as the ids, and the code relies on each of them
        // having a list.
        foreach (int id in Mgr.Catalogue.GetIdsByType(type)!)
            _uib.MenuPanelContent.AddData(_uib.DataItem, panel).GetComponent<KeepsakeEntry>()!.Show(Mgr, id);

        var folder = row.GetComponent<FolderMenuTitleItem>()!;
        var title = row.GetComponent<KeepsakeTitle>()!;
        string name = SuppliesTypeConfigTable.Ins.GetTypeNameByTypeId(type);
        // The folder is toggled first, because ShowOpen must get isFold as it stands after the
        // tap.
        title.Show(Mgr, type, name, ItemConfigTable.Ins.GetSuppliesTypeIconPath(type), () =>
        {
            folder.OnClick();
            title.ShowOpen(folder.isFold);
        });
    }
}
