/*
 * Makes the store's files unreadable, locked, missing or damaged and checks which saved value the
 * next start finds and whether it reports a loss. The constructor builds the state of a killed
 * program: Older lies in the database and its copy, Newest only in the journal. So the value that
 * Load returns shows which files were used. Fail adds read failures, Heal ends them, and they must
 * be healed before a test reads the files itself. Stores get ShortPatience where the obstacle will
 * not pass by itself, and the usual patience where it will.
 */
namespace Kestrune.Tests.Server;

/// <summary>A disk that can't be read for a while costs nobody anything; one that never can be again, only what lay there.</summary>
public sealed class UnreadableSaveTests : IDisposable
{
    private const string File_ = "players.db", Journal = "players.db-wal", Index = "players.db-shm", Copy = "players.db.copy", Saves = "players.db.saves";

    /// <summary>What is in the copy and in the file alone, and what its journal adds.</summary>
    private const string Older = "\"older\"", Newest = "\"newest\"";

    /// <summary>
    /// How long a store keeps trying before it gives up, short so that tests with lasting failures
    /// don't wait for the usual time.
    /// </summary>
    private static readonly TimeSpan ShortPatience = TimeSpan.FromMilliseconds(50);

    private readonly string _folder = Directory.CreateTempSubdirectory("kestrune").FullName;
    private readonly List<BadSector> _failures = [];

    /// <summary>As a killed program leaves it.</summary>
    public UnreadableSaveTests()
    {
        string played = Path.Combine(_folder, "played");
        // Closing this store brings Older into the database and the copy.
        using (var store = new Store(played)) Save(store, Older);
        using (var store = new Store(played))
        {
            Save(store, Newest);
            // Must happen while the store is open: closing it would move Newest out of the journal
            // and into the other files.
            CopyAsKilled(played, _folder);
        }
        Directory.Delete(played, true);
    }

    public void Dispose()
    {
        Heal();
        Directory.Delete(_folder, true);
    }

    [Theory]
    [InlineData(20, File_)]
    [InlineData(20, Journal)]
    [InlineData(20, Index)]
    [InlineData(20, Copy)]
    [InlineData(20, Saves)]
    [InlineData(20, File_, Journal, Copy, Saves)]
    [InlineData(1000, File_, Journal, Copy, Saves)]
    public void What_passes_at_the_start_costs_nothing_and_is_not_told(int milliseconds, params string[] unreadable)
    {
        // The failures end by themselves, the longest after a second, so a start with the usual
        // patience must wait for them and not fall back to the copy.
        Fail(TimeSpan.FromMilliseconds(milliseconds), unreadable);
        using var store = new Store(_folder);
        Assert.Equal((Newest, null), (Load(store), store.Repair));
    }

    /// <summary>The database gets hardly once through what it reads.</summary>
    [Theory]
    [InlineData(2)]
    [InlineData(5)]
    public void What_fails_now_and_then_costs_nothing(int every)
    {
        foreach (string file in new[] { File_, Journal, Copy })
            _failures.Add(new BadSector(Path.Combine(_folder, file), 0, long.MaxValue, TimeSpan.FromMilliseconds(500), every));
        using var store = new Store(_folder);
        Assert.Equal((Newest, null), (Load(store), store.Repair));
    }

    [Fact]
    public void A_link_to_a_drive_that_is_away_stays()
    {
        string drive = Path.Combine(_folder, "drive"), away = Path.Combine(_folder, "away");
        Directory.CreateDirectory(away);
        // The journal moves along because it belongs beside the real file and not beside the link.
        foreach (string file in new[] { File_, Journal }) File.Move(Path.Combine(_folder, file), Path.Combine(away, file));
        File.CreateSymbolicLink(Path.Combine(_folder, File_), Path.Combine(drive, File_));
        // The folder "drive" does not exist yet, so the link leads nowhere. The copy in the folder
        // is sound, but taking it would lose Newest, so the start must fail and leave the link in
        // place.
        Assert.Throws<IOException>(() => new Store(_folder, ShortPatience));

        Directory.Move(away, drive);
        using var store = new Store(_folder);
        Assert.Equal((Newest, null), (Load(store), store.Repair));
    }

