/*
 * Takes the value of a reference field apart into keys, drops those that are 0, and fits the rest
 * to the other table's numbering.
 */
using System.Globalization;
using Kestrune.Data;

namespace Kestrune.Pack;

/// <summary>Finds the keys that a field's value names in another table.</summary>
public static class References
{
    public static IEnumerable<string> Keys(object? value, RefersToAttribute reference) =>
        from part in Parts(value, reference)
        where part != "0"
        select Whole(part, reference);

    /// <summary>
    /// Without JoinedBy, "101_5,102_1|103" gives 101, 102 and 103: what follows an underscore is no
    /// key.
    /// </summary>
    private static IEnumerable<string> Parts(object? value, RefersToAttribute reference) => value switch
    {
        null or "" => [],
        string text when reference.JoinedBy != default => text.Split(reference.JoinedBy),
        string text => text.Split(',', '|').Select(entry => entry.Split('_')[0]),
        IEnumerable<int> keys => keys.Select(Text),
        _ => [Text((int)value)],
    };

    /// <summary>
    /// With DropDigits 2, 10203 becomes 102 before AddDigits is appended; a key of fewer digits
    /// than are dropped becomes empty first.
    /// </summary>
    private static string Whole(string key, RefersToAttribute reference) =>
        key[..Math.Max(0, key.Length - reference.DropDigits)] + reference.AddDigits;

    private static string Text(int key) => key.ToString(CultureInfo.InvariantCulture);
}
