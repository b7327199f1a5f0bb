using System.Net.WebSockets;
using Google.Protobuf;
using Kestrune.Network;

namespace Kestrune.Tests.Server;

/// <summary>A client that says just what a test tells it to, and keeps every frame it gets in order.</summary>
internal sealed class TestClient : IAsyncDisposable
{
    public const string UsualToken = "a token long enough";

    private static readonly TimeSpan Patience = TimeSpan.FromMinutes(1);

    private readonly ClientWebSocket _socket = new();
    private readonly ProtobufPackage _codec = new();
    private int _number;

    /// <summary>Everything received so far.</summary>
    public List<ByteBuf> Received { get; } = [];

    public S2CLogin Account { get; private set; } = new();

    public static async Task<TestClient> Connect(string url)
    {
        var client = new TestClient();
        client._socket.Options.Proxy = null;
        await client._socket.ConnectAsync(new Uri(url), new CancellationTokenSource(Patience).Token);
        return client;
    }

    /// <summary>Connects and walks the road to the main screen.</summary>
    public static async Task<TestClient> Enter(string url, string token = UsualToken)
    {
        var client = await Connect(url);
        client.Account = await client.Ask<S2CLogin>(Game.AuthLoginCheck, new C2SLogin { PlatId = 219, PlatToken = token });
        await client.Ask<S2CPlayerInfo>(Game.GtPlayerInfo, new C2SPlayerInfo());
        return client;
    }

    public async Task Send(Game code, IMessage message)
    {
        var request = new ByteBuf(message.ToByteArray()) { BufType = (int)code, BufClientNo = ++_number };
        byte[] frame = [];
        _codec.Pack(request, packed => frame = packed.ToArray());
        await SendRaw(frame);
    }

    public Task SendRaw(byte[] frame) =>
        _socket.SendAsync(frame, WebSocketMessageType.Binary, true, new CancellationTokenSource(Patience).Token);

    /// <summary>Sends a request and waits for the next message under its code.</summary>
    public async Task<T> Ask<T>(Game code, IMessage message) where T : IMessage, new()
    {
        await Send(code, message);
        return await Next<T>(code);
    }

    /// <summary>Sends a request that is to be refused, and answers with the tip.</summary>
    public async Task<int> Refused(Game code, IMessage message)
    {
        await Send(code, message);
        return (await Next<S2CTips>(Game.TipsInfo)).TipsId;
    }

    /// <summary>Orders a product, or with 0 an advert.</summary>
    public Task<S2CCreateDOrder> Order(int product) => Ask<S2CCreateDOrder>(Game.SdkChargeCreateDravokOrder, new C2SCreateDOrder
    {
        ChargeProductId = product,
        OrderType = product == 0 ? ChargeConfigTable.AdvertOrder : ChargeConfigTable.PurchaseOrder,
    });

    /// <summary>Waits for the next message under the code; what arrives before it stays in <see cref="Received"/>.</summary>
    public async Task<T> Next<T>(Game code) where T : IMessage, new()
    {
        while (await Receive() is { } buffer)
            if (buffer.BufType == (int)code)
                return NetUtil.Deserialize<T>(buffer);
        throw new InvalidOperationException($"the server closed the connection before {code}");
    }

    /// <summary>The last message received under the code.</summary>
    public T Last<T>(Game code) where T : IMessage, new() =>
        NetUtil.Deserialize<T>(Received.Last(buffer => buffer.BufType == (int)code));

    public IEnumerable<Game> Codes => Received.Select(buffer => (Game)buffer.BufType);

    /// <summary>Waits until the server has closed the connection.</summary>
    public async Task UntilClosed()
    {
        while (await Receive() != null) { }
    }

    /// <summary>Goes without a word, as a lost network does.</summary>
    public void Vanish() => _socket.Abort();

    public ValueTask DisposeAsync()
    {
        _socket.Abort();
        _socket.Dispose();
        return ValueTask.CompletedTask;
    }

    private async Task<ByteBuf?> Receive()
    {
        byte[] buffer = new byte[64 * 1024];
        int length = 0;
        WebSocketReceiveResult part;
        do
        {
            try
            {
                part = await _socket.ReceiveAsync(new ArraySegment<byte>(buffer, length, buffer.Length - length),
                    new CancellationTokenSource(Patience).Token);
            }
            catch (WebSocketException)
            {
                return null;
            }
            length += part.Count;
        }
        while (!part.EndOfMessage);

        ByteBuf? received = null;
        _codec.Unpack(buffer[..length], unpacked => received = unpacked);
        if (received != null) Received.Add(received);
        return received;
    }
}
