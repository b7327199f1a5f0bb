/*
 * Owns the one NetProxy and passes calls for connecting, sending and message handlers on to it.
 * Awake makes the proxy and hands Send to NetUtil, Update drives it, and OnDestroy ends it and
 * takes both away again. Before Awake and after OnDestroy there is no proxy: calls then do
 * nothing, and a handler registered then is dropped, not kept for later.
 */
using Kestrune.Network;

namespace Kestrune.Client;

/// <summary>The network as the rest of the client sees it.</summary>
public sealed class TcpNetworkMgr : MonoSingleton<TcpNetworkMgr>
{
    public NetProxy? proxy;

    public bool IsConnecting => proxy?.NetStatus == NetProxy.NetState.Net_Connecting;
    public bool IsConnected => proxy?.NetStatus == NetProxy.NetState.Net_Connected;
    public bool IsDisconnect =>
        proxy?.NetStatus is NetProxy.NetState.Net_Disconnected_Active or NetProxy.NetState.Net_Disconnected_Negative;
    /// <summary>
    /// Without a proxy this reads as Net_Disconnected_Active, while the three flags above are all
    /// false.
    /// </summary>
    public NetProxy.NetState NetState => proxy?.NetStatus ?? NetProxy.NetState.Net_Disconnected_Active;

    protected override void Awake()
    {
        proxy = new NetProxy();
        NetUtil.Sender = Send;
    }

    /// <summary>
    /// Seconds become whole milliseconds and the fraction is cut off: a step of 0.0167 s arrives as
    /// 16.
    /// </summary>
    protected override void Update() => proxy?.Update((int)(Time.UnscaledDeltaTime * 1000));

    protected override void OnDestroy()
    {
        proxy?.End();
        proxy = null;
        NetUtil.Sender = null;
    }

    public void ConnectGame(string uri) => proxy?.Connect(uri);

    /// <summary>Closes without a dialog and without reconnecting.</summary>
    public void Disconnect() => proxy?.Disconnect(false);

    public void Send(ByteBuf message) => proxy?.Send(message);
    public void RegisterMsgEvent(int msgID, Action<ByteBuf> msgCallback) => proxy?.RegisterMsgEvent(msgID, msgCallback);
    public void RegisterMsgEvent(Protocol.Game msgID, Action<ByteBuf> msgCallback) => RegisterMsgEvent((int)msgID, msgCallback);
    public void RemoveMsgEvent(int msgID) => proxy?.RemoveMsgEvent(msgID);
    public void RemoveMsgEvent(Protocol.Game msgID) => RemoveMsgEvent((int)msgID);
    public void RegisterDisconnectEvent(Action disconnectCallback) => proxy?.RegisterDisconnectEvent(disconnectCallback);
}
