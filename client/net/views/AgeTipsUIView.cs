using System.Numerics;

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
    private const float Small = 0.3f;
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
        _uib.PopupRoot.LocalScale = new Vector3(Small, Small, 1);
        Tween.Scale(_uib.PopupRoot, 1, 0.3f).Ease(Ease.OutBack);
    }

    private void StartClosing()
    {
        if (_isClosing) return;
        _isClosing = true;
        Tween.Scale(_uib.PopupRoot, Small, 0.3f).Ease(Ease.InBack).OnComplete(() => Close(true));
    }
}
