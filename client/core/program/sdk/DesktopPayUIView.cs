namespace Kestrune.Client;

public sealed class DesktopPayUIBingding : BaseUIBinding
{
    public RectTransform window = null!;
    public Text productTxt = null!, priceTxt = null!;
    public GameObject buttons = null!, busy = null!;
}

/// <summary>
/// The payment sheet of the desktop. Paying costs nothing here; the order is reported to the game server, which delivers.
/// </summary>
public sealed class DesktopPayUIView : BaseUI<DesktopPayUIBingding>
{
    private string _order = "", _prepare = "";
    private Action<bool>? _answer;

    protected override string _resKey => "UIAssets/Desktop/DesktopPayUIView";

    public override object[] SampleArgs => ["俱乐部会员", "30", "1-a", "b", (bool _) => { }];

    /// <summary>The payment desk stands beside the login server.</summary>
    private static string Desk
    {
        get
        {
            var login = new Uri(PeltoSDKMgr.url);
            return new UriBuilder(login) { Scheme = login.Scheme == "wss" ? "https" : "http", Path = "/pay" }.ToString();
        }
    }

    /// <summary>[product, yuan, order, its secret, what follows]</summary>
    protected override void Open(object[] args)
    {
        _uib.productTxt.Content = (string)args[0];
        _uib.priceTxt.Content = $"￥{args[1]}";
        (_order, _prepare, _answer) = ((string)args[2], (string)args[3], (Action<bool>)args[4]);
        SetBusy(false);
        Enter(_uib.window);
    }

    protected override void AddEvent()
    {
        ListenToFlags(OnButton);
        Listen(EventID.ROLE_EXIT_GAME, () => Close(true));
    }

    private void OnButton(string flag, GameObject _)
    {
        if (flag == "Pay") Pay();
        else if (flag == "Cancel") End(PayText.Cancelled);
    }

    private void Pay()
    {
        SetBusy(true);
        var form = new Dictionary<string, string> { ["order"] = _order, ["prepare"] = _prepare };
        Http.Post(Desk, form, paid => End(paid switch
        {
            true => null,
            false => PayText.Failed,
            null => PayText.Unanswered,
        }));
    }

    private void SetBusy(bool busy)
    {
        _uib.busy.SetActive(busy);
        _uib.buttons.SetActive(!busy);
    }

    /// <summary>Answers once, however often it is tapped and whenever the report comes back.</summary>
    private void End(string? failure)
    {
        if (_answer == null) return;
        Action<bool> answer = _answer;
        _answer = null;
        // A success shows by what it brings, and a message would lie right across that.
        if (failure != null) Asking.Tell(failure);
        answer(failure == null);
        if (transform != null) Leave(_uib.window);
    }
}
