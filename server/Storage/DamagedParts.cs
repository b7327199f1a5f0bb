using System.Globalization;
using Kestrune.Data;
using Microsoft.Data.Sqlite;

namespace Kestrune.Server;

/// <summary>
/// Parts that are no longer what was written. The database checks its pages and indexes but not the text in a row, so each row
/// carries a checksum of its player, name and text.
/// </summary>
internal static class DamagedParts
{
    /// <summary>What an earlier version stored has no checksum.</summary>
    private const string Rows =
        "parts WHERE IIF(checksum IS NULL, NOT fits(name, json), checksum <> checksum_of(player, name, json))";

    /// <summary>For each new connection: lets its statements compute checksums and try parts.</summary>
    public static void Teach(SqliteConnection database)
    {
        database.CreateFunction("checksum_of", (long player, string name, string json) =>
            Checksum.Of(player.ToString(CultureInfo.InvariantCulture), name, json), isDeterministic: true);
        database.CreateFunction<string, string, bool>("fits", PartJson.Fits, isDeterministic: true);
        database.CreateFunction<string, string, bool>("can_read", PartJson.CanRead, isDeterministic: true);
    }

    public static bool Exist(SqliteConnection database)
    {
        using var command = new SqliteCommand($"SELECT EXISTS (SELECT 1 FROM {Rows})", database);
        return command.ExecuteScalar() is 1L;
    }

    /// <summary>
    /// Brings each player with such a part back from the copy: whole, for his parts belong together. Whoever has no sound one there
    /// goes on with what is left: only a part that can't be read at all goes, or its feature, if not the game, would stay closed for ever.
    /// </summary>
    /// <returns>Whether all came back.</returns>
    public static bool Replace(SqliteConnection database, string copy)
    {
        Run("ATTACH $copy AS copy");
        // No part is ever deleted, so one that is missing has lost its name or its player. One that no player has is such a one.
        Run($"""
            BEGIN IMMEDIATE;
            CREATE TEMP TABLE damaged AS
                SELECT player FROM main.{Rows}
                UNION SELECT player FROM (SELECT player, name FROM copy.parts EXCEPT SELECT player, name FROM main.parts);
            CREATE TEMP TABLE sound AS
                SELECT id FROM copy.players JOIN main.players USING (id, token_hash)
                WHERE id IN damaged AND id NOT IN (SELECT player FROM copy.{Rows});
            DELETE FROM main.parts WHERE player IN sound OR player NOT IN (SELECT id FROM main.players);
            INSERT INTO main.parts (player, name, json) SELECT player, name, json FROM copy.parts WHERE player IN sound;
            UPDATE main.players SET login = login + 1 WHERE id IN sound;
            DELETE FROM main.{Rows} AND NOT can_read(name, json) AND (checksum IS NOT NULL OR NOT json_valid(json));
            COMMIT
            """);
        bool haveAllComeBack = Run("SELECT NOT EXISTS (SELECT 1 FROM main.players WHERE id IN damaged AND id NOT IN sound)") is 1L;
        Run("DETACH copy");
        return haveAllComeBack;

        object? Run(string sql)
        {
            using var command = new SqliteCommand(sql, database);
            if (sql.Contains("$copy")) command.Parameters.AddWithValue("$copy", copy);
            return command.ExecuteScalar();
        }
    }

    /// <summary>Takes all parts as they are now for what was written: those of earlier versions, and those that nothing can mend.</summary>
    public static void Accept(SqliteConnection database)
    {
        using var command = new SqliteCommand("""
            UPDATE parts SET checksum = checksum_of(player, name, json) WHERE checksum IS NOT checksum_of(player, name, json)
            """, database);
        command.ExecuteNonQuery();
    }
}
