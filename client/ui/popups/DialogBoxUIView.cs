namespace Kestrune.Client;

public sealed class DialogBoxUIBingding : BaseUIBinding
{
    public Text txtTips = null!;
}

/// <summary>Asks the player something and calls back with the answer. There may be several at once.</summary>
public abstract class DialogBoxUIView : BaseUI<DialogBoxUIBingding>
{
    protected override string _resKey => "";
    protected internal override UIType uiType => UIType.Multiple;

    internal static bool IsMutedToday(OkBoxMentionType type) => false;

    protected override void Open(object[] args) => _uib.txtTips.Content = (string)args[1];
    protected override void AddEvent() { }
}

public sealed class DialogTipsBoxUIView : DialogBoxUIView
{
    protected override string _resKey => "CommonUI/TipsDialogBoxUI";
}
