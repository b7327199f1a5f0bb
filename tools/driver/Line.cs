using Kestrune.Network;

namespace Kestrune.Driver;

/// <summary>The way from the server to the client, which can be slow and can break. Its seconds are the game's.</summary>
public sealed class Line
{
    /// <summary>For so long a dead line passes for a sound one.</summary>
    private const double DeadSeconds = 1;

    private readonly Queue<(double Due, byte[] Frame)> _underWay = [];
    private WebSocketClient? _socket;
    private Action<byte[]>? _receive;
    private double _now, _cutAt = double.MaxValue;

    /// <summary>Seconds that a message of the server takes from now on. None overtakes another.</summary>
    public float Delay { get; set; }

    private bool IsDead => _cutAt < double.MaxValue;

    /// <summary>The connection breaks, and what was under way is lost. The next one succeeds.</summary>
    public void Cut()
    {
        _cutAt = double.MaxValue;
        _underWay.Clear();
        _socket?.Break();
    }

    /// <summary>Brings nothing more from the server, and soon breaks.</summary>
    /// <param name="bothWays">What the client sends is lost, too.</param>
    internal void Die(bool bothWays)
    {
        if (_socket == null || IsDead) return;
        _socket.IsDead = bothWays;
        _cutAt = _now + DeadSeconds;
    }

    /// <summary>Steps in between a new socket and the client.</summary>
    internal void Follow(WebSocketClient? socket)
    {
        if (socket == _socket) return;
        _socket = socket;
        _cutAt = double.MaxValue;
        _underWay.Clear();
        if (socket?.OnReceive is not { } receive) return;
        _receive = receive;
        socket.OnReceive = frame =>
        {
            if (!IsDead) _underWay.Enqueue((_now + Delay, frame));
            Pass(0);
        };
    }

    internal void Pass(float seconds)
    {
        _now += seconds;
        if (_now >= _cutAt) Cut();
        while (_underWay.TryPeek(out var message) && message.Due <= _now) _receive!(_underWay.Dequeue().Frame);
    }
}
