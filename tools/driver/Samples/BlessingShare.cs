using static Kestrune.Data.BlessingListConfigTable;

namespace Kestrune.Driver;

/// <summary>After a week one blessing runs, one wants an advert and one is free. At the top the card keeps all three running.</summary>
internal sealed class BlessingShare : SampleShare
{
    protected override void Add(Player player, Sample sample)
    {
        var blessings = player.Get<Blessings>();
        foreach ((int id, int week) in new[] { (Strength, 6), (Wealth, 4), (Wisdom, 3) })
            blessings.ById[id] = new() { Level = sample.Pick(week, top: 10), Exp = sample.Pick(week: 1, top: 0) };
        var adverts = player.Get<Adverts>();
        (adverts.Rank, adverts.Exp) = sample.Pick(week: (5, 26), top: (10, 300));

        if (sample == Sample.Top)
        {
            player.Give(ItemId.BlessingCard, 1);
            return;
        }
        blessings.Of(Strength).EndTime = player.Clock.Now + 22 * 60;
        blessings.Of(Wisdom).FreeUses = 1;
    }
}
