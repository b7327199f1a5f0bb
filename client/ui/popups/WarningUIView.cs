/*
 * Puts a question with two buttons: both make the window leave, but only ChangeBtn runs the
 * caller's callback first.
 */
namespace Kestrune.Client;

public sealed class WarningUIBingding : BaseUIBinding
{
    public RectTransform popupRoot = null!;
    public Text content = null!;
    public AnimatedButton ChangeBtn = null!, CancelBtn = null!;
}

/// <summary>Asks before something that can't be undone. The caller sets what follows on a yes.</summary>
public sealed class WarningUIView : BaseUI<WarningUIBingding>
{
    /// <summary>
    /// May be null, and then a yes only closes the window. Open doesn't touch it, so it can be set
    /// before or after.
    /// </summary>
    public Action? OnConfirmChange;

    protected override string _resKey => "CommonUI/WarningUIView";
    public override object[] SampleArgs => ["将重置至最近可重置节点.\n是否继续?"];

    /// <summary>[text]</summary>
    protected override void Open(object[] args)
    {
        _uib.content.Content = args.Length > 0 ? $"{args[0]}" : "";
        Enter(_uib.popupRoot);
    }

    protected override void AddEvent()
    {
        Listen(_uib.ChangeBtn.onClick, _ => Confirm());
        Listen(_uib.CancelBtn.onClick, _ => Leave(_uib.popupRoot));
    }

    private void Confirm()
    {
        // Runs before the window leaves; if it throws, the window stays open and no sound is
        // played.
        OnConfirmChange?.Invoke();
        Leave(_uib.popupRoot);
        SoundMgr.Ins.PlayByAudioId(SoundId.Click);
    }
}
