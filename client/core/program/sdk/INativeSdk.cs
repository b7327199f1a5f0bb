namespace Kestrune.Client;

/// <summary>What the client tells the publishing SDK about the player in most calls.</summary>
public readonly record struct SdkRole(
    string Id, int Level, string Name, string CreateTime, string ServerId, string ServerName, string OpenId,
    string Balance, string Vip);

/// <summary>
/// The publishing SDK of the platform. Answers come back as the messages of <see cref="PeltoSDKMgr"/>, never inside the
/// call that asked.
/// </summary>
public interface INativeSdk
{
    /// <summary>The SDK may start; it reports <see cref="PeltoSDKMgr.OnSDKInitSuccess"/>.</summary>
    void Start(PeltoSDKMgr listener);

    string getSdkDev();
    void eventDeviceNode(int step, SdkRole role);
    void userLogin();
    void userSwitch();
    void creatRole(SdkRole role);
    void roleEnterGame(SdkRole role);
    void onlineGameRole();
    void offlineGameRole();
    void userPay(string payMoney, string payOrderNo, string payOrderName, string payOrderExtra, SdkRole role, string payPrepareId);
    void showCSJRewardVideoAd(string userId, string cpNo, string adCodeId, SdkRole role, string appAttach);
}
