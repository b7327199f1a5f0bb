using System.Security.Cryptography;

namespace Kestrune.Client;

/// <summary>
/// Stands in for the publishing SDK on a desktop. A player is a random token that this machine keeps under the name of
/// his account; who names another account plays as somebody else.
/// </summary>
/// <param name="ready">Ends when there is a server to log in to; without it the SDK is ready at once. If it fails, nobody logs in.</param>
public sealed class DesktopSdk(string account = "", Task? ready = null) : INativeSdk
{
    private const string TokenKey = "Kestrune_Token_", DeviceKey = "Kestrune_Device";
    private PeltoSDKMgr? _listener;

    public void Start(PeltoSDKMgr listener)
    {
        _listener = listener;
        AnswerWhenReady(listener.OnSDKInitSuccess);
    }

    public string getSdkDev() => Remembered(DeviceKey);
    public void userLogin() => AnswerWhenReady(() => _listener!.OnLoginSuccess(Remembered(TokenKey + account)));
    public void userSwitch() => AnswerWhenReady(() => _listener!.OnUserSwitchSuccess(Remembered(TokenKey + account)));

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

    private static string Remembered(string key)
    {
        // Another program may have made it a moment ago.
        if (!PlayerPrefs.HasKey(key)) PlayerPrefs.Reload();
        string value = PlayerPrefs.GetString(key);
        if (value.Length > 0) return value;
        value = Convert.ToHexString(RandomNumberGenerator.GetBytes(16));
        PlayerPrefs.SetString(key, value);
        return value;
    }
}
