/*
 * Tests how LocalServer matches the players stored in a folder with the key of whoever starts the
 * program, and when it has to ask. The constructor makes a key for the empty account name, runs a
 * server once and enters, so each test begins with one player and his key. Tests then delete keys,
 * clear the maker column or add a guest, and start a server again. Once Ready has completed, Enter
 * logs in, and NewRole tells whether a player was begun or found.
 */
using Kestrune.Desktop;
using Kestrune.Tests.Client;
using Kestrune.Tests.Server;

namespace Kestrune.Tests.Desktop;

/// <summary>The program finds its player again, or asks before it begins a new one.</summary>
public sealed class LocalServerTests : ClientTest, IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("kestrune").FullName;
    private readonly string _key;

    public LocalServerTests()
    {
        AppLauncher.Prepare();
        _key = Keys.Make("");
        // Disposed when the constructor ends, so this server is gone before a test starts its own
        // on the same folder.
        using var server = Start();
        Await(() => server.Ready.IsCompleted);
        Assert.True(Enter(_key).NewRole);
    }

    /// <summary>
    /// Made anew at each use, so that no ring held by the test can still know keys that were
    /// deleted from the folder.
    /// </summary>
    private KeyRing Keys => new(_folder);
    private string Settings => Path.Combine(_folder, "settings.json");

    public void Dispose() => Directory.Delete(_folder, true);

    [Theory]
    [InlineData("继续", false)]
    [InlineData("重新开始", true)]
    [InlineData("继续", false, true)]
    public void Without_a_key_he_is_asked_before_anything_begins(string answer, bool isNew, bool isOfEarlierVersion = false)
    {
        LoseKeys();
        if (isOfEarlierVersion) ForgetMakers();
        using var server = Start();
        Await(() => Sees("txtTips"));
        Assert.Contains("冒险者100001", TextOf("txtTips"));
        Assert.False(server.Ready.IsCompleted);
        Tap(answer);
        Await(() => server.Ready.IsCompleted);

        // Whoever goes on must find a key that opens the old player. If none was stored, a fresh
        // one is made here and begins a new player.
        Assert.Equal(isNew, Enter(Keys.Find("") ?? Keys.Make("")).NewRole);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_account_that_is_new_here_is_not_offered_another_ones_player(bool isOfEarlierVersion)
    {
        if (isOfEarlierVersion) ForgetMakers();
        using var server = Start("a friend");
        Await(() => server.Ready.IsCompleted);
        Assert.Null(Keys.Find("a friend"));
        Assert.False(Enter(_key).NewRole);
    }

    [Fact]
    public void Who_played_here_from_elsewhere_is_not_offered_to_the_owner_of_the_folder()
    {
        string folder = Path.Combine(_folder, "of a host");
        // The block ends this server before LocalServer opens the same folder. That folder has the
        // guest's player but no keys.
        using (var serve = new TestServer(UserFolder.OfServer(folder)))
            Enter("the key of a guest", serve.Url);

        using var server = new LocalServer(UserFolder.OfServer(folder), "", new KeyRing(folder));
        Await(() => server.Ready.IsCompleted);
        Assert.False(Enter("the key of a guest").NewRole);
    }

    [Fact]
    public void Somebody_elses_player_of_an_earlier_version_is_offered_to_nobody_who_closes_the_game_at_the_title()
    {
        using (var serve = new TestServer(UserFolder.OfServer(_folder)))
            Enter("the key of a guest", serve.Url);
        ForgetMakers();
        // The friend now has a key but no player, while the two stored players have no maker. The
        // server must get ready without a question, and the guest's key must still open his
        // player.
        Keys.Make("a friend");
        using var server = Start("a friend");
        Await(() => server.Ready.IsCompleted);
        Assert.False(Enter("the key of a guest").NewRole);
    }

    [Fact]
    public void A_guest_of_an_earlier_version_who_comes_again_is_known_as_one()
    {
        using (var serve = new TestServer(UserFolder.OfServer(_folder)))
        {
            // Cleared while the server runs, so that entering once more with the same key is what
            // marks the player as a guest's. Without that second visit the start below would ask,
            // as the first theory shows in its third case.
            ForgetMakers();
            Enter(_key, serve.Url);
        }
        LoseKeys();
        using var server = Start();
        Await(() => server.Ready.IsCompleted);
        Assert.False(Enter(_key).NewRole);
    }

    [Fact]
    public void Who_takes_his_player_up_again_on_a_full_disk_is_asked_anew_once_there_is_room()
    {
        LoseKeys();
        // The trigger makes each update of a player fail while reading still works, so the
        // question appears but the answer can't be stored.
        Execute("CREATE TRIGGER no_room BEFORE UPDATE ON players BEGIN SELECT RAISE(ABORT, 'the disk is full'); END");
        using var server = Start();
        Await(() => Sees("txtTips"));
        Tap("继续");
        Await(() => Sees("重试"));
        Assert.False(server.Ready.IsCompleted);

        Execute("DROP TRIGGER no_room");
        // Trying again leads back to the question; the earlier answer isn't carried out by itself.
        Tap("重试");
        Await(() => Sees("继续"));
        Tap("继续");
        Await(() => server.Ready.IsCompleted);
        Assert.False(Enter(Keys.Find("")!).NewRole);
    }

    [Fact]
    public void Who_can_not_be_known_while_the_disk_fails_is_waited_for()
    {
        // Both the keys and their copy are blocked, so the server can't learn from either whether
        // there is a key.
        var disk = new[] { "keys", "keys.copy" }.Select(file => new UnreadableFile(Path.Combine(_folder, file))).ToList();
        using var server = Start();
        // Real time, not played time: it gives the server's thread a chance to get ready too
        // early.
        Thread.Sleep(500);
        Assert.False(server.Ready.IsCompleted);
        disk.ForEach(file => file.Dispose());
        Await(() => server.Ready.IsCompleted);
        Assert.Equal(_key, Keys.Find(""));
    }

    [Theory]
    [InlineData("")]
    [InlineData("{}")]
    [InlineData("flipped")]
    public void The_key_of_an_earlier_version_still_opens_his_player(string damage)
    {
        LoseKeys();
        string sound = $$"""{"Kestrune_UseNet":1,"Kestrune_Token_":"{{_key}}"}""";
        File.WriteAllText(Settings + ".copy", sound);
        // With "" both files are sound. With "{}" the settings have no key, and with "flipped" a
        // wrong one, so only the copy still has the right key.
        File.WriteAllText(Settings, damage switch { "" => sound, "{}" => "{}", _ => sound.Replace(_key, "0123456789ABCDEF0123456789ABCDEF") });

        using var server = Start();
        Await(() => server.Ready.IsCompleted);
        Assert.Equal(_key, Keys.Find(""));
    }

    private void LoseKeys() => Array.ForEach(Directory.GetFiles(_folder, "keys*"), File.Delete);

    /// <summary>Earlier versions did not store whose account a player is.</summary>
    private void ForgetMakers() => Execute("UPDATE players SET maker = NULL");

    private void Execute(string sql)
    {
        // Goes to the database file directly, also while a server has it open.
        using var database = StoreFile.Connect(Path.Combine(UserFolder.OfServer(_folder), "players.db"));
        database.Open();
        using var command = database.CreateCommand();
        command.CommandText = sql;
        command.ExecuteNonQuery();
    }

    private LocalServer Start(string account = "") => new(UserFolder.OfServer(_folder), account, Keys);

    private static S2CLogin Enter(string key, string? url = null)
    {
        // Without a url the one in PeltoSDKMgr is read at the moment of the call, so the tests
        // wait for Ready first.
        TestClient client = TestClient.Enter(url ?? PeltoSDKMgr.url, key).GetAwaiter().GetResult();
        client.Vanish();
        return client.Account;
    }

    /// <summary>The server starts on a thread of its own.</summary>
    private static void Await(Func<bool> condition)
    {
        // Each round plays 0.1 seconds for the windows and sleeps 10 ms for the server's thread.
        // After 1000 rounds, ten seconds or more, the wait gives up and the assertion fails.
        for (int i = 0; i < 1000 && !condition(); i++)
        {
            Play(0.1f);
            Thread.Sleep(10);
        }
        Assert.True(condition());
    }
}
