using System.Globalization;

namespace Kestrune.Sound;

/// <summary>
/// The "name=value" words of one source line. A reader takes what it knows; <see cref="End"/> reports the rest,
/// so that a misspelt word is a fault and not a sound that is quietly wrong.
/// </summary>
public sealed class Settings
{
    private readonly Dictionary<string, string> _values = [];
    private readonly string _file;
    private readonly int _line;

    public Settings(string file, int line, IEnumerable<string> words)
    {
        _file = file;
        _line = line;
        foreach (string word in words)
        {
            int equals = word.IndexOf('=');
            if (equals < 1 || equals == word.Length - 1) throw Error($"'{word}' is not name=value");
            if (!_values.TryAdd(word[..equals], word[(equals + 1)..])) throw Error($"'{word[..equals]}' is set twice");
        }
    }

    public SourceError Error(string fault) => new(_file, _line, fault);

    public string? Text(string name) => _values.Remove(name, out string? value) ? value : null;

    public float Number(string name, float otherwise) => Text(name) is { } text ? ToNumber(text) : otherwise;

    public Curve? Curve(string name) => Text(name) is { } text ? ToCurve(text) : null;

    public Curve[]? Curves(string name) => Text(name)?.Split(',').Select(ToCurve).ToArray();

    /// <summary>Two numbers that belong together: "5:20".</summary>
    public (float First, float Second) Pair(string name)
    {
        if (Text(name) is not { } text) return default;
        string[] pair = text.Split(':');
        if (pair.Length != 2) throw Error($"{name} wants two numbers, as in {name}=5:20");
        return (ToNumber(pair[0]), ToNumber(pair[1]));
    }

    public void End()
    {
        if (_values.Count > 0) throw Error($"unknown setting '{_values.Keys.First()}'");
    }

    /// <summary>"900>300:40" starts at 900 and reaches 300 after 40 ms; further ">value:ms" follow on. Notes are numbers in Hz.</summary>
    private Curve ToCurve(string text)
    {
        string[] steps = text.Split('>');
        var points = new List<(float, float)> { (0, ToPitch(steps[0])) };
        foreach (string step in steps.Skip(1))
        {
            string[] pair = step.Split(':');
            if (pair.Length != 2) throw Error($"'{step}' in '{text}' lacks its time, as in 300:40");
            points.Add((points[^1].Item1 + ToNumber(pair[1]) / 1000, ToPitch(pair[0])));
        }
        return new Curve([.. points]);
    }

    private float ToPitch(string text)
    {
        float value = Pitch.TryParseNote(text, out int note) ? Pitch.ToHertz(note) : ToNumber(text);
        // Glides go in equal ratios, and none leads through nothing.
        return value > 0 ? value : throw Error($"'{text}' is not above 0");
    }

    private float ToNumber(string text) =>
        float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out float number) && float.IsFinite(number)
            ? number
            : throw Error($"'{text}' is not a number");
}
