/*
 * Tests the client's link against a FakeServer over a real local socket: connecting, pacing of
 * requests, heartbeats, loss and resume. Most tests call Enter to get a logged-in client, cut the
 * line and then watch Link.NetStatus, the dialog text and the codes the server has recorded. Play
 * lets game time pass, while Until waits for something that depends on the server's tasks. Receive
 * gives the client a message without going through the FakeServer, so a test can choose its
 * sequence number.
 */
using Kestrune.Network;
using static Kestrune.Network.NetProxy;

namespace Kestrune.Tests.Client.Net;

public sealed class LinkTests : NetTest, IDisposable
{
    /// <summary>
    /// xUnit creates a new instance for each test, so each starts with its own server and an empty
    /// record.
    /// </summary>
    private readonly FakeServer _server = new();

    public void Dispose() => _server.Dispose();

    private void Connect(FakeServer? server = null)
    {
        TcpNetworkMgr.Ins.ConnectGame((server ?? _server).Url);
        Until("connected", () => TcpNetworkMgr.Ins.IsConnected);
    }

    /// <summary>Sends the login and gives the client what it would have afterwards.</summary>
    private void Enter()
    {
        Connect();
        Ask(Game.AuthLoginCheck);
        // Expects an unused server, as exactly one code must be on record. The login is therefore
        // the first entry in Codes for the tests that build on this.
        Until("the login arrives", () => _server.Codes.Length == 1);
        // A later resume has to present this id and this key.
        PlayerMgr.Ins.AccountInfo = new S2CLogin { PlayerId = 7, ReconnectKey = "first" };
        Receive(Game.GtPlayerInfo, new S2CPlayerInfo { PlayerInfo = new PlayerInfo { PlayerId = 7 } });
    }

    /// <summary>
    /// The body is the same empty message under any code, because the tests look only at which
    /// codes arrive and in what order.
    /// </summary>
    private static void Ask(Game code) => TcpNetworkMgr.Ins.Send(NetUtil.Serialize(code, false, new C2SNotice()));

    private void LoseConnection()
    {
        _server.Cut();
        // Waits for the client to notice, so that what a test does next meets a link already known
        // to be lost.
        Until("the loss is noticed", () => !TcpNetworkMgr.Ins.IsConnected);
    }

    [Fact]
    public void A_socket_carries_text_too()
    {
        var socket = new WebSocketClient();
        Assert.False(socket.IsConnecting);
        socket.Init(_server.Url);
        socket.Connect();
        Until("it is open", () => socket.IsOpen);
        Assert.False(socket.IsConnecting);
        socket.Send("你好");
        Until("the text arrives", () => _server.Text == "你好");
        socket.Close();
    }

    [Fact]
    public void Before_the_login_only_its_own_requests_leave_and_after_it_ten_a_second()
    {
        Connect();
        Ask(Game.HeroPuton);
        Ask(Game.AuthSelectLoginAddr);
        Ask(Game.GtNoticeData);
        Ask(Game.AuthLoginCheck);
        // HeroPuton was also asked for before the login. It stands here once, so the final
        // comparison fails if the early one was kept and sent later.
        Game[] paced = [Game.HeroPuton, Game.HeroStrength, Game.CharacterAttrLevelUp, Game.AdModuleInfo, Game.AdWatched];
        foreach (Game code in paced) Ask(code);
        Ask(Game.AuthSelectLoginAddr);

        Game[] Paced() => [.. _server.Codes.Where(paced.Contains)];
        Until("the first arrives", () => Paced().Length == 1);
        // The last address request was made after all five paced ones, yet it is here when only
        // one of those has arrived: such requests do not queue behind the paced ones.
        Assert.Equal([Game.AuthSelectLoginAddr, Game.GtNoticeData, Game.AuthLoginCheck, Game.AuthSelectLoginAddr],
            _server.Codes.Where(code => !paced.Contains(code)));
        // At one request per 0.1 seconds, 0.22 seconds add two to the first, which makes three;
        // the next 0.3 seconds are enough for the remaining two.
        Play(0.22f);
        Until("two more arrive", () => Paced().Length >= 3);
        Assert.Equal(3, Paced().Length);
        Play(0.3f);
        Until("all have arrived", () => Paced().Length == paced.Length);
        Assert.Equal(paced, Paced());
    }

