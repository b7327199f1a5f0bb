using Kestrune.Protocol;

namespace Kestrune.Network;

/// <summary>
/// The link with the one server the client talks to: when a request may leave, the heartbeat that acknowledges the
/// server's frames and sets the clock, reconnection after a loss, and the way of received frames to their handlers.
/// Everything here runs on the main thread; the socket's notifications arrive there, too.
/// </summary>
public sealed class NetProxy
{
    public enum NetState
    {
        Net_Connecting = 0,
        Net_Connected = 1,
        Net_ReConnecting = 2,
        Net_ReConnected = 3,          // open again, the server has not yet accepted the resume
        Net_Disconnected_Active = 4,  // closed by us, or lost and reported to the player
        Net_Disconnected_Negative = 5 // lost, waiting to reconnect
    }

    public enum HeartTimeState
    {
        HeartTime_Sending = 0,
        HeartTime_Received = 1,
    }

    private const int MostPerUpdate = 100, MostAfterResume = 400;
    private const float SendInterval = 0.1f;
    private const int m_maxConnectCount = 3, ReconnectWaitTotalTime = 3000, FailedTryWaitTime = 1500;  // milliseconds
    private const int HeartTimeSecond = 3, TimeOutSecond = 5, FirstHeartTimeSecond = 2;

    private NetState m_netState = NetState.Net_Disconnected_Active;
    private bool m_sendedIdentify;  // the login request has left on this connection, or a resume was accepted
    private string m_lastUri = "";
    private WebSocketClient? gameSock;
    private readonly ProtobufPackage packageProtocol = new();
    private readonly Action<ReadOnlySpan<byte>> _onPacked;
    private readonly Action<ByteBuf> _onUnpacked;
    private readonly Heartbeat _heartbeat = new();
    private int ReconnectCount = m_maxConnectCount;
    private int ReconnectWaitTime;
    private Action? m_disconnectEvent;
    private readonly EventController MsgEventDic = new();
    private readonly Queue<ByteBuf> MsgRecvCache = new();
    private HeartTimeState HeartState = HeartTimeState.HeartTime_Received;
    private float HeartTime = FirstHeartTimeSecond;
    private float m_sendTime;
    private double _heardAt;
    private readonly Queue<ByteBuf> m_waitSendCache = new();
    private readonly OpenPurchases _purchases = new();
    private readonly OpenRequests _open;
    private readonly ReceivedNumbers _received = new();
    private bool m_needTipWhenDisconnect;

    /// <summary>Tells the debug overlay each code that is sent (true) or handled (false).</summary>
    public static event Action<int, bool>? MessagePassed;

    public NetProxy()
    {
        _onPacked = frame => gameSock?.Send(frame);
        _onUnpacked = Take;
        _open = new OpenRequests(m_waitSendCache);
        RegisterMsgEvent((int)Game.GtPlayerHeartbeat, ProcessHeartTimeCallback);
        RegisterMsgEvent((int)Game.GtPlayerReconnect, ProcessReLoginCallback);
    }

    public List<int> ReceivedSequnceNO => _received.All;

    public NetState NetStatus => m_netState;

    /// <summary>True from the loss of a connection to the accepted resume: nobody has to log in again then.</summary>
    public bool IsResuming =>
        m_netState is NetState.Net_Disconnected_Negative or NetState.Net_ReConnecting or NetState.Net_ReConnected;

    internal WebSocketClient? Socket => gameSock;
    internal bool HasWaitingRequests => m_waitSendCache.Count > 0;

    private bool IsOpen => gameSock is { IsOpen: true };

    /// <summary>The handler may not keep the buffer: it carries a later frame.</summary>
    public void RegisterMsgEvent(int msgID, Action<ByteBuf> msgCallback) => MsgEventDic.AddEventListener(msgID, msgCallback);

    /// <summary>Removes every handler of the code, other managers' too.</summary>
    public void RemoveMsgEvent(int msgID) => MsgEventDic.RemoveEventListener(msgID);

    internal bool Hears(int msgID) => MsgEventDic.Hears(msgID);

