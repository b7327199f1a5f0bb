using System.Numerics;

namespace Kestrune.Driver;

/// <summary>Coins, diamonds and the club. A feature's own materials are in its own share.</summary>
internal sealed class PurseShare : SampleShare
{
    protected override void Add(Player player, Sample sample)
    {
        player.Give(ItemId.Coin, sample.Pick(week: 2_345_000_000, top: 987 * BigInteger.Pow(10, 30)));
        player.Give(ItemId.Diamond, sample.Pick(week: 7_350, top: 9_876_543));
        player.Profile.IsMember = sample == Sample.Top;
        // Or the gift of the day would pop up over whatever is being looked at.
        player.Get<Membership>().RewardDay = player.Profile.Day;
    }
}
