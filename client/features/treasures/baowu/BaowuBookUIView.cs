/*
 * Draws one group for each row of the type table and leaves the content of a group to SetBookList.
 * The groups are filled in Open, and the close button is the only thing listened to.
 */
namespace Kestrune.Client;

public sealed class BaowuBookUIBingding : BaseUIBinding
{
    public RectTransform popupRoot = null!;
    public BaowuGroupItem Group = null!;
    public FlagButton btnClose = null!;
}

/// <summary>The catalogue of all treasures, by type.</summary>
public sealed class BaowuBookUIView : BaseUI<BaowuBookUIBingding>
{
    protected override string _resKey => "UIAssets/Baowu/BaowuBookUiView";

    protected override void AddEvent() => Listen(_uib.btnClose.onClick, (_, _) => Leave(_uib.popupRoot));

    protected override void Open(object[] args)
    {
        Enter(_uib.popupRoot);
        _uib.Group.ShowRows(TreasureTypeConfigTable.Ins.Rows, (group, type) => group.SetBookList(type));
    }
}
