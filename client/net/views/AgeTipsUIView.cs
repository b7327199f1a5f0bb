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
    private bool _isClosing;

    protected override string _resKey => "UIAssets/Login/AgeTipsPanel";

    protected override void AddEvent()
    {
        Listen(_uib.BgMask.onClick, StartClosing);
        Listen(_uib.CloseBtn.onClick, StartClosing);
    }

    protected override void Open(object[] args)
    {
        _isClosing = false;
        PopupMotion.Enter(_uib.PopupRoot);
    }

    private void StartClosing()
    {
        if (_isClosing) return;
        _isClosing = true;
        PopupMotion.Leave(_uib.PopupRoot, () => Close(true));
    }
}
