using System.Collections.Concurrent;

namespace Kestrune.Tests.Server;

/// <summary>The rules of one feature, spoken to over the wire. Each test has a server of its own.</summary>
public abstract class RuleTest : StrictTest, IDisposable
{
    private static readonly ConcurrentDictionary<Type, ConfigTables> TablesByClass = [];

    protected RuleTest() => Server = new TestServer(tables: TablesByClass.GetOrAdd(GetType(), _ => TestServer.TablesWith(Rows)));

    internal TestServer Server { get; }

    /// <summary>Where the rules need known numbers: these rows take the place of the whole tables they belong to.</summary>
    protected virtual IEnumerable<IConfig> Rows => [];

    public void Dispose() => Server.Dispose();

    /// <summary>Logs in, each time as the same player.</summary>
    internal Task<TestClient> Enter() => TestClient.Enter(Server.Url);

    /// <summary>Logs in, and opens these modules whatever their gates wait for.</summary>
    internal async Task<TestClient> EnterOpen(params int[] modules)
    {
        var client = await Enter();
        Server.Act(client, player => Array.ForEach(modules, player.Open));
        return client;
    }

    /// <summary>The first login, as a sample player. His shares need the real tables.</summary>
    internal Task<TestClient> Enter(Sample sample)
    {
        Server.Prepare(TestClient.UsualToken, sample);
        return Enter();
    }

    /// <summary>What the server holds, whatever the client was told.</summary>
    internal T Held<T>(TestClient client, Func<Player, T> read)
    {
        T value = default!;
        Assert.True(Server.Act(client, player => value = read(player)));
        return value;
    }

    internal long Count(TestClient client, int itemId) => Held(client, player => (long)player.Count(itemId));
}
