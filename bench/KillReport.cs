using System.Diagnostics;
using Google.Protobuf;
using Kestrune.Data;
using Kestrune.Driver;
using Kestrune.Protocol;
using Kestrune.Server;

namespace Kestrune.Bench;

/// <summary>
/// The commonest request, from its bytes to the packed answer, for the player who has everything and for a new one by turns. The
/// store is in memory: a wait for the disk, which is the same for both, would hide the difference.
/// </summary>
internal sealed class KillReport
{
    private const int Reports = 2000;

    private readonly SteppedClock _clock;
    private readonly Session _session;
    private readonly byte[] _kill, _endOfRound;

    private KillReport(Store store, Rulebook rules, SteppedClock clock, Sample sample)
    {
        _clock = clock;
        long id = store.FindOrCreate([(byte)sample], rules.Clock.Now).Id;
        _session = new Session(new Player(id, store, rules), rules);
        clock.Advance(sample.Age());
        SampleShare.Prepare(_session.Player, sample, guided: false);
        _session.Player.Commit();
        _session.Answer(Game.GtPlayerInfo, 0, []);

        int stage = Math.Max(Campaign.FirstStage, _session.Player.Get<Campaign>().Top);
        int enemy = rules.Tables.Get<MainStageConfigTable>().Find(stage, 1)!.EnemyList[0];
        _kill = new C2SDefeatEnemy { StageId = stage, Enemys = { enemy } }.ToByteArray();
        _endOfRound = new C2SPassStage { StageId = stage, Round = 1 }.ToByteArray();
    }

    public static void Run()
    {
        var tables = ConfigTables.Load(ConfigPack.ReadBuilt());
        var clock = new SteppedClock(DateTimeOffset.UtcNow);
        Rulebook rules = new Rulebook(tables, new GameClock(clock, tables), new Random(1)).WithAllFeatures();
        using var store = new Store(null);
        KillReport top = new(store, rules, clock, Sample.Top), fresh = new(store, rules, clock, Sample.New);

        // Until the runtime has compiled the code as it has after minutes of play.
        for (var warming = Stopwatch.StartNew(); warming.Elapsed.TotalSeconds < 3;) _ = top.Time() + fresh.Time();
        List<(double Top, double New)> times = [.. Enumerable.Range(0, Reports).Select(_ => (top.Time(), fresh.Time()))];
        double ofTop = times.ConvertAll(pair => pair.Top).Median(), ofNew = times.ConvertAll(pair => pair.New).Median();
        Budget.AtMost(2, "times", "a kill report, against a new player's", ofTop / ofNew, $"{ofTop:F3} ms and {ofNew:F3} ms");
    }

    private double Time()
    {
        // Each enemy of a round is paid once, and only as fast as a hero can fight.
        _clock.Advance(TimeSpan.FromSeconds(1));
        _session.Answer(Game.StageEndRound, 0, _endOfRound);
        var coins = _session.Player.Profile.Coins;
        _session.Player.Forget();
        double milliseconds = Watch.Time(() => _session.Answer(Game.StageDefeatEnemy, 0, _kill));
        return _session.Player.Profile.Coins > coins ? milliseconds : throw new InvalidOperationException("the kill was not paid");
    }
}
