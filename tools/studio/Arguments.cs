/*
 * Holds a command's arguments in one list that shrinks as they are read. A command first takes out
 * the flags and options it knows, then asks for the words; an option still there by then is
 * reported as unknown. Faults in what was typed are thrown as UsageException.
 */
using System.Globalization;

namespace Kestrune.Studio;

/// <summary>A command's arguments. Options are taken out one by one; what is left are its words.</summary>
internal sealed class Arguments(IEnumerable<string> all)
{
    private readonly List<string> _left = [.. all];

    public IReadOnlyList<string> Words =>
        _left.Find(word => word.StartsWith("--")) is { } unknown ? throw new UsageException($"there is no option {unknown}") : _left;

    public bool Flag(string name) => _left.Remove(name);

    public string? Option(string name)
    {
        int at = _left.IndexOf(name);
        if (at < 0) return null;
        if (at + 1 == _left.Count) throw new UsageException($"{name} needs a value");
        string value = _left[at + 1];
        // Takes out just the first occurrence; a second one stays behind, and Words reports it.
        _left.RemoveRange(at, 2);
        return value;
    }

    /// <summary>
    /// The usual value stands in for a missing option only; one that cannot be parsed is a fault.
    /// </summary>
    public T Option<T>(string name, T usual) where T : IParsable<T> => Option(name) is { } text ? Number<T>(text) : usual;

    /// <summary>For an option that may come again and again: each word with the last value before it.</summary>
    public List<(string Word, string? Value)> WordsAfter(string name)
    {
        List<(string, string?)> words = [];
        string? value = null;
        // Eats the list from the front until it is empty, so other options must be taken before.
        // With the name "--at", the arguments "a --at 1 b c" give a without a value, then b and c
        // with 1.
        while (_left is [var word, ..])
        {
            if (word == name) value = Option(name);
            else if (word.StartsWith("--")) throw new UsageException($"there is no option {word}");
            else if (_left.Remove(word)) words.Add((word, value));
        }
        return words;
    }

    public Sample Player() => Member<Sample>(Option("--player") ?? nameof(Sample.Week));

    public (int Width, int Height) Size() => (Option("--size") ?? "720x1280").Split('x') is [var width, var height]
        ? (Number<int>(width), Number<int>(height))
        : throw new UsageException("--size reads like 720x1280");

    public static T Number<T>(string text) where T : IParsable<T> =>
        T.TryParse(text, CultureInfo.InvariantCulture, out T? number) ? number : throw new UsageException($"\"{text}\" is no number");

    public static T Member<T>(string text) where T : struct, Enum => Enum.TryParse(text, ignoreCase: true, out T member)
        ? member
        : throw new UsageException($"\"{text}\" is none of {string.Join(", ", Enum.GetNames<T>())}");
}