    [Fact]
    public void A_burst_is_spread_over_frames()
    {
        int heard = 0;
        TcpNetworkMgr.Ins.RegisterMsgEvent(Game.TipsInfo, _ => heard++);
        byte[] frame = ServerFrame.Pack((int)Game.TipsInfo, 0, 0, new S2CTips());
        // Receiving only queues the frames. If handlers ran here, the first count below would
        // already be 250.
        for (int i = 0; i < 250; i++) Link.OnReceive(frame);
        List<int> after = [];
        for (int i = 0; i < 3; i++)
        {
            // No time passes in a step, so the limit is a count per frame: 100, 100 and then the
            // remaining 50.
            MainLoop.StepUnseen(0);
            after.Add(heard);
        }
        Assert.Equal([100, 200, 250], after);
    }

    [Fact]
    public void Heartbeats_report_received_frames_until_one_is_answered()
    {
        Enter();
        Receive(Game.TipsInfo, new S2CTips(), number: 5);
        // A negative number is not reported back: the first heartbeat below lists only 5.
        Receive(Game.TipsInfo, new S2CTips(), number: -3);
        C2SHeartbeat[] Beats() => _server.Requests<C2SHeartbeat>(Game.GtPlayerHeartbeat);

        Play(1.9f);
        Assert.Empty(Beats());
        Play(0.2f);
        Until("the first arrives", () => Beats().Length == 1);
        Receive(Game.TipsInfo, new S2CTips(), number: 6);
        // With no answer to the first heartbeat, 9.6 seconds played since the login bring no
        // second one; it comes by 10.2.
        Play(7.5f);
        Assert.Single(Beats());

        // Registered only now, so that the first heartbeat stays unanswered and its number has to
        // be reported again.
        _server.Answer<C2SHeartbeat>(Game.GtPlayerHeartbeat, _ => new S2CHeartbeat { ServerTime = 1234 });
        Play(0.6f);
        Until("the second is answered", () => Beats().Length == 2 && Link.ReceivedSequnceNO.Count == 0);
        Assert.Equal([5], Beats()[0].ServerSequenceNO);
        // 5 is repeated because nothing had confirmed it, and 6 has joined it. The answer to this
        // heartbeat then empties the list.
        Assert.Equal([5, 6], Beats()[1].ServerSequenceNO);
        Assert.Equal(1234, TimeUtil.ServerTime);
        Play(3.1f);
        Until("the third arrives", () => Beats().Length == 3);
    }

    [Fact]
    public void A_lost_link_tries_three_times_then_asks_and_tries_once_more()
    {
        Enter();
        // Disposing closes the listener as well, so every new try is refused; a mere cut would let
        // the client back in.
        _server.Dispose();
        Until("the loss is noticed", () => !TcpNetworkMgr.Ins.IsConnected);

        // Follows one try from the wait before it to its failure and returns the seconds waited.
        // It also checks that no dialog is open when the try begins.
        float Try()
        {
            float seconds = SecondsUntil(() => Link.NetStatus == NetState.Net_ReConnecting);
            Assert.Null(DialogText);
            Until("the try fails", () => Link.NetStatus == NetState.Net_Disconnected_Negative);
            return seconds;
        }
        Assert.InRange(Try(), 3, 3.2f);
        Assert.InRange(Try(), 1.5f, 1.6f);
        Assert.InRange(Try(), 1.5f, 1.6f);
        // No fourth try follows on its own; the dialog waits for the player.
        Play(5);
        Assert.Equal("网络链接已断网，请检查网络。是否重新连接？", DialogText);

        double tapped = Time.UnscaledNow;
        Tap("btnOK");
        Assert.NotNull(UIRoot.GetSingleUI<WaitingUIView>());
        // The left side is evaluated first, so time spent in the tap is added to the wait that Try
        // measures. Together they come to about three seconds, as before the first automatic try.
        Assert.InRange(Time.UnscaledNow - tapped + Try(), 2.9, 3.3);
        Play(5);
        // After the tap a single failure is enough to bring the question back, where the first
        // round took three.
        Assert.NotNull(DialogText);
        Tap("btnCancel");
        Assert.Equal("LoginStage", StageManager.Ins.GetCurStage()?.Name());
    }

