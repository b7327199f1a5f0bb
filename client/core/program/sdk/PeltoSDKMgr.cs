using System.Globalization;

namespace Kestrune.Client;

/// <summary>The bridge to the publishing SDK: login, payments, rewarded videos, and reports about the role.</summary>
public sealed class PeltoSDKMgr : MonoSingleton<PeltoSDKMgr>
{
    private Action? onAdSuccess, onAdFail;

    /// <summary>The login server; the program sets it before the client starts.</summary>
    public static string url { get; set; } = "ws://127.0.0.1:8001/kestrune";

    /// <summary>The SDK of this platform; the program sets it before the client starts.</summary>
    public static INativeSdk Sdk { get; set; } = new DesktopSdk();

    public bool HasInitSDK { get; private set; }
    public bool HasLogin { get; private set; }
    public string Token { get; private set; } = "";

    private static SdkRole Role => new(
        GetRoleId(), GetRoleLevel(), GetRoleName(), GetRoleCreateTime(), GetServerId(), GetServerName(), GetOpenId(),
        GetBalance(), GetVIP());

    public void Init()
    {
        HasInitSDK = HasLogin = false;
        Sdk.Start(this);
    }

    // ---- What the SDK is told about the role

    private static string GetOpenId() => LoginMgr.Ins.OpenId;
    private static string GetRoleId() => LoginMgr.Ins.RoleId;
    private static string GetRoleName() => LoginMgr.Ins.RoleName;
    private static int GetRoleLevel() => MathUtil.ParseInt(LoginMgr.Ins.RoleLevel);
    private static string GetRoleCreateTime() => LoginMgr.Ins.RoleCreateTime.ToString(CultureInfo.InvariantCulture);
    private static string GetServerId() => LoginMgr.Ins.ServerId;
    private static string GetServerName() => LoginMgr.Ins.ServerName;

    // The game keeps neither a balance nor a rank that the publisher would know.
    private static string GetBalance() => "0";
    private static string GetVIP() => "0";

    // ---- To the SDK

    public string GetSdkDev()
    {
        string id = Sdk.getSdkDev();
        LogUtil.Debug("sdkDev=" + id);
        return id;
    }

    public void EventDeviceNode(int step) => Sdk.eventDeviceNode(step, Role);
    public void UserLogin() => Sdk.userLogin();
    public void UserSwitch() => Sdk.userSwitch();
    public void CreatRole() => Sdk.creatRole(Role);
    public void RoleEnterGame() => Sdk.roleEnterGame(Role);
    public void GameRoleOnline() => Sdk.onlineGameRole();
    public void GameRoleOffline() => Sdk.offlineGameRole();

    public void StartPay(int payMoney, string payOrderNo, string payPrepareId, string payOrderName, string payOrderExtra) =>
        Sdk.userPay(payMoney.ToString(CultureInfo.InvariantCulture), payOrderNo, payOrderName, payOrderExtra, Role, payPrepareId);

    public void ShowAd(string userId, string cpNo, string adCodeId, Action? success, Action? fail, string appAttach)
    {
        onAdSuccess = success;
        onAdFail = fail;
        Sdk.showCSJRewardVideoAd(userId, cpNo, adCodeId, Role, appAttach);
    }

    /// <summary>The player has left: whatever waited for the end of his video went with him.</summary>
    public void ForgetAd() => onAdSuccess = onAdFail = null;

    // ---- From the SDK

    public void OnSDKInitSuccess()
    {
        HasInitSDK = true;
        if (!LoginMgr.Ins.ConfigLoaded) return;
        EventDeviceNode(3);
        UserLogin();
    }

    public void OnLoginSuccess(string token)
    {
        Token = token;
        HasLogin = true;
        LoginMgr.Ins.ConnectServer(url);
    }

    public void OnLoginFail() => HasLogin = false;

    public void OnLogoutSuccess()
    {
        LoginMgr.Ins.Logout();
        UserSwitch();
    }

    public void OnUserSwitchSuccess(string token) => OnLoginSuccess(token);
    public void OnUserSwitchFail() => HasLogin = false;

    /// <summary>A purchase takes effect only through the game server.</summary>
    public void OnPaySuccess() { }
    public void OnPayFail() { }

    public void SDKAdSuccess() => RunOnce(ref onAdSuccess);
    public void SDKAdFail() => RunOnce(ref onAdFail);

    private static void RunOnce(ref Action? continuation)
    {
        Action? run = continuation;
        continuation = null;
        run?.Invoke();
    }
}
