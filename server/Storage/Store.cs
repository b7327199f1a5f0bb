using System.Diagnostics;
using System.Text.Json;
using Microsoft.Data.Sqlite;

namespace Kestrune.Server;

/// <summary>
/// Accounts and players on disk. A player is a set of named parts, one for each feature. What a call wrote is safe when it
/// returns, whatever then happens to the process or the machine.
/// </summary>
internal sealed class Store : IDisposable
{
    private const int FirstPlayerId = 100_001;

    // The last statement writes, so that a store that can only be read shows at the start. Each is run alone: in a batch, the
    // failure of one that follows an answer goes unnoticed.
    private const string SetUp = """
        PRAGMA journal_mode = WAL;
        PRAGMA synchronous = FULL;
        CREATE TABLE IF NOT EXISTS players (
            id INTEGER PRIMARY KEY,
            token_hash BLOB NOT NULL UNIQUE,
            created INTEGER NOT NULL,
            login INTEGER NOT NULL DEFAULT 0,
            saves INTEGER NOT NULL DEFAULT 0,
            maker TEXT);
        CREATE TABLE IF NOT EXISTS parts (
            player INTEGER NOT NULL REFERENCES players,
            name TEXT NOT NULL,
            json TEXT NOT NULL,
            checksum INTEGER,
            PRIMARY KEY (player, name)) WITHOUT ROWID;
        PRAGMA user_version = 1;
        """;

    /// <summary>
    /// What earlier versions did not store. A version that is gone back to fills every column of `parts`, so only `players` may ever
    /// get more.
    /// </summary>
    private static readonly (string Table, string Name, string Form)[] LaterColumns =
        [("parts", "checksum", "INTEGER"), ("players", "saves", "INTEGER NOT NULL DEFAULT 0"), ("players", "maker", "TEXT")];

    /// <summary>The maker of a player whose token another program keeps.</summary>
    private const string Elsewhere = "elsewhere";

    private static readonly TimeSpan CopyInterval = TimeSpan.FromMinutes(5), ShortCopyInterval = TimeSpan.FromSeconds(15);

    private readonly StoreFile? _file;
    private readonly SqliteConnection _database;
    private readonly Stopwatch _sinceCopy = new();
    private long _saves;

    /// <param name="folder">Without one nothing outlives the store.</param>
    /// <param name="patience">With a disk that can't be read.</param>
    /// <exception cref="IOException">The folder or its file cannot be read or written.</exception>
    public Store(string? folder, TimeSpan? patience = null)
    {
        _file = folder == null ? null : new StoreFile(folder, OpenAndSetUp, patience ?? TimeSpan.FromSeconds(5));
        _database = StoreFile.Connect(_file?.Path ?? ":memory:");
        try
        {
            using IDisposable? turn = _file?.TakeTurn();
            Open();
        }
        catch (Exception e) when (e is SqliteException or UnauthorizedAccessException or IOException or TimeoutException)
        {
            // The file may be sound and newer than the copy, so it stays where it is.
            _database.Dispose();
            throw DiskFullException.Explains(e) ? new DiskFullException(folder!, e)
                : new IOException($"{_file?.Path} cannot be opened for writing: {e.Message}", e);
        }
        KeepCopy();
    }

    /// <summary>None when the store was found sound.</summary>
    public StoreRepair? Repair { get; private set; }

    /// <summary>The player who owns the token; a token never seen before gets a new one.</summary>
    /// <param name="account">Whose token it is in the program beside which the players lie; none for one from elsewhere.</param>
    public (long Id, int Created, bool IsNew) FindOrCreate(byte[] tokenHash, int now, string? account = null)
    {
        string maker = account == null ? Elsewhere : MakerOf(account);
        int added = Execute($"""
            INSERT OR IGNORE INTO players (id, token_hash, created, maker)
            VALUES ((SELECT MAX(COALESCE(MAX(id), 0) + 1, {FirstPlayerId}) FROM players), $token, $now, $maker)
            """, ("$token", tokenHash), ("$now", now), ("$maker", maker));
        // Somebody else's token says nothing of a player whose account is known, but much of one whose account is not.
        if (added == 0)
            Execute($"UPDATE players SET maker = $maker WHERE token_hash = $token AND maker IS {(account == null ? "NULL" : "NOT $maker")}",
                ("$maker", maker), ("$token", tokenHash));

        using var command = Command("SELECT id, created FROM players WHERE token_hash = $token", ("$token", tokenHash));
        using var row = command.ExecuteReader();
        row.Read();
        return (row.GetInt64(0), row.GetInt32(1), added > 0);
    }

    public bool Knows(byte[] tokenHash)
    {
        using var command = Command("SELECT 1 FROM players WHERE token_hash = $token", ("$token", tokenHash));
        return command.ExecuteScalar() != null;
    }

    /// <summary>The account's player with the most logins.</summary>
    public long? FindPlayerOf(string account)
    {
        using var command = Command("SELECT id FROM players WHERE maker = $maker ORDER BY login DESC", ("$maker", MakerOf(account)));
        return (long?)command.ExecuteScalar();
    }

    /// <summary>Among the players of earlier versions, which stored no account, the one with the most logins whom none of these tokens opens.</summary>
    public long? FindUnclaimed(IReadOnlyCollection<byte[]> tokenHashes)
    {
        using var command = Command("SELECT id, token_hash FROM players WHERE maker IS NULL ORDER BY login DESC");
        using var row = command.ExecuteReader();
        while (row.Read())
            if (!tokenHashes.Any(((byte[])row[1]).SequenceEqual)) return row.GetInt64(0);
        return null;
    }

    public void ChangeToken(long player, byte[] tokenHash) =>
        Execute("UPDATE players SET token_hash = $token WHERE id = $id", ("$token", tokenHash), ("$id", player));

