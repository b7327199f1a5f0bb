/*
 * Starts the server as a separate process on a data folder, kills it and opens the same folder
 * with a store of its own. Serve starts a process, UrlOf reads its address from the output, and
 * Buy sends one purchase over a client. Change stands for the next start: it checks that the store
 * needed no repair, runs an act on the usual player and returns its result. The tests compare what
 * clients were told with what the folder holds after the kill.
 */
using System.Diagnostics;
using System.Net.WebSockets;
using System.Numerics;
using System.Text.RegularExpressions;

namespace Kestrune.Tests.Server;

/// <summary>The server as a process of its own, killed without warning. KILL_ROUNDS=200 tries it more often.</summary>
public sealed class KilledServerTests : IDisposable
{
    /// <summary>
    /// Unlike a missing value, one that is not a number throws and fails the tests.
    /// </summary>
    private static readonly int Rounds = int.Parse(Environment.GetEnvironmentVariable("KILL_ROUNDS") ?? "3");

    private readonly string _root = Directory.CreateTempSubdirectory("kestrune").FullName;
    private readonly List<Process> _servers = [];

    public void Dispose()
    {
        foreach (Process server in _servers)
        {
            Kill(server);
            server.Dispose();
        }
        Directory.Delete(_root, true);
    }

    [Fact]
    public async Task In_mid_play_it_loses_nothing_that_was_answered_and_splits_no_purchase()
    {
        // The sum is so large that the purchases of all rounds can be paid from it.
        Change(player => player.Profile.Coins = BigInteger.Pow(10, 200));
        for (int round = 0; round < Rounds; round++)
        {
            // At the top of the ladder an answer would be a refusal.
            var before = Change(player => (player.Profile.Coins, Level: player.Get<AttributeLevels>().Levels["attack"] = 1));
            Process server = Serve(_root);
            await using var client = await TestClient.Enter(await UrlOf(server));
            // One purchase is answered before the race begins, so each round has at least one that
            // must survive.
            await Buy(client);
            Task<int> buying = BuyUntilTheEnd(client);
            // A wait of 0 to 59 milliseconds lets the kill fall at a different point of the
            // purchases.
            await Task.Delay(Random.Shared.Next(60), TestContext.Current.CancellationToken);
            Kill(server);
            // With level 1 before, the first purchase and 4 more answered, this is 1 + 1 + 4 = 6.
            // The stored level may then be 6 or 7.
            int answered = before.Level + 1 + await buying;

            var after = Change(player => (player.Profile.Coins, Level: Level(player)));
            // The last one may have been stored, and its answer not yet sent.
            Assert.InRange(after.Level, answered, answered + 1);
            // Replays the price of each level gained: from 1 to 6 the steps 1 to 5 are paid. A
            // level without its payment, or a payment without its level, gives another sum.
            Assert.Equal(Enumerable.Range(before.Level, after.Level - before.Level).Aggregate(before.Coins, Pay), after.Coins);
        }

        static BigInteger Pay(BigInteger coins, int level) => coins
            - BigInteger.Parse(BarePlayer.Tables.Get<AttributeLevelConfigTable>().GetStep("attack", level)!.Value.Item2);
    }

    [Fact]
    public async Task While_it_makes_its_first_files_it_leaves_nothing_that_looks_damaged()
    {
        for (int round = 0; round < Rounds; round++)
        {
            string folder = Directory.CreateDirectory(Path.Combine(_root, $"{round}")).FullName;
            Process server = Serve(folder);
            while (!server.HasExited && Directory.GetFiles(folder) is []) Thread.Sleep(1);
            // The first round kills as soon as a file is seen, the later ones up to 59
            // milliseconds after that.
            await Task.Delay(round == 0 ? 0 : Random.Shared.Next(60), TestContext.Current.CancellationToken);
            Kill(server);
            using var store = new Store(folder);
            Assert.Null(store.Repair);
        }
    }

    [Fact]
    public async Task Two_that_start_together_share_the_folder_and_only_the_later_login_writes()
    {
        // Both processes are started before either address is awaited, so their starts overlap on
        // the same folder.
        string[] urls = await Task.WhenAll(UrlOf(Serve(_root)), UrlOf(Serve(_root)));
        Change(player => player.Profile.Coins = 1_000_000);
        int level = Change(Level);
        await using var first = await TestClient.Enter(urls[0]);
        await Buy(first);
        // Both clients use the same token, so this login on the second server is the later one for
        // the player.
        await using var second = await TestClient.Enter(urls[1]);
        await Buy(second);

        // The first client gets no further purchase answered, although its own server is still
        // running.
        Assert.Equal(0, await BuyUntilTheEnd(first));
        _servers.ForEach(Kill);
        // One purchase of each client is stored, which makes two levels, and nothing of what the
        // first tried later.
        Assert.Equal(level + 2, Change(Level));
        Assert.Empty(Directory.GetFiles(_root, "*damaged*"));
    }

    private static int Level(Player player) => player.Get<AttributeLevels>().Levels.GetValueOrDefault("attack", 1);

    private static Task Buy(TestClient client) =>
        client.Ask<S2CAttrLevelUp>(Game.CharacterAttrLevelUp, new C2SAttrLevelUp { AttrKey = "attack" });

    /// <summary>How many purchases were answered.</summary>
    private static async Task<int> BuyUntilTheEnd(TestClient client)
    {
        // The loop ends only with an exception, when the connection is gone. The purchase that
        // failed is not counted.
        for (int answered = 0; ; answered++)
        {
            try { await Buy(client); }
            catch (Exception e) when (e is WebSocketException or InvalidOperationException) { return answered; }
        }
    }

    /// <summary>Opens the store as the next start does; it must be sound.</summary>
    private T Change<T>(Func<Player, T> act)
    {
        using var store = new Store(_root);
        Assert.Null(store.Repair);
        var rules = new Rulebook(BarePlayer.Tables, new GameClock(TimeProvider.System, BarePlayer.Tables), Random.Shared);
        long id = store.FindOrCreate(Secret.Hash(TestClient.UsualToken), rules.Clock.Now).Id;
        T answer = default!;
        // Act has to return true. Otherwise the act may not have been stored, and the answer might
        // be only the default.
        Assert.True(new Session(new Player(id, store, rules), rules).Act(player => { answer = act(player); }));
        return answer;
    }

    private Process Serve(string folder)
    {
        string[] arguments = [typeof(GameServer).Assembly.Location, "--port", "0", "--data", folder];
        // The process is put in the list at once, so that Dispose kills it even if the test fails
        // early.
        _servers.Add(Process.Start(new ProcessStartInfo("dotnet", arguments) { RedirectStandardOutput = true })!);
        return _servers[^1];
    }

    private static async Task<string> UrlOf(Process server)
    {
        // The address runs up to the next comma of its line. If the process ends first, the output
        // ends with null and the test fails instead of waiting.
        while (await server.StandardOutput.ReadLineAsync() is { } line)
            if (Regex.Match(line, "ws://[^,]+") is { Success: true } url) return url.Value;
        throw new InvalidOperationException("the server did not start");
    }

    /// <summary>
    /// Waiting for the exit matters: until then the process may still hold the files that are
    /// opened or deleted next.
    /// </summary>
    private static void Kill(Process server)
    {
        server.Kill();
        server.WaitForExit();
    }
}