    [Fact]
    public void What_another_program_has_open_stays_whatever_is_wrong_with_it()
    {
        string file = Path.Combine(_folder, File_);
        File.WriteAllText(file, "half written");
        var before = Content();
        // The file is plainly damaged and the copy is sound, yet nothing may be repaired while
        // another program holds the file. Once the lock is gone, the same start repairs it from
        // the copy.
        using (new ForeignLock(file)) Assert.Throws<IOException>(() => new Store(_folder, ShortPatience));
        Assert.Equal(before, Content());

        using var store = new Store(_folder);
        Assert.Equal((Older, StoreDamage.File), (Load(store), store.Repair?.Damage));
    }

    [Fact]
    public void Who_was_not_told_of_a_loss_since_the_program_was_killed_hears_of_it_at_the_next_start()
    {
        File.WriteAllText(Path.Combine(_folder, File_), "no database");
        string killed = Directory.CreateDirectory(Path.Combine(_folder, "killed")).FullName;
        using (var store = new Store(_folder))
        {
            Assert.Equal(StoreDamage.File, store.Repair?.Damage);
            // Taken before the store closes, so this folder looks as if the program had died right
            // after the repair.
            CopyAsKilled(_folder, killed);
        }

        // The damaged file is already replaced here, so the loss is now told as one of the
        // journal. The start after this one must be silent.
        using (var next = new Store(killed)) Assert.Equal((Older, StoreDamage.Journal), (Load(next), next.Repair?.Damage));
        using var last = new Store(killed);
        Assert.Equal((Older, null), (Load(last), last.Repair));
    }

    [Fact]
    public void A_program_that_was_killed_while_it_judged_leaves_no_copy_for_long()
    {
        // Writing to this place works only if its folder exists by now; a single start and close
        // of the store must remove that folder.
        string left = new StoreCheck(Path.Combine(_folder, File_), _ => { }, ShortPatience).PlaceOf(File_);
        File.WriteAllText(left, Newest);
        new Store(_folder).Dispose();
        Assert.False(Directory.Exists(Path.GetDirectoryName(left)));
    }

    /// <summary>
    /// Newest needs both the database and the journal, so losing either one leads back to Older
    /// from the copy. With the journal and the copy both unreadable, Older comes from the database
    /// alone, and the damage is called Journal. The index, the copy and the saves cost nothing
    /// while the other two can be read.
    /// </summary>
    [Theory]
    [InlineData(Older, StoreDamage.File, File_)]
    [InlineData(Older, StoreDamage.File, Journal)]
    [InlineData(Newest, null, Index)]
    [InlineData(Newest, null, Copy)]
    [InlineData(Newest, null, Saves)]
    [InlineData(Older, StoreDamage.Journal, Journal, Copy)]
    public void What_lasts_gives_way_to_the_best_that_can_be_read(string expected, StoreDamage? told, params string[] unreadable)
    {
        Fail(null, unreadable);
        using (var store = new Store(_folder, ShortPatience))
            Assert.Equal((expected, told, told != null), (Load(store), store.Repair?.Damage, store.Repair?.SetAside != null));
        // Now the files that failed could be read again, but the choice made at the first start
        // must hold: the value stays the same and no loss is told a second time.
        Heal();
        using var next = new Store(_folder);
        Assert.Equal((expected, null), (Load(next), next.Repair));
    }

    /// <summary>
    /// In each case the database and the copy are both out of reach: one can't be read, and the
    /// other is unreadable too, damaged or gone. As the unreadable one may be sound, the start must
    /// wait for it and not begin anew.
    /// </summary>
    [Theory]
    [InlineData("", "", File_, Copy)]
    [InlineData("", Copy, File_)]
    [InlineData(Copy, "", File_)]
    [InlineData(File_, "", Copy)]
    [InlineData("", File_, Copy)]
    public void Without_anything_sound_that_can_be_read_the_start_is_refused_and_changes_nothing(
        string damaged, string gone, params string[] unreadable)
    {
        if (damaged != "") File.WriteAllText(Path.Combine(_folder, damaged), "no database");
        if (gone != "") File.Delete(Path.Combine(_folder, gone));
        // Read before the failures begin and compared after they end, since Content has to read
        // the files itself.
        var before = Content();
        Fail(null, unreadable);
        Assert.Contains(_folder, Assert.Throws<IOException>(() => new Store(_folder, ShortPatience)).Message);
        Heal();
        Assert.Equal(before, Content());

        using var store = new Store(_folder);
        // An unreadable database was sound all along and still has its journal, so Newest returns.
        // Otherwise the database was damaged or gone, and the copy gives Older.
        Assert.Equal(unreadable.Contains(File_) ? Newest : Older, Load(store));
    }

