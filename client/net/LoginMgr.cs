using System.Globalization;
using System.Text.Json;
using Kestrune.Network;
using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>
/// The road into the game. The login server gives the notice and the address of a gate; when the player taps, the gate
/// checks the login and sends his data. <see cref="HasGameNotice"/> tells the two connections apart.
/// </summary>
public sealed class LoginMgr : BaseMgr<LoginMgr>
{
    private const int PlatId = 219;

    private string? gateLoginUrl;
    private bool _hasTapped;  // while the address of the gate was still missing

    /// <summary>The login screen has loaded all it needs.</summary>
    public bool ConfigLoaded { get; private set; }
    public string OpenId { get; private set; } = "";
    public string ServerId { get; private set; } = "1";
    public string ServerName { get; private set; } = "kestrune.s0";
    public string RoleId { get; private set; } = "";
    public string RoleName { get; private set; } = "";
    public string RoleLevel { get; private set; } = "1";
    public long RoleCreateTime { get; private set; }
    public bool IsFirstLogin { get; private set; } = true;
    public bool HasGameNotice { get; private set; }

    /// <summary>The gate has let him in, and his data has not come yet.</summary>
    public bool AwaitsPlayer => PlayerMgr.Ins is { AccountInfo: not null, PlayerInfo: null };

    public string? Title { get; private set; }
    public string? SmallTitle { get; private set; }
    public string? ImgUrl { get; private set; }
    public string? NoticeContent { get; private set; }
    public bool ForcePopup { get; private set; }

    public override void AddEvent()
    {
        Handle(Game.AuthSelectLoginAddr, AckGateAddr);
        Handle(Game.AuthLoginCheck, AckLogin);
        Handle(Game.GtNoticeData, AckGameNotice);
        Listen(EventID.TCP_CONNECTED, OnConnected);
    }

    /// <summary>Leaving the game keeps the login; only <see cref="Logout"/> forgets it.</summary>
    public override void ResetData() { }

    public void OnPrecacheComplete()
    {
        ConfigLoaded = true;
        // Whoever is ready second, the SDK or the loading, starts the login.
        if (!PeltoSDKMgr.Ins.HasInitSDK) return;
        PeltoSDKMgr.Ins.EventDeviceNode(3);
        PeltoSDKMgr.Ins.UserLogin();
    }

    public void ConnectServer(string serverUri)
    {
        if (!TcpNetworkMgr.Ins.IsDisconnect) return;
        // Until the gate has answered there is neither an account nor a player; the last ones would pass for his.
        PlayerMgr.Ins.ForgetPlayer();
        TcpNetworkMgr.Ins.ConnectGame(serverUri);
        Asking.Wait(Asking.LongWait);
    }

    /// <summary>The player taps to enter.</summary>
    public void StartGame()
    {
        if (!PeltoSDKMgr.Ins.HasLogin)
        {
            // The server may still be starting, from a disk that has to wake up first.
            _hasTapped = true;
            Asking.Wait(Asking.LongWait);
            PeltoSDKMgr.Ins.UserLogin();
        }
        else if (HasGameNotice && !string.IsNullOrEmpty(gateLoginUrl))
        {
            ConnectServer(gateLoginUrl);
        }
        else if (TcpNetworkMgr.Ins.IsDisconnect)
        {
            // The login server did not answer the first time. Begin again, and go on to the gate without a second tap.
            HasGameNotice = false;
            _hasTapped = true;
            ConnectServer(PeltoSDKMgr.url);
        }
    }

    public void Logout()
    {
        OpenId = RoleId = RoleName = "";
        RoleLevel = "1";
        gateLoginUrl = null;
        RoleCreateTime = 0;
        IsFirstLogin = true;
        HasGameNotice = _hasTapped = false;
        TcpNetworkMgr.Ins.Disconnect();
        LeaveGame();
    }

    /// <summary>Back to the title. False for who is there already.</summary>
    public static bool LeaveGame()
    {
        if (StageManager.Ins.IsAtLogin) return false;
        EventDispatcher.TriggerEvent(EventID.ROLE_EXIT_GAME);
        StageManager.Ins.EnterStage<LoginStage>();
        return true;
    }

    private void OnConnected(int _)
    {
        Asking.Answered();
        LogUtil.Debug($"OnConnected!  HasGameNotice:{HasGameNotice}");
        // After a loss the link resumes the session by itself.
        if (TcpNetworkMgr.Ins.proxy is { IsResuming: true }) return;
        if (HasGameNotice) ReqLogin();
        else ReqGameNotice();
    }

    // ---- On the login server

    private static void ReqGameNotice()
    {
        Asking.Wait(Asking.LongWait);
        var msg = new C2SNotice();
        NetUtil.Send(Game.GtNoticeData, msg);
        LogUtil.Debug($"<color=lime>NoticeMgr C2SNotice msg[{msg}]</color>");
    }