    public void RegisterDisconnectEvent(Action disconnectCallback) => m_disconnectEvent = disconnectCallback;

    public void Update(int ms)
    {
        ProcessRecv();
        CheckAnswer();
        UpdateHeartTime();
        CheckReconnect(ms);
        SendWaitQueue();
    }

    // ---- Opening and closing

    public void Connect(string uri)
    {
        LogUtil.Debug("NetProxy 开始连接远程服务Connect   uri=" + uri);
        if (gameSock != null) Disconnect(true);
        // A new session: requests of the last one must not reach it, nor old numbers acknowledge its frames.
        m_waitSendCache.Clear();
        _purchases.Clear();
        _open.Clear();
        _received.Clear();
        m_lastUri = uri;
        m_needTipWhenDisconnect = true;
        Open(NetState.Net_Connecting);
    }

    public void ReConnect()
    {
        LogUtil.Debug("NetProxy 开始重连远程服务ReConnect   m_lastUri=" + m_lastUri);
        if (gameSock != null) Disconnect(m_needTipWhenDisconnect);
        Open(NetState.Net_ReConnecting);
    }

    private void Open(NetState state)
    {
        LinkNotices.Wait();
        m_netState = state;
        m_sendedIdentify = false;
        gameSock = new WebSocketClient();
        gameSock.Init(m_lastUri);
        gameSock.OnConnected = OnConnected;
        gameSock.OnDisconnect = OnDisconnect;
        WebSocketClient sock = gameSock;
        gameSock.OnReceive = data =>
        {
            if (sock == gameSock && m_netState != NetState.Net_Disconnected_Active) OnReceive(data);
        };
        gameSock.Connect();
        WaitForHeartbeat(FirstHeartTimeSecond);
    }

    /// <summary>Closes without reconnecting; the socket stays the current one until its end is reported.</summary>
    public void Disconnect(bool needTipWhenDisconnect)
    {
        LogUtil.Debug("NetProxy 主动断开链接Disconnect   needTipWhenDisconnect=" + needTipWhenDisconnect);
        m_sendedIdentify = false;
        m_netState = NetState.Net_Disconnected_Active;
        m_needTipWhenDisconnect = needTipWhenDisconnect;
        // What still came in is for a player who has left.
        MsgRecvCache.Clear();
        gameSock?.Close();
    }

    /// <summary>The last call: nothing is reported any more.</summary>
    public void End()
    {
        Disconnect(false);
        gameSock = null;
    }

    private void OnConnected(WebSocketClient sock)
    {
        Asking.Answered();
        if (sock != gameSock || m_netState == NetState.Net_Disconnected_Active)
        {
            sock.Close();
            return;
        }
        LogUtil.Debug("连接回调  状态+++++++++++++++++++++" + m_netState);
        _heardAt = Time.UnscaledNow;
        if (m_netState == NetState.Net_ReConnecting)
        {
            m_netState = NetState.Net_ReConnected;
            // Who loses it again before the server has answered is asked at once.
            ReconnectCount = 0;
            SendReconnect();
        }
        else
        {
            m_netState = NetState.Net_Connected;
            ReconnectCount = m_maxConnectCount;
        }
        EventDispatcher.TriggerEvent(EventID.TCP_CONNECTED, 2);
    }

    private void OnDisconnect(int closeCode, WebSocketClient sock)
    {
        if (sock != gameSock) return;
        gameSock = null;
        Asking.Answered();
        LogUtil.Debug($"断开回调！！！！！！！！！！！！ closeCode={closeCode}  ReconnectCount={ReconnectCount} m_netState:{m_netState}");

        // Until the player's data has come there is nothing to go on with: a loss during the login is reported.
        bool hasSession = m_sendedIdentify && PlayerMgr.Ins.PlayerInfo != null;
        if (hasSession || IsResuming)
        {
            ReconnectWaitTime = m_netState == NetState.Net_ReConnecting ? FailedTryWaitTime : ReconnectWaitTotalTime;
            m_netState = NetState.Net_Disconnected_Negative;
            if (ReconnectCount > 0) LinkNotices.Wait();
            else ShowLossDialog();
        }
        else if (m_needTipWhenDisconnect)
        {
            m_needTipWhenDisconnect = false;
            m_netState = NetState.Net_Disconnected_Active;
            ShowLossDialog();
        }
        m_disconnectEvent?.Invoke();
        EventDispatcher.TriggerEvent(EventID.TCP_DISCONNECT, 0, m_netState);
    }

