/*
 * Takes the client from start-up through the SDK login, the notice, the gate and the game login
 * into the main stage, and back out by logout or by a lost connection. Start wires up the client,
 * EnterGame waits until a tap can succeed and then taps, and Until plays frames while real sockets
 * deliver the messages. TestServer plays the real game, whereas FakeServer gives scripted answers
 * where a refusal or a missing gate is wanted. RecordingSdk answers logins itself and keeps the
 * order of calls, which several tests compare in full.
 */
using System.Collections.Concurrent;
using Kestrune.Network;
using Kestrune.Tests.Server;

namespace Kestrune.Tests.Client.Net;

/// <summary>The road from the title into the game and back.</summary>
public sealed class LoginTests : NetTest
{
    private readonly RecordingSdk _sdk = new();

    private static bool IsInGame => StageManager.Ins.GetCurStage()?.Name() == "MainStage";
    /// <summary>
    /// Both halves are needed: the notice has come, and the link that was used for it is down
    /// again, so the next tap can connect to the gate.
    /// </summary>
    private static bool CanEnter => LoginMgr.Ins.HasGameNotice && TcpNetworkMgr.Ins.IsDisconnect;

    // Requests leave at a pace, so time has to pass.
    private static void Until(string what, Func<bool> condition) => Until(what, condition, 0.005f);

    /// <summary>Starts the client as the program does, with everything loaded.</summary>
    private void Start(string url, INativeSdk? sdk = null)
    {
        // Address and SDK are set before the launcher and the modules run, because the start-up
        // that follows uses them. OnPrecacheComplete is called directly, in place of waiting for
        // the loading to end.
        PeltoSDKMgr.url = url;
        PeltoSDKMgr.Sdk = sdk ?? _sdk;
        AppLauncher.OnAfterSceneLoadRuntime();
        MgrControl.InitModule();
        LoginMgr.Ins.OnPrecacheComplete();
    }

    private static void EnterGame()
    {
        Until("the gate is known", () => CanEnter);
        LoginMgr.Ins.StartGame();
        Until("in the game", () => IsInGame);
    }

    [Fact]
    public void A_new_player_enters_and_comes_back()
    {
        using var server = new TestServer();
        Start(server.Url);
        EnterGame();
        // A player unknown to the server gets a role first, hence creatRole between the login and
        // the entry.
        Assert.Equal(["userLogin", "creatRole", "roleEnterGame"], _sdk.Calls);
        Assert.Equal(LoginMgr.Ins.RoleId, $"{PlayerMgr.Ins.PlayerInfo!.PlayerInfo.PlayerId}");

        Play(3);
        // Other sounds are filtered out by the prefix. Comparing the whole list also shows that
        // neither piece of music was started twice.
        Assert.Equal(["music_login", "music_main"], Sound.Played.Where(clip => clip.StartsWith("music")));

        // Cleared so that the list below holds what follows the logout. The role exists by then,
        // so creatRole must be missing from it.
        _sdk.Calls.Clear();
        PeltoSDKMgr.Ins.OnLogoutSuccess();
        Assert.Equal("LoginStage", StageManager.Ins.GetCurStage()?.Name());
        EnterGame();
        Assert.Equal(["userSwitch", "roleEnterGame"], _sdk.Calls);
    }

    /// <summary>Logs are sent around, and each of the two opens the player to whoever reads it.</summary>
    [Fact]
    public void The_log_names_neither_the_token_nor_the_key_of_the_session()
    {
        // Lines may be logged from other threads than the test's, as the server runs beside the
        // client, so the collection has to bear concurrent writers.
        var lines = new ConcurrentQueue<string>();
        void Note(LogLevel level, string line) => lines.Enqueue(line);
        Log.Written += Note;
        try
        {
            // Disposed at the end of the try block, before the handler is removed, so lines logged
            // while the server shuts down are examined too.
            using var server = new TestServer();
            Start(server.Url);
            EnterGame();
        }
        finally { Log.Written -= Note; }
        // Shows that lines were really collected; with an empty queue the check after it would
        // pass without proving anything.
        Assert.Contains(lines, line => line.Contains(LoginMgr.Ins.RoleId));
        Assert.DoesNotContain(lines, line => line.Contains(_sdk.Token) || line.Contains(PlayerMgr.Ins.AccountInfo!.ReconnectKey));
    }

