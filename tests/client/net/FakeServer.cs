using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using System.Net.WebSockets;
using Google.Protobuf;
using Kestrune.Network;
using Kestrune.Protocol;

namespace Kestrune.Tests.Client.Net;

/// <summary>A server that keeps what it hears and answers only what a test tells it to.</summary>
internal sealed class FakeServer : IDisposable
{
    private readonly HttpListener _listener = new();
    private readonly ConcurrentQueue<(Game Code, byte[] Message)> _received = new();
    private readonly ConcurrentDictionary<Game, Func<byte[], IMessage>> _answers = new();
    private volatile WebSocket? _socket;

    public FakeServer()
    {
        var probe = new TcpListener(IPAddress.Loopback, 0);
        probe.Start();
        int port = ((IPEndPoint)probe.LocalEndpoint).Port;
        probe.Stop();
        Url = $"ws://127.0.0.1:{port}/";
        _listener.Prefixes.Add($"http://127.0.0.1:{port}/");
        _listener.Start();
        _ = Serve();
    }

    public string Url { get; }

    /// <summary>The codes of all requests, in the order in which they came.</summary>
    public Game[] Codes => [.. _received.Select(request => request.Code)];

    /// <summary>All requests under this code.</summary>
    public T[] Requests<T>(Game code) where T : IMessage<T>, new() =>
        [.. _received.Where(request => request.Code == code).Select(request => new MessageParser<T>(() => new T()).ParseFrom(request.Message))];

    public void Answer<T>(Game code, Func<T, IMessage> answer) where T : IMessage<T>, new() =>
        _answers[code] = message => answer(new MessageParser<T>(() => new T()).ParseFrom(message));

    public void Send(Game code, IMessage message, int number = 0) =>
        _socket!.SendAsync(ServerFrame.Pack((int)code, number, 0, message), WebSocketMessageType.Binary, true, default).Wait();

    /// <summary>Ends the connection without a word.</summary>
    public void Cut() => _socket!.Abort();

    public void Dispose()
    {
        _socket?.Abort();
        _listener.Close();
    }

    private async Task Serve()
    {
        try
        {
            while (true) _ = Talk((await (await _listener.GetContextAsync()).AcceptWebSocketAsync(null)).WebSocket);
        }
        catch (Exception e) when (e is HttpListenerException or ObjectDisposedException) { }
    }

    private async Task Talk(WebSocket socket)
    {
        _socket = socket;
        byte[] buffer = new byte[64 * 1024];
        try
        {
            while (await socket.ReceiveAsync(buffer, default) is { MessageType: WebSocketMessageType.Binary } part)
            {
                ServerFrame.TryUnpack(buffer.AsSpan(0, part.Count), out int number, out _, out ReadOnlySpan<byte> message);
                var request = ((Game)number, message.ToArray());
                _received.Enqueue(request);
                if (_answers.TryGetValue(request.Item1, out var answer))
                    await socket.SendAsync(ServerFrame.Pack(number, 0, 0, answer(request.Item2)), WebSocketMessageType.Binary, true, default);
            }
            await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, default);
        }
        catch (Exception e) when (e is WebSocketException or ObjectDisposedException or IOException) { }
    }
}