    private void ShowLossDialog() => LinkNotices.AskWhetherToTryOn(TryOnceMore, reLoginCallback);

    private void TryOnceMore()
    {
        if (m_lastUri.Length == 0 || PlayerMgr.Ins.AccountInfo == null)
        {
            reLoginCallback();
            return;
        }
        m_needTipWhenDisconnect = true;
        ReconnectCount = 1;
        ReconnectWaitTime = ReconnectWaitTotalTime;
        m_netState = NetState.Net_Disconnected_Negative;
        LinkNotices.Wait();
    }

    private void reLoginCallback()
    {
        if (LoginMgr.LeaveGame()) PeltoSDKMgr.Ins.GameRoleOffline();
        m_sendedIdentify = false;
    }

    // ---- Coming back after a loss

    private void CheckReconnect(int ms)
    {
        if (m_netState != NetState.Net_Disconnected_Negative) return;
        ReconnectWaitTime -= ms;
        if (ReconnectWaitTime > 0 || ReconnectCount < 1) return;
        LogUtil.Debug($"ServerProxy 时间到,重连  ReconnectCount={ReconnectCount}");
        ReconnectWaitTime = ReconnectWaitTotalTime;
        ReconnectCount--;
        ReConnect();
    }

    private void SendReconnect()
    {
        if (PlayerMgr.Ins.AccountInfo is not { } account) return;
        var request = new C2SReconnect { PlayerId = account.PlayerId, ReconnectKey = account.ReconnectKey };
        request.ServerSequenceNO.AddRange(_received.Report());
        Send(NetUtil.Serialize(Game.GtPlayerReconnect, false, request));
    }

    private void ProcessReLoginCallback(ByteBuf buffer)
    {
        var reply = NetUtil.Deserialize<S2CReconnect>(buffer);
        if (PlayerMgr.Ins.AccountInfo is { } account) account.ReconnectKey = reply.ReconnectKey;
        // The link was lost again in the same frame: what waits would leave into nothing.
        if (m_netState != NetState.Net_ReConnected) return;
        if (reply.ReconnectResult != 0)
        {
            // At once: the server may close first, and its end would bring a second dialog over this one.
            Disconnect(false);
            LinkNotices.TellRefusal(reLoginCallback);
            return;
        }
        _received.ForgetReported();
        m_sendedIdentify = true;
        m_netState = NetState.Net_Connected;
        ReconnectCount = m_maxConnectCount;
        _purchases.Resume(m_waitSendCache.Count(waiting => waiting.BufType == (int)Game.GtPlayerHeartbeat));
        foreach (ByteBuf lost in _open.Lost()) DoSend(lost);
        // Minutes of the fight's reports may wait. At the usual pace the player's next tap would stand behind them for seconds.
        for (int i = 0; i < MostAfterResume && m_waitSendCache.TryDequeue(out ByteBuf? waiting); i++) DoSend(waiting);
        // Its answer comes behind all that was missed.
        WaitForHeartbeat(0);
    }

    /// <summary>
    /// A server can keep the line and say nothing. Where nobody gets on without its answer, at the title and after a loss, that is a
    /// loss, too, and he is told.
    /// </summary>
    private void CheckAnswer()
    {
        bool isAwaited = m_netState == NetState.Net_ReConnected || m_netState == NetState.Net_Connected && PlayerMgr.Ins.PlayerInfo == null;
        if (isAwaited && Time.UnscaledNow - _heardAt > Asking.LongestStall) gameSock?.Break();
    }

    // ---- Sending

    private static bool IsLoginCode(int code) =>
        code is (int)Game.AuthSelectLoginAddr or (int)Game.AuthLoginCheck or (int)Game.GtNoticeData;

