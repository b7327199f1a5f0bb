using System.Text.Json.Nodes;
using Kestrune.Data;
using Kestrune.Protocol;

namespace Kestrune.Server;

/// <summary>
/// Ore and star coins were once counted in units a hundred times as large, in which a bonus of a few percent was rounded away.
/// Each part that holds some has an upgrade that calls for these.
/// </summary>
internal static class FinerUnits
{
    private const int Factor = 100;

    private static readonly int[] _items = [ItemId.Ore, ItemId.BronzeStarCoin, ItemId.SilverStarCoin, ItemId.GoldStarCoin];

    /// <summary>Counts by the id of their item.</summary>
    public static void RefineCounts(JsonNode? counts)
    {
        foreach (int item in _items)
            Refine(counts, $"{item}");
    }

    /// <summary>A field that holds nothing but such a count.</summary>
    public static void Refine(JsonNode? part, string field)
    {
        if (part?[field] is { } count) part[field] = Math.Min((long)count, long.MaxValue / Factor) * Factor;
    }

    /// <param name="reward">As <see cref="ItemText"/> writes it.</param>
    public static string RefineReward(string reward) => ItemText.Write(ItemText.Parse(reward)
        .Select(item => _items.Contains(item.ItemConfigId) ? ShowItem.Of(item.ItemConfigId, item.Amount * Factor) : item));
}
