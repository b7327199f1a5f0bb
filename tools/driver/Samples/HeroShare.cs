/*
 * Replaces the player's heroes with a fixed set of five or with one per row of the hero table,
 * picks the one in use and gives the stones for growth.
 */
namespace Kestrune.Driver;

/// <summary>After a week some heroes, one of them waiting for his star; at the top all of them, fully grown.</summary>
internal sealed class HeroShare : SampleShare
{
    private const int Kai = 100001, Tink = 100002, Lira = 100003, Pino = 100004, Merlo = 100008, Ember = 100015;

    protected override void Add(Player player, Sample sample)
    {
        var heroes = player.Get<Heroes>();
        heroes.InUse = sample.Pick(week: Lira, top: Ember);
        // The whole dictionary is replaced, so heroes owned before are gone. The hero in use has
        // to be among the new ones, as Lira is. At the top the star is the star table's item
        // count.
        heroes.Owned = sample == Sample.Week ? new()
        {
            [Kai] = new() { Level = 43, Star = 2, Exp = 180 },
            [Tink] = new() { Level = 40, Star = 1 },
            [Pino] = new() { Level = 9, Exp = 120 },
            [Lira] = new() { Level = 64, Star = 3, Exp = 420 },
            [Merlo] = new() { Level = 66, Star = 3, Exp = 90 },
        } : player.Tables.Get<HeroListConfigTable>().Rows.ToDictionary(
            row => row.TypeId,
            row => new Heroes.Hero { Level = row.MaxLevel, Star = player.Tables.Get<HeroStarConfigTable>().GetConfigItemCount() });

        player.Give(ItemId.ExpStone, sample.Pick(week: 86, top: 98_765));
        player.Give(ItemId.GrowthStone, sample.Pick(week: 32, top: 9_876));
    }
}