    /// <summary>
    /// Sends or queues a request. Before the login has left, only the login's own requests pass and all others are
    /// dropped. While a lost session comes back they wait for it: the fight goes on, and what it reports is the player's
    /// progress. <see cref="OpenRequests"/> says what is sent again.
    /// </summary>
    public void Send(ByteBuf msg)
    {
        if (msg.BufType == (int)Game.GtPlayerReconnect)
        {
            if (m_netState == NetState.Net_ReConnected) DoSend(msg);
        }
        else if (IsLoginCode(msg.BufType))
        {
            if (m_netState != NetState.Net_Connected) return;
            DoSend(msg);
            if (msg.BufType == (int)Game.AuthLoginCheck) m_sendedIdentify = true;
        }
        else if (IsResuming || m_netState == NetState.Net_Connected && m_sendedIdentify)
        {
            if (_purchases.Admit(msg)) _open.Add(msg);
        }
    }

    private void DoSend(ByteBuf msg)
    {
        _open.Leaves(msg);
        MessagePassed?.Invoke(msg.BufType, true);
        msg.MarkReaderIndex();
        packageProtocol.Pack(msg, _onPacked);
        msg.ResetReaderIndex();
    }

    private void SendWaitQueue()
    {
        _open.AskAgain();
        m_sendTime -= Time.UnscaledDeltaTime;
        if (m_sendTime > 0 || !IsOpen || m_netState != NetState.Net_Connected || !m_waitSendCache.TryDequeue(out ByteBuf? msg)) return;
        DoSend(msg);
        m_sendTime = SendInterval;
    }

    // ---- Heartbeat

    private void WaitForHeartbeat(float seconds)
    {
        HeartState = HeartTimeState.HeartTime_Received;
        HeartTime = seconds;
    }

    private void UpdateHeartTime()
    {
        if (!IsOpen || m_netState is not (NetState.Net_Connected or NetState.Net_ReConnected)) return;
        if (HeartState == HeartTimeState.HeartTime_Received)
        {
            HeartTime -= Time.UnscaledDeltaTime;
            if (HeartTime > 0) return;
            // Built only when it can leave: the numbers in a dropped heartbeat would never be acknowledged.
            if (m_sendedIdentify && m_netState == NetState.Net_Connected)
            {
                _purchases.Beat();
                Send(_heartbeat.Reporting(_received.Report()));
            }
            (HeartState, HeartTime) = (HeartTimeState.HeartTime_Sending, 0);
        }
        else
        {
            HeartTime += Time.UnscaledDeltaTime;
            // An unanswered heartbeat is no loss: the socket itself knows when the connection has ended.
            if (HeartTime > TimeOutSecond) WaitForHeartbeat(HeartTimeSecond);
        }
    }

    private void ProcessHeartTimeCallback(ByteBuf buffer)
    {
        _received.ForgetReported();
        TimeUtil.CorrectTimeByServer(_heartbeat.ServerTimeOf(buffer));
        _open.Settle(_heartbeat.Heard);
        if (_purchases.HearBeat()) Asking.Answered();
        WaitForHeartbeat(HeartTimeSecond);
    }

    // ---- Receiving

    /// <summary>Takes a frame; it is handed on in the next update.</summary>
    public void OnReceive(byte[] data) => packageProtocol.Unpack(data, _onUnpacked);

    private void Take(ByteBuf buffer)
    {
        _heardAt = Time.UnscaledNow;
        _received.Take(buffer.BufServerNo);
        MsgRecvCache.Enqueue(buffer);
    }

    /// <summary>A burst is spread over frames. Handlers that fail are logged one by one by the controller.</summary>
    private void ProcessRecv()
    {
        for (int i = 0; i < MostPerUpdate && MsgRecvCache.TryDequeue(out ByteBuf? buffer); i++)
        {
            MessagePassed?.Invoke(buffer.BufType, false);
            _purchases.Hear((Game)buffer.BufType);
            if (_open.Hear(buffer)) MsgEventDic.TriggerEvent(buffer.BufType, buffer);
            packageProtocol.Recycle(buffer);
        }
    }
}