    [Fact]
    public void Another_player_sees_nothing_of_the_one_before()
    {
        using var server = new TestServer();
        Start(server.Url);
        EnterGame();
        long first = PlayerMgr.Ins.PlayerInfo!.PlayerInfo.PlayerId;
        server.Act(first, player =>
        {
            player.Give(90001, 500);
            player.Give(90015, 3);
        });
        // No frame has run since the grant, so this is still the amount the player began with. If
        // that were 2, the wait below would end at 5.
        int pickaxes = (int)ItemMgr.Ins.GetCount(90015);
        Until("the gifts arrive", () => PlayerMgr.Ins.EnoughCoin(500) && ItemMgr.Ins.GetCount(90015) == pickaxes + 3);

        // Changed before the logout, because the login that follows takes the token at the moment
        // it is called. A different token leads to a different player.
        _sdk.Token = "another player's token";
        PeltoSDKMgr.Ins.OnLogoutSuccess();
        EnterGame();
        Assert.NotEqual(first, PlayerMgr.Ins.PlayerInfo!.PlayerInfo.PlayerId);
        // The new player must hold no coins and the same number of pickaxes as the first one had
        // before the gift.
        Assert.Equal(("0", pickaxes), (PlayerMgr.Ins.PlayerInfo.PlayerInfo.Coin, (int)ItemMgr.Ins.GetCount(90015)));
    }

    [Fact]
    public void After_a_restart_of_the_server_the_player_logs_in_again()
    {
        // Both servers use this folder, so the second one still knows the player and no role is
        // created again.
        string folder = Directory.CreateTempSubdirectory().FullName;
        try
        {
            var server = new TestServer(folder);
            // The restarted server takes the same port, since the client tries to resume at the
            // address it already has.
            int port = new Uri(server.Url).Port;
            Start(server.Url);
            EnterGame();
            // Disposed by hand and not by a using, because the port has to be free before the
            // second server starts.
            server.Dispose();
            Until("the loss is noticed", () => TcpNetworkMgr.Ins.IsDisconnect);

            using var restarted = new TestServer(folder, port);
            // Plays in fixed steps until the client tries to reconnect; the restarted server is
            // already listening by then.
            SecondsUntil(() => Link.NetStatus == NetProxy.NetState.Net_ReConnecting);
            Until("the resume is refused", () => DialogText != null);
            // Cleared before the tap that leaves the game, so leaving and entering again are
            // recorded together. No userLogin is expected: the SDK's login outlives the loss.
            _sdk.Calls.Clear();
            Tap("btnOK");
            Assert.False(IsInGame);
            LoginMgr.Ins.StartGame();
            Until("in the game again", () => IsInGame);
            Assert.Equal(["offlineGameRole", "onlineGameRole", "roleEnterGame"], _sdk.Calls);
        }
        finally { Directory.Delete(folder, true); }
    }

    [Fact]
    public void A_server_that_comes_late_is_found_by_the_next_tap()
    {
        // The server lives just until Start returns, so the address is well formed but nobody
        // answers there once frames are played.
        using (var gone = new FakeServer()) Start(gone.Url);
        Until("the player is told", () => DialogText != null);
        Tap("btnOK");
        using var server = new TestServer();
        // The new server has its own address, which must be in place before the tap that tries
        // again.
        PeltoSDKMgr.url = server.Url;
        LoginMgr.Ins.StartGame();
        Until("in the game", () => IsInGame);
    }

    [Fact]
    public void A_tap_while_the_server_is_still_starting_leads_into_the_game()
    {
        using var server = new TestServer();
        var ready = new TaskCompletionSource();
        // The task is still open, so the SDK doesn't report itself ready yet. The tap comes before
        // that and must be remembered: after SetResult the game is entered without a second one.
        Start(server.Url, new DesktopSdk(ready: ready.Task));
        LoginMgr.Ins.StartGame();
        Assert.True(IsOpen<WaitingUIView>());
        ready.SetResult();
        Until("in the game", () => IsInGame);
    }

    [Fact]
    public void Whoever_was_refused_may_tap_again()
    {
        using var server = new FakeServer();
        server.Answer<C2SNotice>(Game.GtNoticeData, _ => new S2CNotice());
        // The gate address points back to the same fake server, so the login request can be
        // answered and counted there too.
        server.Answer<ReqSelectGateAddr>(Game.AuthSelectLoginAddr, _ => new RespGateAddr { GateLoginUrl = server.Url });
        server.Answer<C2SLogin>(Game.AuthLoginCheck, _ => new S2CLogin { Result = 987654 });
        Start(server.Url);
        for (int tries = 1; tries <= 2; tries++)
        {
            Until("the gate is known", () => CanEnter);
            LoginMgr.Ins.StartGame();
            // The number of requests must equal the number of tries, so the second round passes
            // only if the tap really sent a new login. The closed link shows that the refusal has
            // been dealt with.
            Until("refused", () => server.Requests<C2SLogin>(Game.AuthLoginCheck).Length == tries && TcpNetworkMgr.Ins.IsDisconnect);
            Assert.Null(PlayerMgr.Ins.AccountInfo);
        }
        C2SLogin asked = server.Requests<C2SLogin>(Game.AuthLoginCheck)[0];
        Assert.Equal((219, _sdk.Token, "device"), (asked.PlatId, asked.PlatToken, asked.DeviceId));
        Assert.Equal(_sdk.Token, server.Requests<ReqSelectGateAddr>(Game.AuthSelectLoginAddr)[0].OpenId);
    }

