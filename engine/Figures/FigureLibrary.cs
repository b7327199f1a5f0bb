using System.Collections.Concurrent;

namespace Kestrune.Engine;

/// <summary>
/// The whole cast by key, from a folder with rigs (*.xml) and cast lists (*.txt). A list is made of lines
/// "key | words" under headings "[prefix of the keys] words for all of them". Safe to call from several threads.
/// </summary>
public sealed class FigureLibrary
{
    private static readonly Dictionary<string, string> _nothing = [];

    private readonly PictureLibrary _pictures;
    private readonly Dictionary<string, Rig> _rigs;
    private readonly Dictionary<string, CastLine> _cast = [];
    private readonly ConcurrentDictionary<string, Lazy<Figure>> _figures = new();

    public FigureLibrary(string folder, PictureLibrary pictures)
    {
        _pictures = pictures;
        _rigs = Directory.GetFiles(folder, "*.xml").Select(Rig.Load).ToDictionary(rig => rig.Name);
        foreach (string path in Directory.GetFiles(folder, "*.txt").Order(StringComparer.Ordinal)) ReadCast(path);
    }

    /// <summary>Every key of the cast, in the order of the lists.</summary>
    public IReadOnlyCollection<string> Keys => _cast.Keys;

    public Figure? Find(string key) => !_cast.TryGetValue(key, out CastLine? line) ? null
        : _figures.GetOrAdd(key, _ => new Lazy<Figure>(() => new Figure(line, _rigs[line.Rig], _pictures))).Value;

    /// <summary>The first figure whose key ends in this name.</summary>
    public Figure? FindByName(string name) =>
        _cast.Keys.FirstOrDefault(key => EndsIn(key, name)) is { } key ? Find(key) : null;

    private static bool EndsIn(string key, string name) => key.EndsWith(name, StringComparison.Ordinal) && key[^(name.Length + 1)] == '/';

    private void ReadCast(string path)
    {
        var heading = new Heading("", new Dictionary<string, string>());
        foreach ((int index, string row) in File.ReadLines(path).Index())
        {
            string text = row.Trim(), place = $"{path}:{index + 1}";
            if (text == "" || text.StartsWith("# ")) continue;
            try
            {
                if (text.StartsWith('[')) heading = ReadHeading(text);
                else AddFigure(heading, text, place);
            }
            catch (Exception error) when (error is FormatException or ArgumentException)
            {
                throw new InvalidDataException($"{place}: {error.Message}", error);
            }
        }
    }

    private static Heading ReadHeading(string text)
    {
        int end = text.IndexOf(']');
        return new Heading(text[1..end], new CastLine("", new Dictionary<string, string>(), text[(end + 1)..]).Words);
    }

    private void AddFigure(Heading heading, string text, string place)
    {
        string[] halves = text.Split('|', 2);
        string key = heading.Prefix + halves[0].Trim(), words = halves.ElementAtOrDefault(1) ?? "";
        var line = new CastLine(key, heading.Words, words);
        if (line.Words.TryGetValue("like", out string? model)) line = new CastLine(key, Above(heading, model).Words, words);
        if (!_rigs.TryGetValue(line.Rig, out Rig? rig)) throw new FormatException($"no rig '{line.Rig}'");
        if (new CastLine(key, _nothing, words).Words.Keys.FirstOrDefault(word => !CastLine.Means(word, rig)) is { } unknown)
            throw new FormatException($"'{unknown}' means nothing to the rig '{line.Rig}'");
        line.Place = place;
        if (!_cast.TryAdd(key, line)) throw new FormatException($"{key} is there twice");
    }

    /// <summary>A figure of the same heading is known by its name, any other by its key.</summary>
    private CastLine Above(Heading heading, string name) =>
        _cast.GetValueOrDefault(heading.Prefix + name) ?? _cast.GetValueOrDefault(name)
        ?? throw new FormatException($"no figure '{name}' above");

    private sealed record Heading(string Prefix, IReadOnlyDictionary<string, string> Words);
}
