using System.Collections.Concurrent;
using System.Net.WebSockets;
using System.Text;

namespace Kestrune.Network;

/// <summary>
/// One WebSocket connection. The socket works on other threads; its notifications are raised from the main loop, in
/// the order in which things happened, and an end is reported once.
/// </summary>
public sealed class WebSocketClient
{
    private const int UsualMessage = 256, LargestMessage = 16 * 1024 * 1024;
    private const int ErrorCode = 1;

    /// <summary>How long a connection may take to open or to close, and how long the other side may be deaf.</summary>
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(10), ClosePatience = TimeSpan.FromSeconds(1);

    private readonly CancellationTokenSource _end = new();
    private readonly BlockingCollection<(ByteBuf Message, WebSocketMessageType Type)> _outbox = [];
    private readonly ConcurrentQueue<ByteBuf> _spare = [];
    private ClientWebSocket? webSocket;
    private Uri? _uri;
    private volatile bool _hasOpened, _isClosing, _hasEnded;

    public Action<WebSocketClient>? OnConnected;
    public Action<int, WebSocketClient>? OnDisconnect;
    public Action<byte[]>? OnReceive;

    public bool IsOpen => webSocket?.State == WebSocketState.Open;
    public bool IsConnecting => webSocket?.State == WebSocketState.Connecting;

    /// <summary>The main loop has word of the opening, and no end is under way. The socket's own state is ahead of that word.</summary>
    internal bool IsInUse => _hasOpened && !_isClosing && IsOpen;

    /// <summary>The main loop has word of the end.</summary>
    internal bool HasEnded => _hasEnded;

    /// <summary>Messages so far. Whoever steps client and server together sees by them whether one is on its way.</summary>
    internal int Sent { get; private set; }
    internal int Received { get; private set; }

    /// <summary>Takes messages and sends none, as a line that has gone dead does until somebody notices.</summary>
    internal bool IsDead { get; set; }

    public void Init(string uri)
    {
        webSocket = new ClientWebSocket();
        webSocket.Options.Proxy = OutsideProxy.Instance;
        // A line that went dead without a word is found out by the socket itself, and ends like any other.
        webSocket.Options.KeepAliveInterval = Patience / 2;
        webSocket.Options.KeepAliveTimeout = Patience;
        _uri = Uri.TryCreate(uri, UriKind.Absolute, out Uri? parsed) ? parsed : null;
    }

    public void Connect()
    {
        if (webSocket != null) _ = Run(webSocket);
    }

    /// <summary>Messages leave one after the other, in the order in which they were handed over.</summary>
    public void Send(ReadOnlySpan<byte> msg) => Send(msg, WebSocketMessageType.Binary);

    /// <summary>As a text message, which the game's own server does not read.</summary>
    public void Send(string msg) => Send(Encoding.UTF8.GetBytes(msg), WebSocketMessageType.Text);

    private void Send(ReadOnlySpan<byte> msg, WebSocketMessageType type)
    {
        if (IsDead) return;
        Sent++;
        if (_outbox.IsAddingCompleted) return;
        ByteBuf copy = _spare.TryDequeue(out ByteBuf? spare) ? spare.Clear() : new ByteBuf(UsualMessage);
        _outbox.Add((copy.WriteBytes(msg), type));
    }

    /// <summary>What was sent before still arrives; a server that does not answer is not waited for.</summary>
    public void Close()
    {
        _isClosing = true;
        _outbox.CompleteAdding();
        _end.CancelAfter(ClosePatience);
    }

    /// <summary>Ends without a word to the server, as when the network goes.</summary>
    internal void Break()
    {
        _isClosing = true;
        _end.Cancel();
    }

    public void clear() => webSocket = null;

    /// <summary>On a thread of its own: to wake that makes no garbage, as a task for each message would.</summary>
    private void SendAll(ClientWebSocket socket)
    {
        try
        {
            foreach ((ByteBuf message, WebSocketMessageType type) in _outbox.GetConsumingEnumerable(_end.Token))
            {
                socket.SendAsync(message.Written, type, true, _end.Token).GetAwaiter().GetResult();
                _spare.Enqueue(message);
            }
            socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, _end.Token).GetAwaiter().GetResult();
        }
        catch (Exception e) when (IsOfTheLine(e))
        {
            // A failed send needs no word of its own: the end of the connection follows.
        }
    }

    /// <summary>The ways in which a socket says that its address is bad, or that it is closed or broken.</summary>
    private static bool IsOfTheLine(Exception e) => e is WebSocketException or OperationCanceledException or TimeoutException
        or IOException or InvalidOperationException or ArgumentException;

    private async Task Run(ClientWebSocket socket)
    {
        int closeCode = ErrorCode;
        try
        {
            Uri address = _uri ?? throw new WebSocketException("not an address");
            await socket.ConnectAsync(address, _end.Token).WaitAsync(Patience).ConfigureAwait(false);
            new Thread(() => SendAll(socket)) { IsBackground = true, Name = "Sender" }.Start();
            MainLoop.Post(() => OnConnected?.Invoke(this));
            _hasOpened = true;
            await Receive(socket).ConfigureAwait(false);
            closeCode = (int)(socket.CloseStatus ?? 0);
        }
        catch (Exception e) when (IsOfTheLine(e))
        {
            if (_end.IsCancellationRequested) closeCode = 0;
        }
        finally
        {
            // The sender's thread ends with it.
            _end.Cancel();
            socket.Dispose();
        }
        MainLoop.Post(() =>
        {
            OnDisconnect?.Invoke(closeCode, this);
            clear();
        });
        _hasEnded = true;
    }

    /// <summary>Hands on whole messages until the other side closes.</summary>
    private async Task Receive(ClientWebSocket socket)
    {
        var buffer = new byte[16 * 1024];
        using var message = new MemoryStream();
        while (true)
        {
            ValueWebSocketReceiveResult part = await socket.ReceiveAsync(buffer.AsMemory(), _end.Token).ConfigureAwait(false);
            if (part.MessageType == WebSocketMessageType.Close) return;
            message.Write(buffer, 0, part.Count);
            if (message.Length > LargestMessage) throw new WebSocketException("a message is too large");
            if (!part.EndOfMessage) continue;

            byte[] whole = message.ToArray();
            message.SetLength(0);
            if (part.MessageType == WebSocketMessageType.Binary) MainLoop.Post(() => OnReceive?.Invoke(whole));
            Received++;
        }
    }
}
