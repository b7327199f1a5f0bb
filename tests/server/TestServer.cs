/*
 * Starts a game server inside the test process with fixed randomness and a clock that moves only
 * when a test sets it. Tests reach the server through its address with a TestClient, by HTTP with
 * Pay, or directly with Act. The built tables are loaded once and shared, while TablesWith builds
 * a set of its own for tests that need special rows.
 */
using System.Net;

namespace Kestrune.Tests.Server;

/// <summary>A server in this process, with a clock that tests set.</summary>
internal sealed class TestServer : IDisposable
{
    private static readonly Lazy<ConfigTables> RealTables = new(() => ConfigTables.Load(ConfigPack.ReadBuilt()));

    private readonly GameServer _server;

    public TestServer(string? folder = null, int port = 0, ConfigTables? tables = null, DateTimeOffset? start = null)
    {
        // Set before the server starts, so that the start already sees the wanted time.
        Clock.Now = start ?? Clock.Now;
        _server = GameServer.Start(new GameServerOptions
        {
            Port = port,
            DataFolder = folder,
            Tables = tables ?? RealTables.Value,
            Time = Clock,
            Chance = new Random(1),
            GmUser = "tester",
            GmPassword = "secret",
        });
    }

    public TestClock Clock { get; } = new();
    public string Url => _server.Url;
    public string HttpUrl => $"http://127.0.0.1:{_server.Port}";

    public bool Act(TestClient client, Action<Player> act) => Act(client.Account.PlayerId, act);
    public bool Act(long player, Action<Player> act) => _server.Act(player, act);

    /// <summary>Makes a sample player of whoever logs in with this token.</summary>
    public void Prepare(string token, Sample sample) =>
        Assert.True(Act(_server.Register(token), player => SampleShare.Prepare(player, sample, guided: false)));

    /// <summary>Reports a payment, as the payment sheet does.</summary>
    public async Task<HttpStatusCode> Pay(string order, string prepare)
    {
        // Without this a proxy set on the machine could catch the request to the local server.
        using var http = new HttpClient(new SocketsHttpHandler { UseProxy = false });
        using var form = new FormUrlEncodedContent(new Dictionary<string, string> { ["order"] = order, ["prepare"] = prepare });
        return (await http.PostAsync($"{HttpUrl}/pay", form)).StatusCode;
    }

    public void Dispose() => _server.Dispose();

    /// <summary>The game's tables, of which those that these rows belong to hold nothing else.</summary>
    public static ConfigTables TablesWith(IEnumerable<IConfig> rows)
    {
        if (!rows.Any()) return RealTables.Value;
        var pack = ConfigPack.ReadBuilt();
        foreach (var table in rows.GroupBy(row => row.GetType()))
        {
            // ClassNames and DataBytes belong together by index, so both lose the same entry
            // before the new table is added. A row type that the pack lacks gives -1, and RemoveAt
            // throws.
            int index = pack.ClassNames.IndexOf(table.Key.Name);
            pack.ClassNames.RemoveAt(index);
            pack.DataBytes.RemoveAt(index);
            pack.Add(table.Key.Name, table.Key, table);
        }
        return ConfigTables.Load(pack);
    }
}

internal sealed class TestClock : TimeProvider
{
    /// <summary>
    /// Noon at +08:00, which GetUtcNow gives as 04:00 UTC.
    /// </summary>
    public DateTimeOffset Now { get; set; } = new(2030, 1, 2, 12, 0, 0, TimeSpan.FromHours(8));

    public override DateTimeOffset GetUtcNow() => Now.ToUniversalTime();
}
