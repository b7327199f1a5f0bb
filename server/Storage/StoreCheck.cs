using System.Diagnostics;
using Kestrune.Data;
using Microsoft.Data.Sqlite;

namespace Kestrune.Server;

internal enum FileState { Sound, SoundWithoutJournal, Damaged, Unreadable, Missing }

/// <summary>
/// Judges a database by a copy in memory, where neither its disk nor another program disturbs. Only what was read whole and is wrong
/// there is damaged: where reads fail, the database calls a sound file damaged, too.
/// </summary>
/// <param name="file">Beside it lies what is judged. Whoever judges has its turn, so what is left of another judgement is a killed program's.</param>
/// <param name="setUp">What a start does next with a database, which writes.</param>
/// <param name="patience">With a disk that gives nothing back.</param>
internal sealed class StoreCheck(string file, Action<SqliteConnection> setUp, TimeSpan patience) : IDisposable
{
    // More result codes. Statements of ours are wrong only where a table's own description is damaged.
    private const int WrongStatement = 1, Corrupt = 11, NoDatabase = 26, ReadCutShort = 522;

    /// <summary>Every program that has a database open holds a lock on some of these bytes, which lie beyond its end.</summary>
    private const int FirstLock = 0x40000002, Locks = 510;

    /// <summary>Files in it lie in memory. Other systems have none, and their temporary files do.</summary>
    private const string MemoryFolder = "/dev/shm";

    /// <summary>The copies, their journals and what the database needs beside them.</summary>
    private const int RoomPerByte = 4;

    // The columns that we read. Earlier versions had fewer, later ones may have more.
    private const string Columns = "player INTEGER, name TEXT, json TEXT, checksum INTEGER, ";
    private const string PlayerColumns = "id INTEGER, token_hash BLOB, created INTEGER, login INTEGER, saves INTEGER, maker TEXT, ";

    private readonly Stopwatch _failing = new();
    private string? _place;

    /// <param name="setUp">None where nothing may change.</param>
    public static bool Passes(string path, Action<SqliteConnection>? setUp = null)
    {
        // The database would take an empty file for a new one, and throw away its journal, which may be all that is left.
        if (new FileInfo(path) is not { Exists: true, Length: > 0 }) return false;
        // A restored copy has a journal of the old kind for a moment, and who only reads cannot take it back.
        bool mayWrite = setUp != null || File.Exists(path + "-journal");
        try
        {
            using var database = StoreFile.Connect(path, mayWrite ? SqliteOpenMode.ReadWrite : SqliteOpenMode.ReadOnly);
            database.Open();
            if (!IsSound(database)) return false;
            setUp?.Invoke(database);
            return true;
        }
        catch (SqliteException e) when (e.SqliteErrorCode is WrongStatement or StoreFile.ReadOnly or Corrupt or NoDatabase ||
            e.SqliteExtendedErrorCode == ReadCutShort)
        {
            return false;
        }
    }

    public static bool IsSound(SqliteConnection database)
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

    /// <summary>A killed program's copies hold all that its players have.</summary>
    public static void ClearLeftovers(string file)
    {
        try
        {
            if (Directory.Exists(PlaceBeside(file))) Directory.Delete(PlaceBeside(file), recursive: true);
            foreach (string spare in new[] { MemoryFolder, Path.GetTempPath() }.Where(Directory.Exists))
                foreach (string left in Directory.GetDirectories(spare, TemporaryName(file) + "*")) Directory.Delete(left, recursive: true);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // A virus scanner may hold one, and the next start tries again.
        }
    }

    /// <summary>Where the copy of a judged database lies, set up. Nothing is there unless it is sound.</summary>
    public string PlaceOf(string path) => Path.Combine(_place ??= MakePlace(), Path.GetFileName(path));

    /// <exception cref="IOException">It links to what is away.</exception>
    public FileState StateOf(string path)
    {
        if (!StoreFile.Exists(path)) return FileState.Missing;
        string place = PlaceOf(path);
        StoreFile.Delete(place);
        // A link's journal lies beside the real file.
        path = File.ResolveLinkTarget(path, returnFinalTarget: true)?.FullName ?? path;
        if (!TryCopy(path, place)) return FileState.Unreadable;
        string[] journals = [.. new[] { "-wal", "-journal" }.Where(ending => StoreFile.Exists(path + ending))];
        bool isWhole = journals.All(ending => TryCopy(path + ending, place + ending));
        if (isWhole && Passes(place, setUp)) return FileState.Sound;

        StoreFile.Delete(place);
        if (journals is ["-wal"])
        {
            if (!TryCopy(path, place)) return FileState.Unreadable;
            if (Passes(place, setUp)) return FileState.SoundWithoutJournal;
            StoreFile.Delete(place);
        }
        return isWhole ? FileState.Damaged : FileState.Unreadable;
    }

    /// <summary>Whether another program has the database open. It may be writing while we read.</summary>
    public bool IsInUse()
    {
        bool isLocked = false;
        if (StoreFile.Exists(file)) Try(() =>
        {
            using var stream = new FileStream(file, FileMode.Open, FileAccess.ReadWrite, FileShare.ReadWrite | FileShare.Delete);
            try
            {
                if (!OperatingSystem.IsMacOS()) stream.Lock(FirstLock, Locks);  // there nobody can ask
            }
            catch (IOException)
            {
                isLocked = true;
            }
        });
        return isLocked;
    }

    public void Dispose()
    {
        if (_place != null) ClearLeftovers(file);
    }

    private static string PlaceBeside(string file) => file + ".check";

    private static string TemporaryName(string file) => $"kestrune-{Checksum.Of(Path.GetFullPath(file)):X16}-";

    /// <summary>Only this user can read there. Without room in memory and among the temporary files it is beside the database.</summary>
    /// <exception cref="IOException">Nobody can tell now how much room it takes.</exception>
    private string MakePlace()
    {
        long size = new DirectoryInfo(Path.GetDirectoryName(file)!).EnumerateFiles(Path.GetFileName(file) + "*").Sum(other => other.Length);
        try
        {
            if (OperatingSystem.IsLinux() && HasRoom(MemoryFolder, size))
            {
                string place = Path.Combine(MemoryFolder, TemporaryName(file) + Guid.NewGuid());
                return Directory.CreateDirectory(place, UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute).FullName;
            }
            if (HasRoom(Path.GetTempPath(), size)) return Directory.CreateTempSubdirectory(TemporaryName(file)).FullName;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
        }
        return Directory.CreateDirectory(PlaceBeside(file)).FullName;

        static bool HasRoom(string folder, long size) => Directory.Exists(folder) && new DriveInfo(folder).AvailableFreeSpace > RoomPerByte * size;
    }

    private bool TryCopy(string path, string target)
    {
        using var copy = File.Create(target);
        byte[] buffer = new byte[1 << 16];
        return Try(() =>
        {
            using var stream = new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete, bufferSize: 0);
            stream.Position = copy.Position;
            for (int count; (count = stream.Read(buffer)) > 0; _failing.Reset()) copy.Write(buffer, 0, count);
        });
    }

    /// <summary>Tries again while the disk fails, but not for ever.</summary>
    private bool Try(Action read)
    {
        while (true)
        {
            try
            {
                read();
                _failing.Reset();
                return true;
            }
            catch (IOException e) when (e is not (FileNotFoundException or DirectoryNotFoundException) && !DiskFullException.Explains(e))
            {
                _failing.Start();
                if (_failing.Elapsed > patience) return false;
                Thread.Sleep(StoreFile.Pause);
            }
        }
    }
}
