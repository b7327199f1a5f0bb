namespace Kestrune.Tests.Server;

public sealed class StoreRepairTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("kestrune").FullName;

    public StoreRepairTests()
    {
        using var store = new Store(_folder);
        Assert.Null(store.Repair);
        long player = store.FindOrCreate([1], 0).Id;
        store.Save(player, store.Open(player, []), [new("Bag", "months of play")]);
    }

    private string Database => Path.Combine(_folder, "players.db");

    public void Dispose() => Directory.Delete(_folder, true);

    [Theory]
    [InlineData("emptied")]
    [InlineData("overwritten")]
    [InlineData("cut short")]
    [InlineData("a page wiped")]
    public void A_damaged_file_is_set_aside_and_play_goes_on_from_the_copy(string damage)
    {
        byte[] sound = File.ReadAllBytes(Database);
        byte[] damaged = damage switch
        {
            "emptied" => [],
            "overwritten" => [.. sound.Reverse()],
            "cut short" => sound[..5000],
            _ => [.. sound[..^4096], .. new byte[4096]],
        };
        File.WriteAllBytes(Database, damaged);

        using (var store = new Store(_folder))
        {
            Assert.Equal(damaged, File.ReadAllBytes(store.Repair!.SetAside!));
            Assert.Equal("months of play", Bag(store));
        }
        using var next = new Store(_folder);
        Assert.Null(next.Repair);
    }

    [Fact]
    public void A_vanished_file_comes_back()
    {
        File.Delete(Database);
        using var store = new Store(_folder);
        Assert.NotNull(store.Repair?.CopyTime);
        Assert.Equal("months of play", Bag(store));
    }

    [Fact]
    public void Without_a_sound_copy_the_game_begins_anew_and_says_so()
    {
        File.WriteAllText(Database, "no database");
        File.WriteAllText(Database + ".copy", "nor this");
        using var store = new Store(_folder);
        Assert.True(store.Repair is { SetAside: not null, CopyTime: null });
        Assert.Equal(2, Directory.GetFiles(_folder, "*damaged*").Count(file => !file.EndsWith("-wal") && !file.EndsWith("-shm")));
    }

    [Fact]
    public void A_file_that_can_only_be_read_stays_and_is_named()
    {
        // The header's "write version": file permissions would not stop an administrator who runs the tests.
        byte[] bytes = File.ReadAllBytes(Database);
        bytes[18] = 3;
        File.WriteAllBytes(Database, bytes);

        Assert.Contains(Database, Assert.Throws<IOException>(() => new Store(_folder)).Message);
        Assert.Equal(bytes, File.ReadAllBytes(Database));
    }

    private static string? Bag(Store store)
    {
        Dictionary<string, string> parts = [];
        store.Open(store.FindOrCreate([1], 0).Id, parts);
        return parts.GetValueOrDefault("Bag");
    }
}
