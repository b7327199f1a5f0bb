namespace Kestrune.Engine;

/// <summary>Fetches small things over HTTP; the answer arrives on the main thread.</summary>
public static class Http
{
    private const int Largest = 16 * 1024 * 1024;
    private static readonly HttpClient _client = new() { Timeout = TimeSpan.FromSeconds(10), MaxResponseContentBufferSize = Largest };

    /// <param name="done">Gets the body, or none when the address is no web address or does not answer.</param>
    public static async void Get(string address, Action<byte[]?> done)
    {
        byte[]? body = null;
        try
        {
            if (Uri.TryCreate(address, UriKind.Absolute, out Uri? uri) && (uri.Scheme == Uri.UriSchemeHttp || uri.Scheme == Uri.UriSchemeHttps))
                body = await _client.GetByteArrayAsync(uri).ConfigureAwait(false);
        }
        // The address may carry credentials, so only the kind of failure is logged.
        catch (Exception e) when (e is HttpRequestException or TaskCanceledException or InvalidOperationException) { Log.Warn($"An address did not answer: {e.GetType().Name}"); }
        MainLoop.Post(() => done(body));
    }
}