    private void AckGameNotice(ByteBuf buffer)
    {
        Asking.Answered();
        HasGameNotice = true;
        ReqSelectGateAddr(PeltoSDKMgr.Ins.Token);
        var msg = NetUtil.Deserialize<S2CNotice>(buffer);
        if (msg.HasNoticeDataJson) ReadNotice(msg.NoticeDataJson);
        LogUtil.Debug($"<color=lime>NoticeMgr S2CNotice msg[{msg}]</color>");
    }

    private void ReadNotice(string json)
    {
        using JsonDocument notice = JsonDocument.Parse(json);
        string? Read(string key, string? otherwise) => notice.RootElement.TryGetProperty(key, out JsonElement value)
            ? value.ValueKind == JsonValueKind.Null ? throw new FormatException($"The notice's {key} is null") : value.ToString()
            : otherwise;
        Title = Read("title", Title);
        SmallTitle = Read("smallTitle", SmallTitle);
        ImgUrl = Read("picUrl", ImgUrl);
        NoticeContent = Read("content", NoticeContent);
        if (Read("popUp", null) is { } popUp) ForcePopup = popUp != "0";
        if (ForcePopup) UIRoot.ShowUI<NoticeUIView>();
    }

    private static void ReqSelectGateAddr(string openId)
    {
        var msg = new ReqSelectGateAddr { OpenId = openId, ClientVersion = GameConfig.ClientVersion };
        TcpNetworkMgr.Ins.Send(NetUtil.Serialize(Game.AuthSelectLoginAddr, false, msg));
        Asking.Wait(Asking.LongWait);
    }

    private void AckGateAddr(ByteBuf buffer)
    {
        Asking.Answered();
        gateLoginUrl = NetUtil.Deserialize<RespGateAddr>(buffer).GateLoginUrl;
        TcpNetworkMgr.Ins.Disconnect();
        bool hasTapped = _hasTapped;
        _hasTapped = false;
        if (gateLoginUrl.Length == 0)
        {
            LogUtil.Error("1000 返回 info.GateLoginUrl为空");
            Asking.Tell("网络错误");
        }
        else if (hasTapped)
        {
            ConnectServer(gateLoginUrl);
        }
    }

    // ---- On the gate

    private static void ReqLogin()
    {
        Asking.Wait(Asking.LongWait);
        var msg = new C2SLogin
        {
            PlatId = PlatId,
            PlatToken = PeltoSDKMgr.Ins.Token,
            ClientVersion = GameConfig.ClientVersion,
            DeviceId = PeltoSDKMgr.Ins.GetSdkDev(),
        };
        TcpNetworkMgr.Ins.Send(NetUtil.Serialize(Game.AuthLoginCheck, false, msg));
    }

    private void AckLogin(ByteBuf buffer)
    {
        Asking.Answered();
        var reply = NetUtil.Deserialize<S2CLogin>(buffer);
        LogUtil.Debug($"AckLogin: {WithoutKey(reply)}");
        if (reply.Result != 0)
        {
            CommonMgr.Ins.OpenTips(reply.Result);
            // An open link would swallow the next tap.
            TcpNetworkMgr.Ins.Disconnect();
            return;
        }

        if (!IsFirstLogin) PeltoSDKMgr.Ins.GameRoleOnline();
        IsFirstLogin = false;
        // A login that never got its player data must not enter the game twice now.
        EventDispatcher.RemoveEventListener(EventID.ROLE_REFRESH, OnPlayerDataLoad);
        EventDispatcher.AddEventListener(EventID.ROLE_REFRESH, OnPlayerDataLoad);
        TimeUtil.CorrectTimeByServer(reply.ServerTime);
        PlayerMgr.Ins.AccountInfo = reply;
        PlayerMgr.Ins.ReqPlayerInfo();
        OpenId = reply.OpenId;
        RoleId = reply.PlayerId.ToString(CultureInfo.InvariantCulture);
        RoleName = reply.Name;
        RoleLevel = "1";
        RoleCreateTime = reply.CreateTime;
        if (reply.NewRole) PeltoSDKMgr.Ins.CreatRole();
        PeltoSDKMgr.Ins.RoleEnterGame();
    }

    /// <summary>The server has refused to send his data. He stays at the title and may try again.</summary>
    public void GiveUp(string reason)
    {
        TcpNetworkMgr.Ins.Disconnect();
        UIRoot.ShowTipsBox("无法进入游戏", reason, OkBoxType.OK, null, null);
    }

    /// <summary>Whoever reads the key in a log could take the session over.</summary>
    private static S2CLogin WithoutKey(S2CLogin reply)
    {
        S2CLogin shown = reply.Clone();
        shown.ReconnectKey = "";
        return shown;
    }

    private void OnPlayerDataLoad()
    {
        if (PlayerMgr.Ins.PlayerInfo == null)
        {
            Asking.Tell("玩家数据为空");
            return;
        }
        DebugGMUIView.SetLoginInfo(gateLoginUrl ?? "", OpenId);
        EventDispatcher.TriggerEvent(EventID.ROLE_ENTER_GAME);
        StageManager.Ins.EnterStage<MainStage>();
        EventDispatcher.RemoveEventListener(EventID.ROLE_REFRESH, OnPlayerDataLoad);
    }
}
