namespace Kestrune.Data;

/// <summary>Ids with a number each, as tables write rewards, prices and weights: "90001_100,90002_5".</summary>
public static class PairText
{
    /// <summary>A malformed pair is logged and left out, so that the others still show.</summary>
    public static List<(int Id, int Count)> Parse(string? text, char separator = ',')
    {
        List<(int, int)> pairs = [];
        foreach (string pair in (text ?? "").Split(separator, StringSplitOptions.RemoveEmptyEntries))
        {
            if (Read(pair) is { } read) pairs.Add(read);
            else LogUtil.Error($"\"{pair}\" is no id and count");
        }
        return pairs;
    }

    /// <summary>A single pair; none for any other text.</summary>
    public static (int Id, int Count)? Read(string? pair) =>
        pair?.Split('_') is [var first, var second] && int.TryParse(first, out int id) && int.TryParse(second, out int count)
            ? (id, count)
            : null;

    /// <summary>The only pair that counts in a price or a single reward; zeros without one.</summary>
    public static (int Id, int Count) First(string? text) => Parse(text).FirstOrDefault();

    /// <summary>The number that stands with this id, 0 without one.</summary>
    public static int CountOf(string? text, int id) => Parse(text).Find(pair => pair.Id == id).Count;

    /// <summary>The number of the first pair, 0 without one.</summary>
    public static int Count(string? text) => First(text).Count;
}
