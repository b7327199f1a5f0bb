/*
 * Sets how often each kind of summon was drawn and reports the same number as progress; the top
 * sample also gets packs, a card and a first payment.
 */
namespace Kestrune.Driver;

/// <summary>Summons some levels up, and a few packs bought by the one who pays.</summary>
internal sealed class ShopShare : SampleShare
{
    private static readonly int[] _bought = [260101, 260203, 260207, 260302];

    protected override void Add(Player player, Sample sample)
    {
        foreach ((int i, SummonKind kind) in SummonKind.All.Index())
        {
            var summon = player.Get<Summons>().Of(kind.Type);
            // In the week each kind has 170 fewer than the one before: 640, 470, 300; a fifth
            // would fall below zero.
            summon.Drawn = sample.Pick(week: 640 - 170 * i, top: 9000);
            summon.AdvertDraws = sample.Pick(week: 10, top: 99);
            player.Report(Goal.ItemsSummoned, summon.Drawn, of: kind.Type);
        }
        if (sample != Sample.Top) return;

        foreach (int pack in _bought) player.Get<Purchases>().Counts[pack] = 1;
        player.Give(ItemId.BlessingCard, 1);
        player.Get<Purchases>().FirstPay = FirstPayState.Taken;
    }
}
