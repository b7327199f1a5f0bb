using Kestrune.Data;
using Kestrune.Protocol;

namespace Kestrune.Server;

/// <summary>Bundles open by themselves: a player gets what is inside and never owns the bundle.</summary>
internal sealed class BundleRules : Feature, IKeeper
{
    public BundleRules(Rulebook rules) : base(rules) => Keeps(ItemConfigTable.Category_Bundle, this);

    long IKeeper.Count(Player player, int itemId) => 0;

    List<ShowItem> IKeeper.Add(Player player, int itemId, int count) =>
        player.Give(ItemText.Parse(Tables.Get<ItemConfigTable>().Find(itemId)!.Desc!, '|').Times(count));
}
