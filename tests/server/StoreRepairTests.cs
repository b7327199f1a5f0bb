/*
 * Damages a store's files between two starts and checks what the next start restores, sets aside
 * and reports. The constructor leaves a closed store with one player, so each test begins with a
 * sound database and a sound copy beside it. Tests then change the bytes directly or run SQL
 * through Execute, open a new Store and read its Repair and the player's parts. A store is closed
 * and opened once more where a repair must not be reported twice.
 */
using System.Text;

namespace Kestrune.Tests.Server;

public sealed class StoreRepairTests : IDisposable
{
    /// <summary>
    /// The inner quotes belong to the value, which makes it a valid JSON string; the damaged
    /// variants below either keep or break that.
    /// </summary>
    private const string Months = "\"months of play\"";

    private readonly string _folder = Directory.CreateTempSubdirectory("kestrune").FullName;

    /// <summary>
    /// Closing the store at the end of the constructor matters: the tests need both the database
    /// and its copy finished on disk. The player made here is the one that the SQL below calls
    /// 100001.
    /// </summary>
    public StoreRepairTests()
    {
        using var store = new Store(_folder);
        Assert.Null(store.Repair);
        long player = store.FindOrCreate([1], 0).Id;
        store.Save(player, store.Open(player, []), [new("Letters", Months)]);
    }

    private string Database => Path.Combine(_folder, "players.db");

    public void Dispose() => Directory.Delete(_folder, true);

    [Theory]
    [InlineData("emptied")]
    [InlineData("overwritten")]
    [InlineData("cut short")]
    [InlineData("a page wiped")]
    [InlineData("another type of key")]
    [InlineData("called read-only")]
    public void A_damaged_file_is_set_aside_and_play_goes_on_from_the_copy(string damage)
    {
        byte[] sound = File.ReadAllBytes(Database);
        // Latin1 turns each byte into one character and back, so swapping one letter in "id
        // INTEGER" leaves all other bytes and the length alone. The read-only case changes only
        // the byte at offset 18, and the wiped page is the last 4096 bytes set to zero.
        byte[] damaged = damage switch
        {
            "emptied" => [],
            "overwritten" => [.. sound.Reverse()],
            "cut short" => sound[..5000],
            "another type of key" => [.. Encoding.Latin1.GetBytes(Encoding.Latin1.GetString(sound).Replace("id INTEGER", "id INTEGEZ"))],
            "called read-only" => [.. sound[..18], 3, .. sound[19..]],
            _ => [.. sound[..^4096], .. new byte[4096]],
        };
        File.WriteAllBytes(Database, damaged);

        using (var store = new Store(_folder))
        {
            // The file set aside must hold the damaged bytes unchanged, so nothing may write to it
            // before it is moved or copied.
            Assert.Equal(damaged, File.ReadAllBytes(store.Repair!.SetAside!));
            Assert.Equal(Months, LettersOf(store));
        }
        using var next = new Store(_folder);
        Assert.Null(next.Repair);
    }

    [Fact]
    public void A_copy_that_is_put_back_is_checked_part_by_part()
    {
        // Changes the text behind the store's back and leaves the checksum as it was, but the text
        // is still valid JSON. The Profile row below is not, since 1x10 is no number, so only
        // Letters survives.
        Execute(Database + ".copy", "UPDATE parts SET json = '\"moths of play\"'");
        Execute(Database + ".copy", "INSERT INTO parts VALUES (100001, 'Profile', '{\"Diamonds\":1x10}', 7)");
        File.WriteAllText(Database, "no database");
        using (var store = new Store(_folder))
        {
            Assert.True(store.Repair is { SetAside: not null, CopyTime: not null, Damage: StoreDamage.FileAndCopy });
            Assert.Equal(["Letters"], Parts(store).Keys);
        }
        using (var store = new Store(_folder)) Assert.Null(store.Repair);
    }

    [Fact]
    public void A_vanished_file_comes_back()
    {
        File.Delete(Database);
        using var store = new Store(_folder);
        Assert.NotNull(store.Repair?.CopyTime);
        Assert.Equal(Months, LettersOf(store));
    }

    [Fact]
    public void Without_a_sound_copy_the_game_begins_anew_and_says_so()
    {
        File.WriteAllText(Database, "no database");
        File.WriteAllText(Database + ".copy", "nor this");
        using var store = new Store(_folder);
        Assert.True(store.Repair is { SetAside: not null, CopyTime: null });
        // Both the database and its copy were damaged, so two files are set aside; their -wal and
        // -shm companions are not counted.
        Assert.Equal(2, Directory.GetFiles(_folder, "*damaged*").Count(file => !file.EndsWith("-wal") && !file.EndsWith("-shm")));
    }