    [Fact]
    public void Without_a_gate_the_next_tap_begins_anew()
    {
        ExpectError("GateLoginUrl为空");
        using var server = new FakeServer();
        // The answer below captures the variable, not its value: the first request gets an empty
        // address, and requests after the assignment get the real one without a new Answer call.
        string gate = "";
        server.Answer<C2SNotice>(Game.GtNoticeData, _ => new S2CNotice());
        server.Answer<ReqSelectGateAddr>(Game.AuthSelectLoginAddr, _ => new RespGateAddr { GateLoginUrl = gate });
        Start(server.Url);
        Until("answered", () => CanEnter);
        gate = server.Url;
        LoginMgr.Ins.StartGame();
        Until("at the gate", () => server.Codes.Contains(Game.AuthLoginCheck));
    }

    [Fact]
    public void The_sdk_logs_in_once_whichever_is_ready_first()
    {
        // Keeps RecordingSdk.Start from reporting success, so the loading is complete first. The
        // login must wait for OnSDKInitSuccess and then happen once.
        _sdk.IsReady = false;
        Start("ws://127.0.0.1:1/");
        Assert.Empty(_sdk.Calls);
        PeltoSDKMgr.Ins.OnSDKInitSuccess();
        Assert.Equal(["userLogin"], _sdk.Calls);
    }

    /// <summary>
    /// The flag popUp is understood as text or as a number, and a numeric content such as 12 is
    /// shown as "12". A content of null is an error, yet the title read before it stays and the
    /// window remains closed. An array or plain text sets nothing.
    /// </summary>
    [Theory]
    [InlineData("""{"title":"公告","content":"正文","popUp":"0"}""", "公告", "正文", false)]
    [InlineData("""{"title":"公告","popUp":0}""", "公告", null, false)]
    [InlineData("""{"content":12,"popUp":1,"more":null}""", null, "12", true)]
    [InlineData("{}", null, null, false)]
    [InlineData("""{"title":"公告","content":null,"popUp":1}""", "公告", null, false, true)]
    [InlineData("[]", null, null, false, true)]
    [InlineData("no document", null, null, false, true)]
    public void Notice_documents(string json, string? title, string? content, bool opens, bool isFaulty = false)
    {
        if (isFaulty) ExpectError("Exception");
        // Touching the instance first makes sure that the manager exists when the message arrives.
        _ = LoginMgr.Ins;
        Receive(Game.GtNoticeData, new S2CNotice { NoticeDataJson = json });
        // Holds for faulty documents as well; otherwise a broken notice would keep the player from
        // entering, as CanEnter waits for this flag.
        Assert.True(LoginMgr.Ins.HasGameNotice);
        Assert.Equal((title, content, opens), (LoginMgr.Ins.Title, LoginMgr.Ins.NoticeContent, LoginMgr.Ins.ForcePopup));
        Assert.Equal(opens, UIRoot.GetSingleUI<NoticeUIView>() != null);
    }

    /// <summary>Logs everybody in and writes down what it is told.</summary>
    private sealed class RecordingSdk : INativeSdk
    {
        public List<string> Calls { get; } = [];
        public string Token { get; set; } = "a token long enough";
        public bool IsReady { get; set; } = true;

        public void Start(PeltoSDKMgr listener)
        {
            // Reports from within the call, so with IsReady true the SDK is ready before Start
            // returns.
            if (IsReady) listener.OnSDKInitSuccess();
        }

        public string getSdkDev() => "device";
        public void userLogin() => LogIn(nameof(userLogin));
        public void userSwitch() => LogIn(nameof(userSwitch));
        public void creatRole(SdkRole role) => Calls.Add(nameof(creatRole));
        public void roleEnterGame(SdkRole role) => Calls.Add(nameof(roleEnterGame));
        public void onlineGameRole() => Calls.Add(nameof(onlineGameRole));
        public void offlineGameRole() => Calls.Add(nameof(offlineGameRole));
        /// <summary>
        /// Left out of Calls, as an entry here would upset the exact lists that the tests compare.
        /// </summary>
        public void eventDeviceNode(int step, SdkRole role) { }
        public void userPay(string payMoney, string payOrderNo, string payOrderName, string payOrderExtra, SdkRole role,
            string payPrepareId)
        { }
        public void showCSJRewardVideoAd(string userId, string cpNo, string adCodeId, SdkRole role, string appAttach) { }

        private void LogIn(string call)
        {
            Calls.Add(call);
            // The token is copied now, so changing Token later doesn't alter an answer already on
            // its way. The answer goes through the main loop and arrives after this call has
            // returned.
            string token = Token;
            MainLoop.Post(() => PeltoSDKMgr.Ins.OnLoginSuccess(token));
        }
    }
}
