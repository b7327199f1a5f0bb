using System.Numerics;
using Kestrune.Protocol;

namespace Kestrune.Server;

/// <summary>Items as tables and GM addresses write them: "90001_100,90002_5".</summary>
internal static class ItemText
{
    public static List<ShowItem> Parse(string text, char separator = ',') => [.. text.Split(separator).Select(ParseOne)];

    private static ShowItem ParseOne(string text)
    {
        string[] parts = text.Split('_');
        if (parts.Length != 2) throw new FormatException($"\"{text}\" is no item and count");

        var count = BigInteger.Parse(parts[1]);
        var item = new ShowItem { ItemConfigId = int.Parse(parts[0]) };
        if (count <= long.MaxValue) item.Count = (long)count;
        else item.LargeCount = count.ToString();
        return item;
    }
}