    [Fact]
    public void A_file_that_can_only_be_read_stays_and_is_named()
    {
        byte[] bytes = File.ReadAllBytes(Database);
        File.SetAttributes(Database, FileAttributes.ReadOnly);

        // The start must fail instead of taking the sound copy, and the message must hold the full
        // path of the file.
        Assert.Contains(Database, Assert.Throws<IOException>(() => new Store(_folder)).Message);
        Assert.Equal(bytes, File.ReadAllBytes(Database));
    }

    [Fact]
    public void A_damaged_player_comes_back_from_the_copy_while_the_others_keep_all()
    {
        using (var store = new Store(_folder))
        {
            long other = store.FindOrCreate([2], 0).Id;
            // This text has no quotes and so is no valid JSON, yet it must come back as it is,
            // because it was saved through the store and not altered afterwards.
            store.Save(other, store.Open(other, []), [new("Letters", "newer than the copy")]);
            // Under the running program, which is not to copy it at its end.
            Execute(Database, "UPDATE parts SET json = 'moths of play' WHERE player = 100001");
        }

        using var next = new Store(_folder);
        Assert.True(next.Repair is { SetAside: not null, CopyTime: not null, Damage: StoreDamage.Players });
        // The first player comes from the copy and the second from the database; putting back the
        // whole copy would lose the second value.
        Assert.Equal([Months, "newer than the copy"], [LettersOf(next), LettersOf(next, token: 2)]);
    }

    [Fact]
    public void What_an_earlier_version_stored_is_taken_as_it_is_unless_nobody_could_read_it()
    {
        // Without the column both files look like those of the earlier version. The start must
        // accept them and add the column again, or the UPDATE below would fail on its name.
        foreach (string file in new[] { Database, Database + ".copy" }) Execute(file, "ALTER TABLE parts DROP COLUMN checksum");
        using (var store = new Store(_folder)) Assert.Equal((null, Months), (store.Repair, LettersOf(store)));

        // With no checksum to compare, only the text can show the damage: the JSON string breaks
        // off before its closing quote.
        Execute(Database, "UPDATE parts SET checksum = NULL, json = '\"months of pl'");
        using (var store = new Store(_folder)) Assert.Equal((StoreDamage.Players, Months), (store.Repair?.Damage, LettersOf(store)));
    }

    [Fact]
    public void Without_a_sound_copy_a_damaged_player_goes_on_with_what_is_left()
    {
        // Both files get the same damage, so the copy has nothing better to offer.
        foreach (string file in new[] { Database, Database + ".copy" })
        {
            Execute(file, "UPDATE parts SET json = '\"moths of play\"'");
            // A wrong letter in a name costs what it names, and not all the rest.
            Execute(file, """
                INSERT INTO parts VALUES (100001, 'Ruins', '{"mo', 7), (100001, 'Bag', '{"Items":3}', 7), (100001, 'Profile', '{"Lavel":3}', 7)
                """);
        }
        using (var store = new Store(_folder))
        {
            Assert.True(store.Repair is { CopyTime: null, Damage: StoreDamage.Players });
            // Ruins breaks off inside a string and Bag has 3 as its Items, so both are dropped.
            // Letters is still valid JSON, and Profile stays in spite of its misspelt name.
            Assert.Equal(["Letters", "Profile"], Parts(store).Keys.Order());
        }
        using (var store = new Store(_folder)) Assert.Null(store.Repair);
    }

    /// <summary>
    /// Goes around Store, so checksums are not brought up to date with the changed text.
    /// </summary>
    private static void Execute(string file, string sql)
    {
        using var database = StoreFile.Connect(file);
        database.Open();
        using var command = database.CreateCommand();
        command.CommandText = sql;
        command.ExecuteNonQuery();
    }

    private static string? LettersOf(Store store, byte token = 1) => Parts(store, token).GetValueOrDefault("Letters");

    /// <summary>
    /// FindOrCreate makes a player for an unknown token instead of failing, so a lost player shows
    /// as missing parts and not as an exception.
    /// </summary>
    private static Dictionary<string, string> Parts(Store store, byte token = 1)
    {
        Dictionary<string, string> parts = [];
        store.Open(store.FindOrCreate([token], 0).Id, parts);
        return parts;
    }
}