    [Theory]
    [InlineData(File_)]
    [InlineData(Journal)]
    [InlineData(Index)]
    [InlineData(Copy)]
    [InlineData(File_, Journal, Copy, Saves)]
    public void What_fails_in_play_costs_nothing_that_was_answered(params string[] unreadable)
    {
        using (var store = new Store(_folder))
        {
            Save(store, Older);
            // The next save may succeed, throw or be refused; Record.Exception swallows even the
            // failed assertion in Save. What counts is that the save after healing succeeds and
            // lasts.
            Fail(null, unreadable);
            // Each login reads the player anew.
            Record.Exception(() => Save(store, Newest));
            Heal();
            Save(store, "\"after it\"");
            // Lasts beyond the end of the block, so the store also has to close while its files
            // can't be read.
            Fail(null, unreadable);
        }
        Heal();
        using var next = new Store(_folder);
        Assert.Equal(("\"after it\"", null), (Load(next), next.Repair));
    }

    [Fact]
    public void A_journal_that_can_only_be_read_is_not_damaged()
    {
        string journal = Path.Combine(_folder, Journal);
        File.SetAttributes(journal, FileAttributes.ReadOnly);
        // The database and the copy can be used, but going on without the journal would lose
        // Newest, so the start must refuse.
        Assert.Throws<IOException>(() => new Store(_folder));
        File.SetAttributes(journal, FileAttributes.Normal);
        using var store = new Store(_folder);
        Assert.Equal((Newest, null), (Load(store), store.Repair));
    }

    /// <summary>
    /// Copies the files of a store that is still open, which is why it shares them for writing. All
    /// five must exist, or opening the source throws.
    /// </summary>
    private static void CopyAsKilled(string played, string folder)
    {
        foreach (string name in new[] { File_, Journal, Index, Copy, Saves })
        {
            using var source = new FileStream(Path.Combine(played, name), FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
            using var target = File.Create(Path.Combine(folder, name));
            source.CopyTo(target);
        }
    }

    /// <summary>
    /// The range covers the whole file, and a null duration lasts until Heal.
    /// </summary>
    private void Fail(TimeSpan? duration, string[] files)
    {
        foreach (string file in files) _failures.Add(new BadSector(Path.Combine(_folder, file), 0, long.MaxValue, duration));
    }

    /// <summary>
    /// Empties the list as well, so that Dispose can call it again after a test has healed
    /// everything.
    /// </summary>
    private void Heal()
    {
        foreach (BadSector failure in _failures) failure.Dispose();
        _failures.Clear();
    }

    /// <summary>Without what the database makes anew each time.</summary>
    private List<(string Name, string Bytes)> Content() => [.. Directory.GetFiles(_folder).Where(file => !file.EndsWith(".lock") && !file.EndsWith("-shm")).Order()
        .Select(file => (Path.GetFileName(file), Convert.ToHexString(File.ReadAllBytes(file))))];

    /// <summary>
    /// Save needs what Open returns, so each call logs the player in anew. A save that the store
    /// refuses fails the test.
    /// </summary>
    private static void Save(Store store, string letters)
    {
        long player = store.FindOrCreate([1], 0).Id;
        Assert.True(store.Save(player, store.Open(player, []), [new("Letters", letters)]));
    }

    /// <summary>
    /// Gives null when the player has no such part, also when FindOrCreate had to make the player
    /// anew, so a total loss shows up in the comparison.
    /// </summary>
    private static string? Load(Store store)
    {
        Dictionary<string, string> parts = [];
        store.Open(store.FindOrCreate([1], 0).Id, parts);
        return parts.GetValueOrDefault("Letters");
    }
}