    [Fact]
    public void A_resumed_session_goes_on_where_it_was()
    {
        Enter();
        Receive(Game.TipsInfo, new S2CTips(), number: 9);
        // Registered before the loss, so that the resume is accepted as soon as it arrives.
        _server.Answer<C2SReconnect>(Game.GtPlayerReconnect, _ => new S2CReconnect { ReconnectKey = "second" });
        LoseConnection();
        SecondsUntil(() => Link.NetStatus == NetState.Net_ReConnecting);
        Until("accepted", () => TcpNetworkMgr.Ins.IsConnected);

        C2SReconnect asked = Assert.Single(_server.Requests<C2SReconnect>(Game.GtPlayerReconnect));
        Assert.Equal((7, "first"), (asked.PlayerId, asked.ReconnectKey));
        Assert.Equal([9], asked.ServerSequenceNO);
        // The new key replaces the one just used, so the next resume has to present "second".
        Assert.Equal("second", PlayerMgr.Ins.AccountInfo!.ReconnectKey);
        // Nobody logs in again, and requests pass.
        Ask(Game.HeroPuton);
        Until("a request arrives", () => _server.Codes.Contains(Game.HeroPuton), Time.FixedDeltaTime);
        // The one login on record is that of Enter: the session was resumed, not opened anew.
        Assert.Single(_server.Codes, Game.AuthLoginCheck);
        Assert.Null(UIRoot.GetSingleUI<WaitingUIView>());
    }

    [Fact]
    public void Requests_wait_for_a_lost_session_to_come_back()
    {
        Enter();
        Ask(Game.HeroStrength);
        Until("one has left", () => _server.Codes.Contains(Game.HeroStrength));
        LoseConnection();
        Ask(Game.StageEndRound);
        SecondsUntil(() => Link.NetStatus == NetState.Net_ReConnecting);
        // Net_ReConnected means only that the socket is open again. No answer is registered here,
        // so the resume stays pending and requests must wait.
        Until("open again", () => Link.NetStatus == NetState.Net_ReConnected);
        Ask(Game.HeroPuton);
        Ask(Game.AuthLoginCheck);
        Play(3);
        Until("the resume arrives", () => _server.Codes.Contains(Game.GtPlayerReconnect));
        // Three seconds would be ample for the waiting requests at the normal pace, so the resume
        // being last shows that they are held back.
        Assert.Equal(Game.GtPlayerReconnect, _server.Codes.Last());

        Receive(Game.GtPlayerReconnect, new S2CReconnect { ReconnectKey = "second" });
        Play(0.5f);
        Until("the others and a heartbeat follow", () => _server.Codes.Last() == Game.GtPlayerHeartbeat);
        // The range takes the last four codes without the final heartbeat. What was asked during
        // the loss comes before what was asked during the resume, and the login asked for in
        // between is not sent at all.
        Assert.Equal([Game.GtPlayerReconnect, Game.StageEndRound, Game.HeroPuton], _server.Codes[^4..^1]);
        Assert.Single(_server.Codes, Game.AuthLoginCheck);
    }

    /// <summary>The answer can still come in with the very frame in which the link goes.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Who_loses_the_link_again_before_it_has_resumed_is_asked_and_his_requests_wait(bool isAnswered)
    {
        Enter();
        if (isAnswered) _server.Answer<C2SReconnect>(Game.GtPlayerReconnect, _ => new S2CReconnect { ReconnectKey = "second" });
        LoseConnection();
        Ask(Game.StageDefeatEnemy);
        SecondsUntil(() => Link.NetStatus == NetState.Net_ReConnecting);
        Until("open again", () => Link.NetStatus == NetState.Net_ReConnected);
        // Waits without stepping the game. The answer, if there is one, and the cut that follows
        // are then both pending when the client next looks; the short sleeps give the socket time
        // to deliver them.
        Assert.True(SpinWait.SpinUntil(() => _server.Codes.Contains(Game.GtPlayerReconnect), TimeSpan.FromSeconds(40)));
        Thread.Sleep(50);
        _server.Cut();
        Thread.Sleep(50);
        Until("he is asked", () => DialogText != null);
        Ask(Game.StageEndRound);
        Play(10);
        Assert.Equal("网络链接已断网，请检查网络。是否重新连接？", DialogText);
        // Ten seconds bring no further resume: a link lost before the client has taken up the
        // session again is not retried until the player agrees.
        Assert.Single(_server.Codes, Game.GtPlayerReconnect);

        _server.Answer<C2SReconnect>(Game.GtPlayerReconnect, _ => new S2CReconnect { ReconnectKey = "third" });
        Tap("btnOK");
        SecondsUntil(() => Link.NetStatus == NetState.Net_ReConnecting);
        Until("the last request arrives", () => _server.Codes.Contains(Game.StageEndRound));
        Assert.Contains(Game.StageDefeatEnemy, _server.Codes);
        // The second resume shows whether the first answer counted. If it came in, its key
        // "second" is used although the link was lost with it; otherwise "first" is still valid.
        Assert.Equal(["first", isAnswered ? "second" : "first"],
            _server.Requests<C2SReconnect>(Game.GtPlayerReconnect).Select(resume => resume.ReconnectKey));

        // The next loss is one like the first.
        LoseConnection();
        SecondsUntil(() => Link.NetStatus == NetState.Net_ReConnecting);
        Until("accepted", () => TcpNetworkMgr.Ins.IsConnected);
        Assert.Null(DialogText);
    }

