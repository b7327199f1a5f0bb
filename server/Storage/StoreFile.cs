using System.Diagnostics;
using Kestrune.Data;
using Microsoft.Data.Sqlite;

namespace Kestrune.Server;

/// <summary>The database of a folder, and beside it one copy of its last sound state.</summary>
/// <param name="patience">How long a start waits for a disk that can't be read: a drive may be waking up, or a share on the network be away.</param>
internal sealed class StoreFile(string folder, TimeSpan? patience = null)
{
    /// <summary>The database's result code for a full disk.</summary>
    public const int Full = 13;

    // More result codes. Statements of ours are wrong only where a table's own description is damaged.
    private const int WrongStatement = 1, ReadOnly = 8, Corrupt = 11, NoDatabase = 26;
    private const int ReadFailed = 266, ReadCutShort = 522, DamagedFileSystem = 8458;

    /// <summary>The database settles a journal of 4 MB by itself, but leaves it where a later start could take it for a newer one.</summary>
    private const int LongJournal = 3_000_000;

    // The columns that we read. Earlier versions had fewer, later ones may have more.
    private const string Columns = "player INTEGER, name TEXT, json TEXT, checksum INTEGER, ";
    private const string PlayerColumns = "id INTEGER, token_hash BLOB, created INTEGER, login INTEGER, saves INTEGER, maker TEXT, ";

    private const int TurnTries = 500, TurnMilliseconds = 20;

    /// <summary>The file goes first: without its journal it would pass for an older state, while a journal alone is nothing.</summary>
    private static readonly string[] Endings = ["", "-wal", "-shm", "-journal"];

    private readonly TimeSpan _patience = patience ?? TimeSpan.FromSeconds(5);
    private readonly Stopwatch _waiting = new();

    private enum State { Sound, Damaged, Unreadable, Missing }

    public string Path { get; } = System.IO.Path.Combine(folder, "players.db");

    public AnsweredSaves AnsweredSaves { get; } = new(System.IO.Path.Combine(folder, "players.db.saves"));

