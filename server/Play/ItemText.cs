using System.Numerics;
using Kestrune.Protocol;

namespace Kestrune.Server;

/// <summary>Items as tables and GM addresses write them: "90001_100,90002_5".</summary>
internal static class ItemText
{
    public static List<ShowItem> Parse(string text, char separator = ',') => [.. text.Split(separator).Select(ParseOne)];

    private static ShowItem ParseOne(string text) => text.Split('_') is [var item, var count]
        ? ShowItem.Of(int.Parse(item), BigInteger.Parse(count))
        : throw new FormatException($"\"{text}\" is no item and count");
}
