using System.Globalization;
using System.Reflection;
using System.Text.RegularExpressions;
using Kestrune.Data;

namespace Kestrune.Pack;

/// <summary>
/// Reads the rows that people write: cells between bars, under a header line that begins with TypeId. A line
/// "Field = value" gives a field to every row that follows; {TypeId} in it stands for the row's key. "#" begins a comment line.
/// </summary>
public sealed partial class TableText(string file, Type recordType, List<Fault> faults)
{
    private readonly Dictionary<FieldInfo, string> _shared = [];
    private FieldInfo?[]? _columns;
    private int _line;

    public List<Row> Read()
    {
        var rows = new List<Row>();
        foreach (string text in File.ReadLines(file).Select(text => text.Trim()))
        {
            _line++;
            if (text.Length == 0 || text[0] == '#') continue;

            if (SharedValue().Match(text) is { Success: true } match)
                ReadSharedValue(match.Groups[1].Value, match.Groups[2].Value);
            else if (Cells(text) is var cells && cells[0] == "TypeId")
                _columns = [.. cells.Select(Field)];
            else if (_columns is null)
                Report("a header line that begins with TypeId comes first");
            else if (cells.Length != _columns.Length)
                Report($"{cells.Length} cells under a header of {_columns.Length}");
            else
                rows.Add(new Row(ReadRow(cells), file, _line));
        }
        return rows;
    }

    private void ReadSharedValue(string name, string value)
    {
        // After rows, the first shared value begins a new section.
        if (_columns is not null)
        {
            _columns = null;
            _shared.Clear();
        }
        if (Field(name) is { } field) _shared[field] = value;
    }

    private IConfig ReadRow(string[] cells)
    {
        var config = (IConfig)Activator.CreateInstance(recordType)!;
        foreach (var (field, value) in _shared)
            Set(config, field, value.Replace("{TypeId}", cells[0]));
        for (int i = 0; i < cells.Length; i++)
            if (_columns![i] is { } field && cells[i] != "")
                Set(config, field, cells[i]);
        return config;
    }

    private void Set(IConfig config, FieldInfo field, string text)
    {
        try
        {
            field.SetValue(config, Parse(text, field.FieldType));
        }
        catch (Exception e) when (e is FormatException or OverflowException)
        {
            Report($"{field.Name}: \"{text}\" is no whole number");
        }
    }

    private static object Parse(string text, Type type)
    {
        if (type == typeof(int)) return int.Parse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture);
        if (type == typeof(long)) return long.Parse(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture);
        if (type == typeof(List<int>)) return text.Split(',').Select(part => (int)Parse(part.Trim(), typeof(int))).ToList();
        if (type == typeof(List<string>)) return text.Split(',', StringSplitOptions.TrimEntries).ToList();
        return text.Replace("\\n", "\n");
    }

    // A bar without blanks around it belongs to the text: waves and conditions are joined by such bars.
    private static string[] Cells(string text) => [.. Bar().Split(text).Select(cell => cell.Trim())];

    private FieldInfo? Field(string name)
    {
        var field = recordType.GetField(name);
        if (field is null) Report($"{recordType.Name} has no field {name}");
        return field;
    }

    private void Report(string text) => faults.Add(new Fault(file, _line, text));

    [GeneratedRegex(@"^(\w+)\s*=\s*(.*)$")]
    private static partial Regex SharedValue();

    [GeneratedRegex(@"\s\|(?=\s|$)")]
    private static partial Regex Bar();
}
