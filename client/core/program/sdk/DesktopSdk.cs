namespace Kestrune.Client;

/// <summary>
/// Stands in for the publishing SDK on a desktop. A player is a key on this machine's ring; who names another account plays as
/// somebody else.
/// </summary>
/// <param name="keys">Without one the players are forgotten with this object.</param>
/// <param name="server">Names a server elsewhere; see <see cref="KeyRing.Find"/>.</param>
/// <param name="ready">Ends when there is a server to log in to; without it the SDK is ready at once. If it fails, nobody logs in.</param>
public sealed class DesktopSdk(string account = "", KeyRing? keys = null, string server = "", Task? ready = null) : INativeSdk
{
    /// <summary>For so many seconds a disk that can't be read is tried again: a drive may be waking up, or a share on the network be away.</summary>
    public const float Patience = 5, Pause = 0.05f;

    private const string DeviceKey = "Kestrune_Device";

    private readonly KeyRing _keys = keys ?? new KeyRing();
    private PeltoSDKMgr? _listener;

    public void Start(PeltoSDKMgr listener)
    {
        _listener = listener;
        AnswerWhenReady(listener.OnSDKInitSuccess);
    }

    public string getSdkDev()
    {
        if (!PlayerPrefs.HasKey(DeviceKey)) PlayerPrefs.SetString(DeviceKey, Guid.NewGuid().ToString("N"));
        return PlayerPrefs.GetString(DeviceKey);
    }

    public void userLogin() => AnswerWhenReady(() => MainLoop.StartRoutine(LogIn(_listener!.OnLoginSuccess)));
    public void userSwitch() => AnswerWhenReady(() => MainLoop.StartRoutine(LogIn(_listener!.OnUserSwitchSuccess)));

    // Nobody collects reports on a desktop.
    public void eventDeviceNode(int step, SdkRole role) { }
    public void creatRole(SdkRole role) { }
    public void roleEnterGame(SdkRole role) { }
    public void onlineGameRole() { }
    public void offlineGameRole() { }

    /// <summary>A sheet of our own takes the place of the payment service, and reports to the game server like it.</summary>
    public void userPay(
        string payMoney, string payOrderNo, string payOrderName, string payOrderExtra, SdkRole role, string payPrepareId) => Answer(() =>
    {
        Asking.Answered();
        UIRoot.ShowUI<DesktopPayUIView>(payOrderName, payMoney, payOrderNo, payPrepareId, (bool paid) =>
        {
            if (paid) _listener!.OnPaySuccess();
            else _listener!.OnPayFail();
        });
    });

    /// <summary>The adverts are little scenes with our own cast.</summary>
    public void showCSJRewardVideoAd(string userId, string cpNo, string adCodeId, SdkRole role, string appAttach) => Answer(() =>
        UIRoot.ShowUI<DesktopAdUIView>((bool watched) =>
        {
            if (watched) _listener!.SDKAdSuccess();
            else _listener!.SDKAdFail();
        }));

    /// <summary>An SDK answers later, so the stand-in does, too.</summary>
    private static void Answer(Action answer) => MainLoop.Post(answer);

    /// <summary>Once ready it asks no other thread, so the answer comes with the very next frame on every machine.</summary>
    private void AnswerWhenReady(Action answer) => (ready ?? Task.CompletedTask).ContinueWith(_ => Answer(answer), default,
        TaskContinuationOptions.OnlyOnRanToCompletion | TaskContinuationOptions.ExecuteSynchronously, TaskScheduler.Default);

    private IEnumerator<Wait> LogIn(Action<string> enter)
    {
        string failure = "";
        string? key = FindKey(ref failure);
        if (key == null) Asking.Wait(Asking.LongWait);
        for (double end = Time.UnscaledNow + Patience; key == null && Time.UnscaledNow < end; key = FindKey(ref failure))
            yield return Wait.RealSeconds(Pause);
        if (failure.Length > 0) Asking.Answered();
        if (key != null)
        {
            enter(key);
            yield break;
        }

        // With any other key he would begin anew.
        LogUtil.Error($"The key to the player can't be read or stored: {failure}");
        _listener!.OnLoginFail();
        UIRoot.ShowTipsBox("无法登录", "登录信息暂时无法读取或保存，请检查磁盘空间和文件权限，然后再次点击进入。你的存档没有改变。", OkBoxType.OK, null, null);
    }

    private string? FindKey(ref string failure)
    {
        try
        {
            return _keys.Find(account, server) ?? (server == "" ? _keys.FindOlder(account).FirstOrDefault() : null) ?? _keys.Make(account, server);
        }
        catch (IOException e)
        {
            failure = e.Message;
            return null;
        }
    }
}
