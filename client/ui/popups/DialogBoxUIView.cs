namespace Kestrune.Client;

public sealed class DialogBoxUIBingding : BaseUIBinding
{
    public Text txtTitle = null!, txtTips = null!, okBtnText = null!, cancelBtnText = null!;
    public Button btnOK = null!, btnCancel = null!;
    public Toggle mentionTodayToggle = null!;
}

/// <summary>Asks the player something and calls back with the answer. There may be several at once.</summary>
public abstract class DialogBoxUIView : BaseUI<DialogBoxUIBingding>
{
    private Action? _okOnClick, _cancelOnClick;
    private OkBoxMentionType _mentionType;

    protected override string _resKey => "";
    protected internal override UIType uiType => UIType.Multiple;

    /// <summary>Whether the player chose today not to be asked this again.</summary>
    internal static bool IsMutedToday(OkBoxMentionType type) =>
        type != OkBoxMentionType.None && PlayerPrefs.GetString(MentionKey(type), "none") == Today;

    private static string MentionKey(OkBoxMentionType type) => $"{PlayerPrefsKeys.MentionTypeHeadKey}{(int)type}";

    // The player's own day, not the server's.
    private static string Today => $"{DateTime.Now:yyyy-M-d}";

    /// <summary>Title, text, buttons, callbacks of both, kind of question, texts of both buttons.</summary>
    protected override void Open(object[] args)
    {
        _uib.txtTitle.Content = args[0] as string ?? "";
        _uib.txtTips.Content = args[1] as string ?? "";
        _uib.btnCancel.GameObject.SetActive(args[2] is OkBoxType.OK_CANCEL);
        _okOnClick = args[3] as Action;
        _cancelOnClick = args[4] as Action;
        _mentionType = (OkBoxMentionType)args[5];
        _uib.mentionTodayToggle.GameObject.SetActive(_mentionType != OkBoxMentionType.None);
        SetOkText(args[6] as string ?? "");
        _uib.cancelBtnText.Content = args[7] as string ?? "";
    }

    public void SetOkText(string text) => _uib.okBtnText.Content = text;

    protected override void AddEvent()
    {
        Listen(_uib.btnOK.onClick, Confirm);
        Listen(_uib.btnCancel.onClick, () => Answer(_cancelOnClick));
        // Dialogs are on no list that the login screen could sweep, and an answer there would find no player.
        Listen(EventID.ROLE_EXIT_GAME, () => Answer(null));
    }

    private void Confirm()
    {
        Answer(_okOnClick);
        if (_mentionType != OkBoxMentionType.None && _uib.mentionTodayToggle.IsOn)
            PlayerPrefs.SetString(MentionKey(_mentionType), Today);
    }

    /// <summary>A second tap in the same frame finds nothing left to call.</summary>
    private void Answer(Action? callback)
    {
        _okOnClick = _cancelOnClick = null;
        try { callback?.Invoke(); }
        finally { Close(true); }
    }
}

public sealed class DialogTipsBoxUIView : DialogBoxUIView
{
    protected override string _resKey => "CommonUI/TipsDialogBoxUI";
    public override object[] SampleArgs => ["提示", "确定要退出游戏吗？", OkBoxType.OK_CANCEL, null!, null!, (OkBoxMentionType)1, "确定", "取消"];
}
