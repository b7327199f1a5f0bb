using Kestrune.Network;

namespace Kestrune.Driver;

/// <summary>The way from the server to the client, which can be slow and can break. Its seconds are the game's.</summary>
public sealed class Line
{
    private readonly Queue<(double Due, byte[] Frame)> _underWay = [];
    private WebSocketClient? _socket;
    private Action<byte[]>? _receive;
    private double _now;

    /// <summary>Seconds that a message of the server takes from now on. None overtakes another.</summary>
    public float Delay { get; set; }

    /// <summary>The connection breaks, and what was under way is lost. The next one succeeds.</summary>
    public void Cut()
    {
        _underWay.Clear();
        _socket?.Break();
    }

    /// <summary>Steps in between a new socket and the client.</summary>
    internal void Follow(WebSocketClient? socket)
    {
        if (socket == _socket) return;
        _socket = socket;
        _underWay.Clear();
        if (socket?.OnReceive is not { } receive) return;
        _receive = receive;
        socket.OnReceive = frame =>
        {
            _underWay.Enqueue((_now + Delay, frame));
            Pass(0);
        };
    }

    internal void Pass(float seconds)
    {
        _now += seconds;
        while (_underWay.TryPeek(out var message) && message.Due <= _now) _receive!(_underWay.Dequeue().Frame);
    }
}
