/*
 * Opens the catalogue and has the group list fill itself, passing popupRoot to Enter on opening
 * and to Leave on closing.
 */
namespace Kestrune.Client;

public sealed class BaowuBookUIBingding : BaseUIBinding
{
    public RectTransform popupRoot = null!;
    public BaowuGroupList groupList = null!;
    public FlagButton btnClose = null!;
}

/// <summary>The catalogue of all treasures, by type.</summary>
public sealed class BaowuBookUIView : BaseUI<BaowuBookUIBingding>
{
    protected override string _resKey => "UIAssets/Baowu/BaowuBookUiView";

    protected override void AddEvent() => Listen(_uib.btnClose.onClick, (_, _) => OnBtnCloseClick());

    protected override void Open(object[] args)
    {
        Enter(_uib.popupRoot);
        // Filling the list at each opening also unfolds the groups again.
        _uib.groupList.ShowBaowuBookInfo();
    }

    private void OnBtnCloseClick() => Leave(_uib.popupRoot);
}
