using System.Text.Json.Nodes;
using Kestrune.Protocol;

namespace Kestrune.Server;

/// <summary>Counts of everything that stacks. Coins and diamonds are in the <see cref="Profile"/>.</summary>
internal sealed class Bag : IPart
{
    public static string Key => "Bag";

    public static Action<JsonObject>[] Upgrades => [bag => FinerUnits.RefineCounts(bag["Items"])];

    public Dictionary<int, long> Items = [];

    public List<CommonItem> Differences(Bag before) =>
    [
        .. from item in Items
           where item.Value != before.Items.GetValueOrDefault(item.Key)
           select new CommonItem { ItemConfigId = item.Key, Count = item.Value },
    ];
}