    [Fact]
    public void What_was_fought_for_during_a_loss_does_not_hold_up_the_next_tap()
    {
        Enter();
        _server.Answer<C2SReconnect>(Game.GtPlayerReconnect, _ => new S2CReconnect { ReconnectKey = "second" });
        LoseConnection();
        for (int i = 0; i < 113; i++) Ask(Game.StageDefeatEnemy);
        SecondsUntil(() => Link.NetStatus == NetState.Net_ReConnecting);
        Until("accepted", () => TcpNetworkMgr.Ins.IsConnected);

        Ask(Game.HeroStrength);
        // Far too short for 113 requests at ten a second, which would take over eleven seconds.
        // The queue can be empty only if the defeats leave with the resume instead of being paced.
        Play(0.3f);
        Assert.False(Link.HasWaitingRequests);
        Until("the tap arrives", () => _server.Codes.Contains(Game.HeroStrength));
        Assert.Equal(113, _server.Codes.TakeWhile(code => code != Game.HeroStrength).Count(code => code == Game.StageDefeatEnemy));
    }

    /// <summary>One heartbeat still waits for its turn as the link goes, behind more than leaves with the resume, too.</summary>
    [Theory]
    [InlineData(30)]
    [InlineData(450)]
    public void After_a_break_the_answer_to_a_heartbeat_frees_what_was_bought_before_it_and_no_more(int waiting)
    {
        Enter();
        _server.Answer<C2SReconnect>(Game.GtPlayerReconnect, _ => new S2CReconnect { ReconnectKey = "second" });
        for (int i = 0; i < waiting; i++) Ask(Game.StageDefeatEnemy);
        // Long enough for a heartbeat to fall due behind the queue. Of 30 requests about 21 have
        // left by then at ten a second, so some still stand before it.
        Play(2.1f);
        LoseConnection();
        Ask(Game.ShopRefresh);
        // The heartbeat must come after the purchase on the server's side, because only the answer
        // to that one may free the next purchase.
        Until("he has bought, and a heartbeat follows",
            () => _server.Codes.SkipWhile(code => code != Game.ShopRefresh).Contains(Game.GtPlayerHeartbeat), Time.FixedDeltaTime);

        // Answers each heartbeat that reached the server before the purchase. None of these
        // answers may free it, which the next check confirms.
        foreach (Game _ in _server.Codes.TakeWhile(code => code != Game.ShopRefresh).Where(code => code == Game.GtPlayerHeartbeat))
            Receive(Game.GtPlayerHeartbeat, new S2CHeartbeat());
        Assert.False(CanBuy());
        Receive(Game.GtPlayerHeartbeat, new S2CHeartbeat());
        Assert.True(CanBuy());

        // A purchase that is held back does not enter the queue, so a waiting request means that
        // it was accepted. This works only while the queue is otherwise empty, and a successful
        // call leaves its request in it.
        static bool CanBuy()
        {
            Ask(Game.ShopRefresh);
            return Link.HasWaitingRequests;
        }
    }

