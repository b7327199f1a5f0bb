/*
 * Gathers rows into one list per table, from text files and from ladder methods, and turns them
 * into a pack. Read takes the usual path: AddFolder, AddLadders, then Check, the last only if
 * nothing has failed so far. What is wrong with the rows piles up in Faults, a list shared with
 * the text reader, so that one run can show many faults. Build doesn't look at them; its caller
 * must see first that Faults is empty.
 */
using System.Reflection;
using Kestrune.Data;

namespace Kestrune.Pack;

/// <summary>Collects the rows of all tables, checks them and makes the pack.</summary>
public sealed class PackBuilder
{
    private static readonly NullabilityInfoContext Nullability = new();

    private readonly IConfigTable[] _tables;
    /// <summary>
    /// Each table's record type has its list from the start, even if it stays empty; a type of no
    /// table makes the lookup throw.
    /// </summary>
    private readonly Dictionary<Type, List<Row>> _rows;
    /// <summary>
    /// Filled by Keys on first use and not renewed, so the rows must all be added before Check.
    /// </summary>
    private readonly Dictionary<Type, HashSet<int>> _keys = [];

    public PackBuilder()
    {
        var tables = new ConfigTables();
        _tables = [.. tables.CfgList, .. tables.ServerList];
        _rows = _tables.ToDictionary(table => table.RecordType, _ => new List<Row>());
    }

    public List<Fault> Faults { get; } = [];

    public IEnumerable<Row> Rows => _rows.Values.SelectMany(rows => rows);

    /// <summary>The game's tables, checked: the lists below the folder, and the ladders that were compiled into this tool.</summary>
    public static PackBuilder Read(string folder)
    {
        var builder = new PackBuilder();
        builder.AddFolder(folder);
        builder.AddLadders(typeof(PackBuilder).Assembly);
        // Rows that could not be read are missed by others, who are not at fault.
        if (builder.Faults.Count == 0) builder.Check();
        return builder;
    }

    /// <summary>Reads every list below the folder. The file's name is the table's; several folders may add to one table.</summary>
    public void AddFolder(string folder)
    {
        // Ordinal order keeps the order of rows and faults independent of the file system and the
        // culture.
        foreach (string file in Directory.EnumerateFiles(folder, "*.txt", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
        {
            string name = Path.GetFileNameWithoutExtension(file);
            if (_tables.FirstOrDefault(table => table.ConfigPath() == name) is { } table)
                _rows[table.RecordType].AddRange(new TableText(file, table.RecordType, Faults).Read());
            else
                Faults.Add(new Fault(file, 1, $"there is no table {name}"));
        }
    }

    /// <summary>Runs every method marked with <see cref="LadderAttribute"/>.</summary>
    public void AddLadders(Assembly assembly)
    {
        const BindingFlags Static = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;
        // Reflection promises no order of methods, so they run in the order of their places in the
        // source.
        var ladders =
            from method in assembly.GetTypes().SelectMany(type => type.GetMethods(Static))
            let ladder = method.GetCustomAttribute<LadderAttribute>()
            where ladder is not null
            orderby ladder.File, ladder.Line
            select (method, ladder);

        foreach (var (method, ladder) in ladders)
        {
            try
            {
                // A ladder may yield its rows lazily, so its exceptions can come out of this loop
                // as well as out of Invoke; rows added before one stay in the list.
                foreach (var config in (IEnumerable<IConfig>)method.Invoke(null, null)!)
                    _rows[config.GetType()].Add(new Row(config, ladder.File, ladder.Line));
            }
            catch (Exception e)
            {
                // Whatever a ladder stumbles over is a fault of the tables, to be shown with its place like the others.
                Faults.Add(new Fault(ladder.File, ladder.Line, $"{method.Name} fails: {e.GetBaseException().Message}"));
            }
        }
    }

    public void Check()
    {
        foreach (var rows in _rows.Values) CheckRows(rows);
        // A fault of the whole table has no row of its own and is put at the first one; empty
        // tables are skipped.
        foreach (var table in _tables)
            if (_rows[table.RecordType] is [var first, ..] rows && table.FindFault(rows.Select(row => row.Config)) is { } fault)
                Faults.Add(new Fault(first.File, first.Line, $"{table.ConfigPath()}: {fault}"));
    }

    public ConfigPack Build()
    {
        var pack = new ConfigPack();
        foreach (var table in _tables)
            pack.Add(table.ConfigPath(), table.RecordType, _rows[table.RecordType].Select(row => row.Config));
        return pack;
    }

    private void CheckRows(List<Row> rows)
    {
        Dictionary<int, Row> seen = [];
        foreach (var row in rows)
        {
            if (seen.TryGetValue(row.Config.GetKey(), out var first))
                Report(row, $"is there twice, first in {Path.GetFileName(first.File)}({first.Line})");
            seen.TryAdd(row.Config.GetKey(), row);
            if (row.Config.FindFault() is { } fault) Report(row, fault);
            foreach (var field in row.Config.GetType().GetFields())
            {
                CheckPresent(row, field);
                CheckReferences(row, field);
            }
        }
    }

    private void CheckPresent(Row row, FieldInfo field)
    {
        // Null is a fault only where the field's declared type doesn't allow it: a string is
        // reported, a string? is not.
        if (field.GetValue(row.Config) is null && Nullability.Create(field).WriteState == NullabilityState.NotNull)
            Report(row, $"has no {field.Name}");
    }

    private void CheckReferences(Row row, FieldInfo field)
    {
        if (field.GetCustomAttribute<RefersToAttribute>() is not { } reference) return;

        // A key that is no whole number can't name a row and is reported like one that is missing.
        foreach (string key in References.Keys(field.GetValue(row.Config), reference))
            if (!int.TryParse(key, out int id) || !Keys(reference.Record).Contains(id))
                Report(row, $"{field.Name}: there is no {reference.Record.Name} {key}");
    }

    private HashSet<int> Keys(Type record)
    {
        if (!_keys.TryGetValue(record, out var keys))
            _keys[record] = keys = [.. _rows[record].Select(row => row.Config.GetKey())];
        return keys;
    }

    private void Report(Row row, string text) =>
        Faults.Add(new Fault(row.File, row.Line, $"{row.Config.GetType().Name} {row.Config.GetKey()} {text}"));
}
