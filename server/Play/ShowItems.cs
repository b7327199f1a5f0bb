using System.Numerics;
using Kestrune.Data;
using Kestrune.Protocol;

namespace Kestrune.Server;

/// <summary>The entries of a reward, whose counts may outgrow 64 bits.</summary>
internal static class ShowItems
{
    /// <summary>From here on coins go out as a large count, which reads short in every cell, as in the purse.</summary>
    private const int LargeCoins = 1000;

    extension(ShowItem item)
    {
        public BigInteger Amount => item.HasLargeCount ? BigInteger.Parse(item.LargeCount) : item.Count;

        public static ShowItem Of(int itemId, BigInteger count) => count > long.MaxValue || itemId == ItemId.Coin && count >= LargeCoins
            ? new ShowItem { ItemConfigId = itemId, LargeCount = count.ToString() }
            : new ShowItem { ItemConfigId = itemId, Count = (long)count };
    }

    public static List<ShowItem> Times(this IEnumerable<ShowItem> items, int times) =>
        [.. items.Select(item => ShowItem.Of(item.ItemConfigId, item.Amount * times))];

    /// <summary>One entry for each item, in the order in which they first appear.</summary>
    public static List<ShowItem> Merged(this IEnumerable<ShowItem> items) =>
    [
        .. items.GroupBy(item => item.ItemConfigId)
            .Select(same => ShowItem.Of(same.Key, same.Aggregate(BigInteger.Zero, (sum, item) => sum + item.Amount))),
    ];
}