    [Fact]
    public void A_refused_resume_leads_back_to_the_login()
    {
        Enter();
        // A result of 1 refuses the resume, whereas the other tests leave the field at its default
        // of 0 to accept it.
        _server.Answer<C2SReconnect>(Game.GtPlayerReconnect, _ => new S2CReconnect { ReconnectResult = 1 });
        LoseConnection();
        SecondsUntil(() => Link.NetStatus == NetState.Net_ReConnecting);
        Until("the player is told", () => DialogText != null);
        Assert.Equal("网络尝试连接失败,将回到登陆界面重新登录", DialogText);
        Tap("btnOK");
        Assert.Equal("LoginStage", StageManager.Ins.GetCurStage()?.Name());
        // After the refusal there must be no new tries and no second dialog, even given time for
        // several.
        Play(10);
        Assert.Null(DialogText);
        Assert.True(TcpNetworkMgr.Ins.IsDisconnect);
    }

    [Fact]
    public void A_loss_during_the_login_is_told_and_not_resumed()
    {
        // Enter is not used, so the client has no player yet and there is no session to resume.
        StageManager.Ins.EnterStage<LoginStage>();
        Connect();
        Ask(Game.AuthLoginCheck);
        LoseConnection();
        Play(0.5f);
        Assert.Equal("网络连接失败,将重新登录", DialogText);
        Play(10);
        // Failed tries leave the state Net_Disconnected_Negative; this one shows that the client
        // has given up the link itself and does not try again.
        Assert.Equal(NetState.Net_Disconnected_Active, Link.NetStatus);
    }

    [Fact]
    public void A_server_that_keeps_the_line_and_says_nothing_is_told()
    {
        StageManager.Ins.EnterStage<LoginStage>();
        Connect();
        Ask(Game.AuthLoginCheck);
        // The limit for an unanswered login lies between 19 and 21 seconds: nothing is shown at
        // first, and two seconds later the player is told.
        Play(19);
        Assert.Null(DialogText);
        Play(2);
        Until("he is told", () => DialogText == "网络连接失败,将重新登录");
        Assert.True(TcpNetworkMgr.Ins.IsDisconnect);
    }

    [Fact]
    public void A_resume_that_nobody_answers_is_a_loss()
    {
        Enter();
        // Once the player is in, 30 seconds without a word from the server do not count as a loss.
        // The limit below applies to the pending resume.
        Play(30);
        Assert.True(TcpNetworkMgr.Ins.IsConnected);
        LoseConnection();
        SecondsUntil(() => Link.NetStatus == NetState.Net_ReConnecting);
        Until("open again", () => Link.NetStatus == NetState.Net_ReConnected);
        Play(21);
        Until("he is asked", () => DialogText == "网络链接已断网，请检查网络。是否重新连接？");
    }

    [Fact]
    public void A_closed_connection_says_nothing_any_more()
    {
        int heard = 0;
        TcpNetworkMgr.Ins.RegisterMsgEvent(Game.TipsInfo, _ => heard++);
        Enter();
        // Five requests at ten a second leave some in the queue when the client turns to the other
        // server, where they must not show up.
        for (int i = 0; i < 5; i++) Ask(Game.HeroStrength);
        _server.Send(Game.TipsInfo, new S2CTips());
        // The game is not stepped here, so the message sent above can arrive but stays unhandled
        // until the client has changed servers.
        Thread.Sleep(50);

        using var other = new FakeServer();
        Connect(other);
        Ask(Game.AuthLoginCheck);
        // The old connection ends only after the new one is up; its late end must not change the
        // new link's state or open a dialog.
        _server.Cut();
        Play(2.1f);
        Until("the heartbeat arrives", () => other.Codes.Length == 2);
        Assert.Equal([Game.AuthLoginCheck, Game.GtPlayerHeartbeat], other.Codes);
        Assert.Equal((0, NetState.Net_Connected), (heard, Link.NetStatus));
        Assert.Null(DialogText);
    }

    [Fact]
    public void An_unreachable_server_is_told_at_once()
    {
        StageManager.Ins.EnterStage<LoginStage>();
        TcpNetworkMgr.Ins.ConnectGame("not an address");
        Until("the player is told", () => DialogText != null);
        // The waiting view must be gone too, or it would stay up beside the message.
        Assert.Null(UIRoot.GetSingleUI<WaitingUIView>());
    }
}
