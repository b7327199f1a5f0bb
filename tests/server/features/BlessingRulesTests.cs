/*
 * Checks how a blessing is received, how long it runs and what pays for it, using one blessing
 * with two short levels. Receive moves the clock and then asks, giving back level, experience and
 * the seconds left, which the tests compare step by step. The steps build on each other, because
 * free use, watches, cards and experience all stay with the player between calls.
 */
using static Kestrune.Data.BlessingListConfigTable;

namespace Kestrune.Tests.Server;

public class BlessingRulesTests : RuleTest
{
    private const int Seconds = 600;

    /// <summary>
    /// One message shared by all the tests, so none of them may change it.
    /// </summary>
    private static readonly C2SBlessingReceive Request = new() { ConfigId = Wealth };

    /// <summary>
    /// A level's row is the blessing's id plus the level. Level 1 needs 2 experience, one for each
    /// use, so the second use reaches level 2. Value counts in ten-thousandths: 5000 makes 15000 of
    /// 10000.
    /// </summary>
    protected override IEnumerable<IConfig> Rows =>
    [
        new BlessingListConfig { TypeId = Wealth, CnName = "", BlessingDesc = "" },
        new BlessingLevelConfig { TypeId = Wealth + 1, AttributeId = AttrId.CoinAddPercent, Value = 5000, During = Seconds, exp = 2 },
        new BlessingLevelConfig { TypeId = Wealth + 2, AttributeId = AttrId.CoinAddPercent, Value = 6000, During = Seconds },
    ];

    /// <summary>
    /// The clock moves before the request, and the time left is measured from the moved clock.
    /// </summary>
    private async Task<(int Level, int Exp, long Left)> Receive(TestClient client, int after = 0)
    {
        Server.Clock.Now += TimeSpan.FromSeconds(after);
        BlessingDto blessing = (await client.Ask<S2CBlessingReceive>(Game.BlessingReceive, Request)).BlessingDto;
        return (blessing.Lv, blessing.Exp, blessing.ExpireTime - Server.Clock.Now.ToUnixTimeSeconds());
    }

    [Fact]
    public async Task The_free_use_goes_before_a_watch_and_times_add_up()
    {
        await using TestClient client = await EnterOpen(ModuleId.Blessings);
        // One unspent watch, so together with the free use exactly two requests can succeed.
        Server.Act(client, player => player.Get<Adverts>().Of(AdvertOf(Wealth)).Watched = 1);
        Assert.Equal((1, 1, Seconds), await Receive(client));
        // 100 of the first 600 seconds are gone and 600 are added: 1100 are left. The refusal that
        // follows shows that the free use and the watch are both spent.
        Assert.Equal((2, 0, 2 * Seconds - 100), await Receive(client, after: 100));
        await client.Refused(Game.BlessingReceive, Request);
        await client.Refused(Game.BlessingReceive, new C2SBlessingReceive { ConfigId = Wealth + 1 });
        // A day later the free use is back and the old time has run out, so a single length is
        // left. The two refused requests do not show in the count of 3.
        Assert.Equal((2, 0, Seconds), await Receive(client, after: 24 * 3600));
        Assert.Equal(3, Held(client, player => player.Progress(Goal.BlessingsReceived)));
    }

    /// <summary>
    /// The bonus ends one second early: it still counts 598 seconds after the start, but no longer
    /// at 599.
    /// </summary>
    [Theory]
    [InlineData(Seconds - 2, 5000)]
    [InlineData(Seconds - 1, 0)]  // the client's clock is ahead, and it asks only once
    public async Task Only_a_running_blessing_raises_rewards(int after, int bonus)
    {
        await using TestClient client = await EnterOpen(ModuleId.Blessings);
        await Receive(client);
        Server.Clock.Now += TimeSpan.FromSeconds(after);
        Assert.Equal(bonus, (await client.Ask<S2CBlessingInfo>(Game.BlessingInfo, new C2SBlessingInfo())).Attrs.CoinAddPercent);
        long coins = Held(client, player => (long)player.Boosted(10000, AttrId.CoinAddPercent));
        Assert.Equal(10000 + bonus, coins);
    }

    [Fact]
    public async Task The_card_pays_only_for_what_runs_out()
    {
        await using TestClient client = await EnterOpen(ModuleId.Blessings);
        await Receive(client);
        Server.Act(client, player => player.Give(ItemId.BlessingCard, 1));
        // While the full time is still left, asking again changes nothing and keeps the card.
        // There is only one, so the next request could not succeed if this one had taken it.
        Assert.Equal((1, 1, Seconds), await Receive(client));
        Assert.Equal((2, 0, Seconds), await Receive(client, after: Seconds));
    }
}
