using System.Net.WebSockets;
using System.Threading.Channels;

namespace Kestrune.Server;

/// <summary>One client's socket. Whoever floods it, sends garbage or never reads loses it, and nobody else notices.</summary>
internal sealed class Connection(WebSocket socket, string gateUrl, int framesPerSecond, TimeProvider time)
{
    // The largest honest frame is a heartbeat after a long silence, with 20000 numbers of up to 3 bytes.
    private const int MaxFrameSize = 64 * 1024;
    private const int MaxWaitingBytes = 2 * Session.MaxUnacknowledgedBytes;

    // A client that resumes sends at once what it fought for while the link was down.
    private const int BurstSeconds = 10;

    private static readonly TimeSpan CloseTimeout = TimeSpan.FromSeconds(5);

    private readonly Channel<byte[]> _outgoing = Channel.CreateUnbounded<byte[]>();
    private readonly CancellationTokenSource _end = new();
    private long _waitingBytes;
    private double _allowance = framesPerSecond * BurstSeconds;
    private long _lastFrame = time.GetTimestamp();

    /// <summary>False ends the connection.</summary>
    public delegate bool FrameHandler(ReadOnlySpan<byte> frame);

    /// <summary>The address under which this client reached the server.</summary>
    public string GateUrl => gateUrl;

    public Session? Session { get; set; }

    /// <summary>Frames so far. One counts as handled when all that answers it counts as sent.</summary>
    public int Handled { get; private set; }
    public int Sent { get; private set; }

    public void Send(byte[] frame)
    {
        Sent++;
        if (Interlocked.Add(ref _waitingBytes, frame.Length) > MaxWaitingBytes) Close();
        else _outgoing.Writer.TryWrite(frame);
    }

    /// <summary>Sends what waits, then closes.</summary>
    public void Close() => _outgoing.Writer.TryComplete();

    /// <summary>Passes on every frame until the connection ends.</summary>
    public async Task Run(FrameHandler receive, CancellationToken stop)
    {
        using var _ = stop.Register(_end.Cancel);
        var writing = Write();
        try
        {
            await Read(receive);
        }
        catch (Exception e) when (e is WebSocketException or OperationCanceledException)
        {
            // The other side has gone: its session waits for it to come back.
        }
        Close();
        _end.CancelAfter(CloseTimeout);
        await writing;
    }

    private async Task Read(FrameHandler receive)
    {
        byte[] buffer = new byte[MaxFrameSize];
        while (true)
        {
            int length = 0;
            ValueWebSocketReceiveResult part;
            do
            {
                if (length == buffer.Length) return;
                part = await socket.ReceiveAsync(buffer.AsMemory(length), _end.Token);
                length += part.Count;
            }
            while (!part.EndOfMessage);

            if (part.MessageType != WebSocketMessageType.Binary || IsFlood() || !receive(buffer.AsSpan(0, length))) return;
            Handled++;
        }
    }

    private async Task Write()
    {
        try
        {
            await foreach (byte[] frame in _outgoing.Reader.ReadAllAsync(_end.Token))
            {
                await socket.SendAsync(frame, WebSocketMessageType.Binary, true, _end.Token);
                Interlocked.Add(ref _waitingBytes, -frame.Length);
            }

            _end.CancelAfter(CloseTimeout);
            await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, _end.Token);
        }
        catch (Exception e) when (e is WebSocketException or OperationCanceledException)
        {
            _end.Cancel();
        }
    }

    private bool IsFlood()
    {
        long now = time.GetTimestamp();
        double earned = time.GetElapsedTime(_lastFrame, now).TotalSeconds * framesPerSecond;
        _allowance = Math.Min(_allowance + earned, framesPerSecond * BurstSeconds) - 1;
        _lastFrame = now;
        return _allowance < 0;
    }
}