    public bool HasLongJournal => new FileInfo(Path + "-wal") is { Exists: true, Length: > LongJournal };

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
                Thread.Sleep(TurnMilliseconds);
            }
        }
    }

    /// <summary>The file gets its name only when it is whole: half made, the next start would take it for a damaged one.</summary>
    public void CreateIfMissing(Action<SqliteConnection> setUp)
    {
        if (Exists(Path)) return;
        string fresh = FreeName(".new");
        using (var database = Connect(fresh)) setUp(database);
        SetAside(Path);
        File.Move(fresh, Path);
    }

    /// <summary>Puts the copy in the place of a file that is damaged, gone or unreadable. None when all is well.</summary>
    /// <param name="isUnusable">The file passes its check, and yet the database fails with it.</param>
    /// <exception cref="IOException">Nothing is left but what can't be read now and may be sound: it stays for another start.</exception>
    public StoreRepair? Repair(bool isUnusable)
    {
        // Before it is opened: its journal would be made read-only as well, and stay so when the file no longer is.
        if (Endings.Any(ending => new FileInfo(Path + ending) is { Exists: true, IsReadOnly: true }))
            throw new UnauthorizedAccessException("it is read-only");

        State file = StateOf(Path);
        if (file == State.Sound && !isUnusable) return null;
        State copy = StateOf(CopyPath);
        if ((file, copy) == (State.Missing, State.Missing)) return null;

        // On a full disk this fails before anything is changed.
        string fresh = FreeName(".new");
        bool isJournalAtFault = copy != State.Sound && file is State.Damaged or State.Unreadable && IsSoundAlone(fresh);
        if (copy == State.Sound) File.Copy(CopyPath, fresh);
        else if (!isJournalAtFault && (file == State.Unreadable || copy == State.Unreadable)) throw new IOException("it can't be read now");

        string? aside = SetAside(Path);
        if (copy == State.Sound || isJournalAtFault) File.Move(fresh, Path);
        else SetAside(CopyPath);
        FreeName(".new");
        return Told(new StoreRepair(aside, copy == State.Sound ? File.GetLastWriteTime(CopyPath) : null,
            isJournalAtFault ? StoreDamage.Journal : StoreDamage.File));
    }

    /// <summary>In a file that is sound as such, only the players with damaged parts come back from the copy.</summary>
    /// <param name="earlier">If the copy itself has just taken the file's place, nothing better is left for them.</param>
    public StoreRepair? RepairPlayers(SqliteConnection database, Action<SqliteConnection> setUp, StoreRepair? earlier)
    {
        if (!DamagedParts.Exist(database)) return earlier;
        // The copy may be an earlier version's, and is not to change.
        string spare = FreeName(".spare"), damaged = NameAside(Path);
        if (earlier == null)
        {
            State copy = StateOf(CopyPath);
            if (copy == State.Unreadable) throw new IOException("its copy can't be read now");
            if (copy == State.Sound) File.Copy(CopyPath, spare);
            CopyInto(damaged, database);
        }
        using (var copy = Connect(spare)) setUp(copy);
        bool haveAllComeBack = DamagedParts.Replace(database, spare);
        FreeName(".spare");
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
            if (!IsSound(database) || DamagedParts.Exist(database)) return;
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

    /// <summary>The file is at fault: not its rights, a full disk or another program.</summary>
    public bool IsDamage(SqliteException e) => e.SqliteErrorCode is WrongStatement or Corrupt or NoDatabase ||
        e.SqliteExtendedErrorCode is ReadFailed or ReadCutShort or DamagedFileSystem || e.SqliteExtendedErrorCode == ReadOnly && CanWrite;

    /// <summary>Then only a damaged header can have called the file read-only.</summary>
    private bool CanWrite
    {
        get
        {
            try
            {
                foreach (string file in Endings.Select(ending => Path + ending).Where(Exists))
                    File.OpenHandle(file, FileMode.Open, FileAccess.Write, FileShare.ReadWrite).Dispose();
                return true;
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                return false;
            }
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
        foreach (string journal in Endings) File.Delete(Path + ending + journal);
        return Path + ending;
    }

    private State StateOf(string path)
    {
        if (Passes(path, isFirst: true)) return State.Sound;
        // The database calls damaged, and the system missing, what can't be read for a moment.
        if (!Endings.All(ending => CanRead(path + ending))) return State.Unreadable;
        return !Exists(path) ? State.Missing : Passes(path, isFirst: false) ? State.Sound : State.Damaged;
    }

    /// <summary>Waits for the disk, but not for ever.</summary>
    private bool CanRead(string path)
    {
        while (true)
        {
            try
            {
                if (!Exists(path)) return true;
                using var file = new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete);
                file.CopyTo(Stream.Null);
                return true;
            }
            catch (IOException)
            {
                _waiting.Start();
                if (_waiting.Elapsed > _patience) return false;
                Thread.Sleep(TurnMilliseconds);
            }
        }
    }

    /// <summary>Unlike that of the system it does not say no when it can't know.</summary>
    private static bool Exists(string path)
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

    /// <param name="isFirst">Then no failure counts yet.</param>
    private bool Passes(string path, bool isFirst)
    {
        // Opening an empty file would throw away its journal, which may be all that is left.
        if (new FileInfo(path) is not { Exists: true, Length: > 0 }) return false;
        try
        {
            // A restored copy has such a journal for a moment, and who only reads cannot take it back.
            using var database = Connect(path, File.Exists(path + "-journal") ? SqliteOpenMode.ReadWrite : SqliteOpenMode.ReadOnly);
            database.Open();
            return IsSound(database);
        }
        catch (SqliteException e) when (isFirst || IsDamage(e))
        {
            return false;
        }
    }

    /// <summary>Copies the file without its journal, which may be all that is at fault.</summary>
    private bool IsSoundAlone(string fresh)
    {
        if (!Exists(Path + "-wal") || !CanRead(Path)) return false;
        File.Copy(Path, fresh);
        if (Passes(fresh, isFirst: false)) return true;
        FreeName(".new");
        return false;
    }

    private static bool IsSound(SqliteConnection database)
    {
        using var check = new SqliteCommand("PRAGMA integrity_check", database);
        return check.ExecuteScalar() is "ok" && Has("parts", Columns) && Has("players", PlayerColumns);

        bool Has(string table, string columns)
        {
            string list = $"SELECT group_concat(name || ' ' || type || ', ', '') FROM pragma_table_info('{table}')";
            using var search = new SqliteCommand(list, database);
            return search.ExecuteScalar() is string found && (columns.StartsWith(found) || found.StartsWith(columns));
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
