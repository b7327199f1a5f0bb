/*
 * Gives cans, then sets levels and worn pieces of treasures and supplies: fixed lists after a
 * week, the whole catalogue at the top. Both kinds go through the same helper, as they share a
 * base type and a table interface.
 */
namespace Kestrune.Driver;

/// <summary>Treasures and supplies: after a week a type in each state, at the top all there is.</summary>
internal sealed class KeepsakeShare : SampleShare
{
    private const int TopLevel = 45;

    protected override void Add(Player player, Sample sample)
    {
        Keepsakes treasures = player.Get<Treasures>(), supplies = player.Get<Supplies>();
        player.Give(ItemId.Can, sample.Pick(week: 360, top: 123456));
        if (sample == Sample.Top)
        {
            OwnAll(treasures, player.Tables.Get<StarTreasuresDetailConfigTable>());
            OwnAll(supplies, player.Tables.Get<SuppliesDetailConfigTable>());
            return;
        }
        treasures.Levels = new() { [60001] = 12, [60002] = 10, [60003] = 9, [60004] = 6, [60007] = 3 };
        // Worn ids have to appear in the levels above.
        treasures.Worn = [60002, 60007];
        supplies.Levels = new()
        {
            [65001] = 6, [65004] = 6, [65007] = 7, [65010] = 5, [65013] = 8, [65016] = 6, [65019] = 5, [65002] = 4, [65008] = 2,
        };
        supplies.Worn = [65013];
    }

    private static void OwnAll(Keepsakes owned, IKeepsakeTable catalogue)
    {
        List<int>[] types = [.. catalogue.AllTypes.Select(type => catalogue.GetIdsByType(type)!)];
        // An id listed under two types would throw here.
        owned.Levels = types.SelectMany(ids => ids).ToDictionary(id => id, _ => TopLevel);
        // Wears the last id of each type, so a type without ids would throw.
        owned.Worn = [.. types.Select(ids => ids[^1])];
    }
}