    public bool Exists(long player)
    {
        using var command = Command("SELECT 1 FROM players WHERE id = $id", ("$id", player));
        return command.ExecuteScalar() != null;
    }

    /// <summary>The highest number up to a limit that any player has in this field of a part; 0 without any.</summary>
    public int Highest<T>(string field, int limit) where T : IPart
    {
        using var command = Command("""
            SELECT MAX(json ->> $field) FROM parts
            WHERE name = $name AND IIF(json_valid(json), typeof(json ->> $field), '') = 'integer' AND json ->> $field <= $limit
            """, ("$name", T.Key), ("$field", field), ("$limit", limit));
        return Patiently(_ => command.ExecuteScalar() is long highest ? (int)highest : 0);
    }

    /// <summary>Reads a part without a login, so nobody notices; none when there is none to read.</summary>
    public T? Look<T>(long player) where T : class, IPart
    {
        using var command = Command("SELECT json FROM parts WHERE player = $id AND name = $name", ("$id", player), ("$name", T.Key));
        try
        {
            return command.ExecuteScalar() is string json ? PartJson.Read<T>(json) : null;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    /// <summary>
    /// Reads a player's parts for a new login. Earlier logins can no longer write, not even those of another server
    /// process on the same folder.
    /// </summary>
    public long Open(long player, Dictionary<string, string> parts)
    {
        using var login = Command("UPDATE players SET login = login + 1 WHERE id = $id RETURNING login", ("$id", player));
        long number = (long)login.ExecuteScalar()!;

        using var command = Command("SELECT name, json FROM parts WHERE player = $id", ("$id", player));
        using var row = command.ExecuteReader();
        while (row.Read())
            parts[row.GetString(0)] = row.GetString(1);
        return number;
    }

    /// <summary>Writes all of the parts or, when a later login owns the player, none of them.</summary>
    public bool Save(long player, long login, IReadOnlyCollection<KeyValuePair<string, string>> parts)
    {
        using var transaction = _database.BeginTransaction();

        if (Execute("UPDATE players SET saves = saves + 1 WHERE id = $id AND login = $login", ("$id", player), ("$login", login)) == 0)
            return false;

        foreach (var (name, json) in parts)
            Execute("INSERT OR REPLACE INTO parts VALUES ($id, $name, $json, checksum_of($id, $name, $json))",
                ("$id", player), ("$name", name), ("$json", json));
        long saves = CountSaves();
        // Fails on a full disk, and then nothing was saved.
        transaction.Commit();

        _saves = saves;
        _file?.AnsweredSaves.Keep(saves);
        if (_sinceCopy.Elapsed > (_file is { HasLongJournal: true } ? ShortCopyInterval : CopyInterval)) KeepCopy();
        return true;
    }

    public void Dispose()
    {
        KeepCopy();
        _file?.AnsweredSaves.Keep(_saves);
        _database.Dispose();
    }

    private static string MakerOf(string account) => $"account {account}";

    private void Open() => Patiently(isFirst =>
    {
        if (!isFirst) _database.Close();
        Repair = _file?.Repair(isFirst) ?? Repair;
        _file?.CreateIfMissing();
        OpenAndSetUp(_database);
        Repair = _file?.RepairPlayers(_database, Repair);
        DamagedParts.Accept(_database);
        Repair ??= _file?.FindLoss(CountSaves);
        _saves = CountSaves();
        // A program that is killed before it has told of a loss leaves that to the next start.
        if (Repair == null) _file?.AnsweredSaves.Keep(_saves);
        return true;
    });

    /// <summary>Tries again while the disk fails, but not for ever.</summary>
    /// <param name="act">Hears whether it is the first try.</param>
    private T Patiently<T>(Func<bool, T> act)
    {
        var failing = new Stopwatch();
        while (true)
        {
            try
            {
                return act(!failing.IsRunning);
            }
            catch (Exception e) when (e is IOException or SqliteException && !DiskFullException.Explains(e) && failing.Elapsed < _file?.Patience)
            {
                // The first time a damaged header may say so, but rights don't come back by themselves.
                if (failing.IsRunning && e is SqliteException { SqliteErrorCode: StoreFile.ReadOnly }) throw;
                failing.Start();
                Thread.Sleep(StoreFile.Pause);
            }
        }
    }

    private static void OpenAndSetUp(SqliteConnection database)
    {
        database.Open();
        foreach (string statement in SetUp.Split(';', StringSplitOptions.RemoveEmptyEntries))
        {
            using var command = new SqliteCommand(statement, database);
            command.ExecuteNonQuery();
        }

        foreach (var (table, name, form) in LaterColumns)
        {
            using var search = new SqliteCommand($"SELECT 1 FROM pragma_table_info('{table}') WHERE name = '{name}'", database);
            if (search.ExecuteScalar() != null) continue;
            using var addition = new SqliteCommand($"ALTER TABLE {table} ADD COLUMN {name} {form}", database);
            addition.ExecuteNonQuery();
        }
    }

    private long CountSaves()
    {
        using var command = Command("SELECT COALESCE(SUM(saves), 0) FROM players");
        return (long)command.ExecuteScalar()!;
    }

    private void KeepCopy()
    {
        _file?.KeepCopy(_database);
        _sinceCopy.Restart();
    }

    private int Execute(string sql, params (string Name, object Value)[] values)
    {
        using var command = Command(sql, values);
        return command.ExecuteNonQuery();
    }

    private SqliteCommand Command(string sql, params (string Name, object Value)[] values)
    {
        var command = _database.CreateCommand();
        command.CommandText = sql;
        foreach (var (name, value) in values)
            command.Parameters.AddWithValue(name, value);
        return command;
    }
}
