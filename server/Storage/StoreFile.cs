using Kestrune.Data;
using Microsoft.Data.Sqlite;

namespace Kestrune.Server;

/// <summary>The database of a folder, and beside it one copy of its last sound state.</summary>
/// <param name="setUp">Opens a database and makes what it lacks.</param>
/// <param name="patience">How long a start waits for a disk that fails: a drive may be waking up, or a share on the network be away.</param>
internal sealed class StoreFile(string folder, Action<SqliteConnection> setUp, TimeSpan patience)
{
    /// <summary>The database's result codes for a full disk and for a file that it can't write.</summary>
    public const int Full = 13, ReadOnly = 8;

    /// <summary>Between two tries.</summary>
    public static readonly TimeSpan Pause = TimeSpan.FromMilliseconds(20);

    /// <summary>The database settles a journal of 4 MB by itself, but leaves it where a later start could take it for a newer one.</summary>
    private const int LongJournal = 3_000_000;

    private const int TurnTries = 500;

    /// <summary>The file goes first: without its journal it would pass for an older state, while a journal alone is nothing.</summary>
    private static readonly string[] Endings = ["", "-wal", "-shm", "-journal"];

    public string Path { get; } = System.IO.Path.Combine(folder, "players.db");

    public AnsweredSaves AnsweredSaves { get; } = new(System.IO.Path.Combine(folder, "players.db.saves"));

    public bool HasLongJournal => new FileInfo(Path + "-wal") is { Exists: true, Length: > LongJournal };

    public TimeSpan Patience => patience;

    private string CopyPath => Path + ".copy";

    public static SqliteConnection Connect(string source, SqliteOpenMode mode = SqliteOpenMode.ReadWriteCreate)
    {
        var form = new SqliteConnectionStringBuilder
        {
            DataSource = source,
            Mode = mode,
            Pooling = false,
            DefaultTimeout = 5,
            ForeignKeys = false,  // nobody is ever deleted, and a damaged name there would refuse every save
        };
        var database = new SqliteConnection(form.ToString());
        DamagedParts.Teach(database);
        return database;
    }

    /// <summary>Unlike that of the system it does not say no when it can't know.</summary>
    public static bool Exists(string path)
    {
        try
        {
            File.GetAttributes(path);
            return true;
        }
        catch (Exception e) when (e is FileNotFoundException or DirectoryNotFoundException)
        {
            return false;
        }
    }

    /// <summary>Its journal goes with it.</summary>
    public static void Delete(string path) => Array.ForEach(Endings, ending => File.Delete(path + ending));

    /// <summary>Two programs on one folder check, make and copy its files one after the other. A killed one's turn ends with it.</summary>
    public IDisposable TakeTurn()
    {
        string path = Path + ".lock";
        for (int tries = 1; ; tries++)
        {
            try
            {
                Directory.CreateDirectory(folder);
                return new FileStream(path, FileMode.OpenOrCreate, FileAccess.Read, FileShare.None);
            }
            // Either somebody has it, or the disk can't be read. Where it still is missing, it can't be made.
            catch (IOException) when (tries < TurnTries && MayExist(path))
            {
                Thread.Sleep(Pause);
            }
        }
    }

    /// <summary>The file gets its name only when it is whole: half made, the next start would take it for a damaged one.</summary>
    public void CreateIfMissing()
    {
        if (Exists(Path)) return;
        string fresh = FreeName(".new");
        using (var database = Connect(fresh)) setUp(database);
        SetAside(Path);
        File.Move(fresh, Path);
    }

    /// <summary>Puts the copy in the place of a file that is damaged, gone or unreadable. None when all is well.</summary>
    /// <param name="isFirst">Then it is enough that the file passes. Later the database has failed with one that may have passed.</param>
    /// <exception cref="TimeoutException">Nothing is left but what can't be read now and may be sound: it stays for another start.</exception>
    public StoreRepair? Repair(bool isFirst)
    {
        // Before it is opened: its journal would be made read-only as well, and stay so when the file no longer is.
        if (Endings.Any(ending => new FileInfo(Path + ending) is { Exists: true, IsReadOnly: true }))
            throw new UnauthorizedAccessException("it is read-only");

        if (isFirst)
        {
            StoreCheck.ClearLeftovers(Path);
            if (StoreCheck.Passes(Path)) return null;
        }
        using var check = new StoreCheck(Path, setUp, patience);
        // The copy first: if the drive wakes up in between, nothing older takes the file's place.
        FileState copy = check.StateOf(CopyPath);
        bool isInUse = check.IsInUse();
        FileState file = check.StateOf(Path);
        if (file == FileState.Sound || (file, copy) == (FileState.Missing, FileState.Missing)) return null;
        // That program would go on saving into it under its new name.
        if (isInUse) throw new IOException("another program has it open, and it can't be read whole");
        bool isJournalAtFault = copy != FileState.Sound && file == FileState.SoundWithoutJournal, isSound = copy == FileState.Sound || isJournalAtFault;
        if (!isSound && (file == FileState.Unreadable || copy == FileState.Unreadable)) throw new TimeoutException("it can't be read now");

        // On a full disk this fails before anything is changed.
        string fresh = FreeName(".new");
        if (isSound) File.Copy(check.PlaceOf(isJournalAtFault ? Path : CopyPath), fresh);
        string? aside = SetAside(Path);
        if (isSound) File.Move(fresh, Path);
        else SetAside(CopyPath);
        return Told(new StoreRepair(aside, copy == FileState.Sound ? File.GetLastWriteTime(CopyPath) : null,
            isJournalAtFault ? StoreDamage.Journal : StoreDamage.File));
    }

