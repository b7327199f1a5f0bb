using Kestrune.Data;
using Kestrune.Server;

namespace Kestrune.Tests.Server;

/// <summary>A server in this process, with a clock that tests set and a few rows of its own where the rules need known numbers.</summary>
internal sealed class TestServer : IDisposable
{
    private static readonly Lazy<ConfigTables> Tables = new(ReadTables);

    private readonly GameServer _server;

    public TestServer(string? folder = null, int port = 0)
    {
        _server = GameServer.Start(new GameServerOptions
        {
            Port = port,
            DataFolder = folder,
            Tables = Tables.Value,
            Time = Clock,
            GmUser = "tester",
            GmPassword = "secret",
        });
    }

    public TestClock Clock { get; } = new();
    public string Url => _server.Url;
    public string HttpUrl => $"http://127.0.0.1:{_server.Port}";

    public bool Act(TestClient client, Action<Player> act) => Act(client.Account.PlayerId, act);
    public bool Act(long player, Action<Player> act) => _server.Act(player, act);

    public void Dispose() => _server.Dispose();

    private static ConfigTables ReadTables()
    {
        var pack = ConfigPack.ReadBuilt();
        Replace(pack,
            new AdvertisementConfig { TypeId = 22, DailyLimit = 2, CoolTime = 60, CodeID = 1 },
            new AdvertisementConfig { TypeId = 12, DailyLimit = 2, CodeID = 1, Param = "90015_10" });
        Replace(pack, new GuideConfig { TypeId = 1, GuideGroup = 99 });
        Replace(pack, new ChargeConfig { TypeId = 260303, Money = 30, ProductName = "会员", ChargeID = "club" });
        Replace(pack, new MainStageEnemyConfig { TypeId = 1, HP = "1", Attack = "1", GoldAbtain = "7", EnemyRescId = [1] });
        Replace(pack, [.. from stage in new[] { 300001, 300002, 300003 }
                          from wave in new[] { 1, 2, 3, 4, 5 }
                          select new MainStageConfig
                          {
                              TypeId = stage * 100 + wave,
                              StageId = stage,
                              NextStage = stage == 300003 ? 0 : stage + 1,
                              StageName = "",
                              Wave = wave,
                              EnemyList = [1, 1],
                              SceneRsc = "",
                          }]);
        return ConfigTables.Load(pack);
    }

    private static void Replace<T>(ConfigPack pack, params T[] rows) where T : IConfig
    {
        int index = pack.ClassNames.IndexOf(typeof(T).Name);
        pack.ClassNames.RemoveAt(index);
        pack.DataBytes.RemoveAt(index);
        pack.Add(typeof(T).Name, typeof(T), rows.Cast<IConfig>());
    }
}

internal sealed class TestClock : TimeProvider
{
    public DateTimeOffset Now { get; set; } = new(2030, 1, 2, 12, 0, 0, TimeSpan.FromHours(8));

    public override DateTimeOffset GetUtcNow() => Now.ToUniversalTime();
}
