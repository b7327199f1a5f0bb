/*
 * Plays the server end of a WebSocket link on the loopback address, so that tests can drive the
 * client's real networking. The constructor starts an accept loop, which hands each connection to
 * a task that shakes hands, records every binary request and sends back the answer registered for
 * its code, if there is one. Tests read the record and register answers from their own thread
 * while those tasks run, hence the concurrent collections and volatile fields. The record outlives
 * a connection, so requests from before and after a reconnect stand in one sequence.
 */
using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using System.Net.WebSockets;
using System.Security.Cryptography;
using System.Text;
using Google.Protobuf;
using Kestrune.Network;

namespace Kestrune.Tests.Client.Net;

/// <summary>A server that keeps what it hears and answers only what a test tells it to.</summary>
internal sealed class FakeServer : IDisposable
{
    private readonly TcpListener _listener = new(IPAddress.Loopback, 0);
    private readonly ConcurrentQueue<(Game Code, byte[] Message)> _received = new();
    private readonly ConcurrentDictionary<Game, Func<byte[], IMessage>> _answers = new();
    private volatile TcpClient? _client;
    private volatile WebSocket? _socket;

    public FakeServer()
    {
        _listener.Start();
        Url = $"ws://{_listener.LocalEndpoint}/";
        _ = Serve();
    }

    public string Url { get; }

    /// <summary>The last text message; the game sends none.</summary>
    public volatile string? Text;

    /// <summary>The codes of all requests, in the order in which they came.</summary>
    public Game[] Codes => [.. _received.Select(request => request.Code)];

    /// <summary>All requests under this code.</summary>
    public T[] Requests<T>(Game code) where T : IMessage<T>, new() =>
        [.. _received.Where(request => request.Code == code).Select(request => Read<T>(request.Message))];

    /// <summary>
    /// A second call for the same code replaces the first answer. The function runs on the
    /// connection's task, not on the test's thread.
    /// </summary>
    public void Answer<T>(Game code, Func<T, IMessage> answer) where T : IMessage<T>, new() =>
        _answers[code] = message => answer(Read<T>(message));

    /// <summary>
    /// Needs a finished handshake, since the socket is unset until then.
    /// </summary>
    public void Send(Game code, IMessage message) => Send(_socket!, code, message);

    /// <summary>Ends the connection without a word.</summary>
    public void Cut() => _client?.Close();

    public void Dispose()
    {
        // The listener goes first, so that a client cannot reconnect after the cut.
        _listener.Stop();
        Cut();
    }

    /// <summary>
    /// Waiting blocks until the frame is written and wraps a failure in an AggregateException,
    /// which is why Talk catches that type too.
    /// </summary>
    private static void Send(WebSocket socket, Game code, IMessage message) =>
        socket.SendAsync(ServerFrame.Pack((int)code, 0, 0, message), WebSocketMessageType.Binary, true, default).Wait();

    private static T Read<T>(byte[] message) where T : IMessage<T>, new() => new MessageParser<T>(() => new T()).ParseFrom(message);

    private async Task Serve()
    {
        try
        {
            while (true) _ = Talk(_client = await _listener.AcceptTcpClientAsync());
        }
        catch (Exception e) when (e is SocketException or ObjectDisposedException) { }
    }

    private async Task Talk(TcpClient client)
    {
        byte[] buffer = new byte[64 * 1024];
        try
        {
            WebSocket socket = _socket = await ShakeHands(client.GetStream());
            while (await socket.ReceiveAsync(buffer, default) is { MessageType: not WebSocketMessageType.Close } part)
            {
                if (part.MessageType == WebSocketMessageType.Text)
                {
                    Text = Encoding.UTF8.GetString(buffer, 0, part.Count);
                    continue;
                }
                ServerFrame.TryUnpack(buffer.AsSpan(0, part.Count), out int number, out _, out ReadOnlySpan<byte> message);
                // The span points into the buffer that the next receive overwrites, so the record
                // needs its own copy.
                byte[] request = message.ToArray();
                // Recorded before it is answered, so whoever has seen the answer also finds the
                // request.
                _received.Enqueue(((Game)number, request));
                if (_answers.TryGetValue((Game)number, out var answer)) Send(socket, (Game)number, answer(request));
            }
            await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, null, default);
        }
        catch (Exception e) when (e is WebSocketException or ObjectDisposedException or IOException or AggregateException) { }
        client.Close();
    }

    private static async Task<WebSocket> ShakeHands(Stream stream)
    {
        var reader = new StreamReader(stream);
        string key = "";
        while (await reader.ReadLineAsync() is { Length: > 0 } line)
            if (line.StartsWith("Sec-WebSocket-Key: ")) key = line["Sec-WebSocket-Key: ".Length..];
        // The client accepts the upgrade only if this is the Base64 of the SHA-1 over its key and
        // the fixed GUID of the WebSocket standard.
        string answer = Convert.ToBase64String(SHA1.HashData(Encoding.ASCII.GetBytes(key + "258EAFA5-E914-47DA-95CA-C5AB0DC85B11")));
        await stream.WriteAsync(Encoding.ASCII.GetBytes(
            $"HTTP/1.1 101 Switching Protocols\r\nUpgrade: websocket\r\nConnection: Upgrade\r\nSec-WebSocket-Accept: {answer}\r\n\r\n"));
        return WebSocket.CreateFromStream(stream, new WebSocketCreationOptions { IsServer = true });
    }
}
