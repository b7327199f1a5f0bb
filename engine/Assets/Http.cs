using System.Net;
using System.Net.Sockets;

namespace Kestrune.Engine;

/// <summary>Fetches small things over HTTP; the answer arrives on the main thread.</summary>
public static class Http
{
    private const int Largest = 16 * 1024 * 1024;
    private static readonly HttpClient _client = Client(new SocketsHttpHandler { Proxy = OutsideProxy.Instance });
    private static readonly HttpClient _outside =
        Client(new SocketsHttpHandler { Proxy = OutsideProxy.Instance, ConnectCallback = ConnectOutside });

    private static int _pending;

    /// <summary>Requests whose answer has not been handed to the main thread yet.</summary>
    public static int Pending => _pending;

    /// <param name="done">Gets the body, or none when the address is no web address or does not answer.</param>
    public static void Get(string address, Action<byte[]?> done) => Run(address, uri => _client.GetByteArrayAsync(uri), done);

    /// <summary>For an address that a server has named: it must not lead to what runs on the player's own machine.</summary>
    public static void GetOutside(string address, Action<byte[]?> done) => Run(address, uri => _outside.GetByteArrayAsync(uri), done);

    /// <param name="done">Whether the other side took the form; none when no answer came, and it may have.</param>
    public static void Post(string address, Dictionary<string, string> form, Action<bool?> done) => Run<bool?>(address, async uri =>
    {
        using var content = new FormUrlEncodedContent(form);
        using HttpResponseMessage answer = await _client.PostAsync(uri, content).ConfigureAwait(false);
        return answer.IsSuccessStatusCode;
    }, done);

    private static HttpClient Client(SocketsHttpHandler handler) => new(handler)
    {
        Timeout = TimeSpan.FromSeconds(10),
        MaxResponseContentBufferSize = Largest,
    };

    /// <summary>Judges the connection and not the address, which may be a name or lead on to another one.</summary>
    private static async ValueTask<Stream> ConnectOutside(SocketsHttpConnectionContext context, CancellationToken stop)
    {
        var socket = new Socket(SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
        try
        {
            await socket.ConnectAsync(context.DnsEndPoint, stop).ConfigureAwait(false);
            // The player's proxy may run here. It is never asked for an address of this machine.
            bool isProxy = context.DnsEndPoint.Host != context.InitialRequestMessage.RequestUri?.IdnHost;
            if (!isProxy && IsOwn(socket)) throw new HttpRequestException("the address leads to this machine");
            return new NetworkStream(socket, ownsSocket: true);
        }
        catch
        {
            socket.Dispose();
            throw;
        }
    }

    private static bool IsOwn(Socket socket) => socket is { RemoteEndPoint: IPEndPoint there, LocalEndPoint: IPEndPoint here } &&
        (IPAddress.IsLoopback(there.Address) || there.Address.Equals(here.Address));

    private static async void Run<T>(string address, Func<Uri, Task<T>> ask, Action<T?> done)
    {
        Interlocked.Increment(ref _pending);
        T? answer = await Ask(address, ask).ConfigureAwait(false);
        MainLoop.Post(() => done(answer));
        Interlocked.Decrement(ref _pending);
    }

    private static async Task<T?> Ask<T>(string address, Func<Uri, Task<T>> ask)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out Uri? uri) || uri.Scheme is not ("http" or "https")) return default;
        try { return await ask(uri).ConfigureAwait(false); }
        // The address may carry credentials, so only the kind of failure is logged.
        catch (Exception e) when (e is HttpRequestException or TaskCanceledException or InvalidOperationException)
        {
            Log.Warn($"An address did not answer: {e.GetType().Name}");
            return default;
        }
    }
}