    /// <summary>In a file that is sound as such, only the players with damaged parts come back from the copy.</summary>
    /// <param name="earlier">If the copy itself has just taken the file's place, nothing better is left for them.</param>
    public StoreRepair? RepairPlayers(SqliteConnection database, StoreRepair? earlier)
    {
        if (!DamagedParts.Exist(database)) return earlier;
        using var check = new StoreCheck(Path, setUp, patience);
        string damaged = NameAside(Path), fresh = FreeName(".new");
        if (earlier == null)
        {
            if (check.StateOf(CopyPath) == FileState.Unreadable) throw new TimeoutException("its copy can't be read now");
            CopyInto(fresh, database);
        }
        string spare = check.PlaceOf(CopyPath);
        using (var copy = Connect(spare)) setUp(copy);
        bool haveAllComeBack = DamagedParts.Replace(database, spare);
        if (earlier == null) File.Move(fresh, damaged);
        return Told(earlier != null ? earlier with { Damage = StoreDamage.FileAndCopy }
            : new StoreRepair(damaged, haveAllComeBack ? File.GetLastWriteTime(CopyPath) : null, StoreDamage.Players));
    }

    /// <summary>Tells whether answered saves are missing from the database.</summary>
    /// <param name="countSaves">Asked last, since another program may be saving.</param>
    public StoreRepair? FindLoss(Func<long> countSaves) =>
        AnsweredSaves.Read() is var answered && answered > countSaves() ? Told(new StoreRepair(null, null, StoreDamage.Journal)) : null;

    /// <summary>Renews the copy. The old one stays until the new one is whole, and when the database is no longer sound.</summary>
    public void KeepCopy(SqliteConnection database)
    {
        try
        {
            using IDisposable turn = TakeTurn();
            if (!StoreCheck.IsSound(database) || DamagedParts.Exist(database)) return;
            string fresh = FreeName(".copy.new");
            CopyInto(fresh, database);
            // With a damaged journal the file falls back to what it holds itself, which must not be older than the copy. What is settled
            // may not stay in the journal: half of it, played into the file again, would mix old parts with new ones.
            using (var settle = new SqliteCommand("PRAGMA wal_checkpoint(TRUNCATE)", database)) settle.ExecuteNonQuery();
            File.Move(fresh, CopyPath, overwrite: true);
        }
        catch (Exception e) when (e is SqliteException or IOException or UnauthorizedAccessException)
        {
            LogUtil.Warn($"{CopyPath} was not renewed: {e.Message}");
        }
    }

    private StoreRepair Told(StoreRepair repair)
    {
        LogUtil.Warn($"{Path} {repair}");
        return repair;
    }

    private static void CopyInto(string path, SqliteConnection database)
    {
        using var command = new SqliteCommand("VACUUM INTO $path", database);
        command.Parameters.AddWithValue("$path", path);
        command.ExecuteNonQuery();
    }

    /// <summary>Deletes what a killed program may have left under this name.</summary>
    private string FreeName(string ending)
    {
        Delete(Path + ending);
        return Path + ending;
    }

    private static bool MayExist(string path)
    {
        try
        {
            return Exists(path);
        }
        catch (IOException)
        {
            return true;
        }
    }

    /// <summary>Its journal goes with it: played into the copy, it would damage that, too.</summary>
    private static string? SetAside(string path)
    {
        string aside = NameAside(path);
        foreach (string ending in Endings)
            if (Exists(path + ending))
                File.Move(path + ending, aside + ending);
        return Exists(aside) ? aside : null;
    }

    private static string NameAside(string path) => $"{path}.damaged-{DateTime.Now:yyyyMMdd-HHmmss-fff}";
}
