using System.Numerics;
using Kestrune.Protocol;

namespace Kestrune.Server;

/// <summary>
/// Items as tables and GM addresses write them: "90001_100,90002_5". Unlike <see cref="Data.PairText"/>, which reads for the
/// screen, it takes counts of any size and leaves nothing out: nobody is to be given half a reward.
/// </summary>
internal static class ItemText
{
    public static List<ShowItem> Parse(string text, char separator = ',') => [.. text.Split(separator).Select(ParseOne)];

    public static List<ShowItem> Parse(IEnumerable<string?> texts) => [.. texts.OfType<string>().SelectMany(text => Parse(text))];

    public static string Write(params IEnumerable<ShowItem> items) =>
        string.Join(',', items.Select(item => $"{item.ItemConfigId}_{item.Amount}"));

    private static ShowItem ParseOne(string text) => text.Split('_') is [var item, var count]
        ? ShowItem.Of(int.Parse(item), BigInteger.Parse(count))
        : throw new FormatException($"\"{text}\" is no item and count");
}
