namespace Kestrune.Client;

public sealed class TraitsWarningUIBingding : BaseUIBinding
{
    public RectTransform popupRoot = null!;
    public AnimatedButton ChangeBtn = null!, CancelBtn = null!;
}

/// <summary>Asks before a rare trait is rolled away. The caller sets what follows on a yes.</summary>
public sealed class TraitsWarningUIView : BaseUI<TraitsWarningUIBingding>
{
    public Action? OnConfirmChange;

    protected override string _resKey => "UIAssets/Traits/TraitsWarningUIView";

    protected override void Open(object[] args) => Enter(_uib.popupRoot);

    protected override void AddEvent()
    {
        Listen(_uib.CancelBtn.onClick, _ => Leave(_uib.popupRoot));
        Listen(_uib.ChangeBtn.onClick, _ =>
        {
            OnConfirmChange?.Invoke();
            Leave(_uib.popupRoot);
        });
    }
}
