/*
 * Shows a popup that needs no arguments: Open brings PopupRoot in, and a click on either button
 * sends it off again.
 */
namespace Kestrune.Client;

public sealed class AgeTipsUIBingding : BaseUIBinding
{
    public RectTransform PopupRoot = null!;
    public Button BgMask = null!;
    public Button CloseBtn = null!;
}

/// <summary>For whom the game is made.</summary>
public sealed class AgeTipsUIView : BaseUI<AgeTipsUIBingding>
{
    protected override string _resKey => "UIAssets/Login/AgeTipsPanel";

    protected override void AddEvent()
    {
        // The mask is a button too, so it closes the popup just as CloseBtn does.
        Listen(_uib.BgMask.onClick, () => Leave(_uib.PopupRoot));
        Listen(_uib.CloseBtn.onClick, () => Leave(_uib.PopupRoot));
    }

    protected override void Open(object[] args) => Enter(_uib.PopupRoot);
}
