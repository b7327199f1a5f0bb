/*
 * Checks how adverts are ordered, watched and spent, by sending a client's requests to a test
 * server with two adverts of its own. One advert is spent later by the request that names it, the
 * other gives its items as soon as it is watched. A watch needs an order before it, which
 * OrderAdvert places, and the tests move the server's clock by hand to get past waiting times and
 * into the next day. The time left of a faster fight is tested apart from any advert.
 */
using Google.Protobuf;

namespace Kestrune.Tests.Server;

public class AdvertRulesTests : RuleTest
{
    /// <summary>
    /// The advert that the requests for a faster fight name in these tests.
    /// </summary>
    private const int Advert = 22;

    /// <summary>
    /// Two watches a day use up the limit, and the CoolTime of 60 is met exactly by the one-minute
    /// steps below. The second row's Param stands for 10 of item 90015, as the last test expects.
    /// </summary>
    protected override IEnumerable<IConfig> Rows =>
    [
        new AdvertisementConfig { TypeId = Advert, DailyLimit = 2, CoolTime = 60, CodeID = 1 },
        new AdvertisementConfig { TypeId = 12, DailyLimit = 2, CodeID = 1, Param = "90015_10" },
    ];

    [Fact]
    public async Task An_advert_pays_once()
    {
        await using var client = await Enter();
        var watched = new C2SAdvertisementWatched { TypeId = Advert };
        Task<int> Refused(IMessage request) => client.Refused(Game.AdWatched, request);

        // Without a watch the request is answered, but with Success false; it is not refused with
        // a tip.
        Assert.False((await client.Ask<S2CFightSpeedUp>(Game.StageFightSpeedUp, new C2SFightSpeedUp { AdId = Advert })).Success);
        Assert.Equal((int)Tip.NotFulfilled, await Refused(watched));  // nothing was ordered

        await OrderAdvert(client);
        var record = (await client.Ask<S2CAdvertisementWatched>(Game.AdWatched, watched)).AdDto;
        // Watched once, not yet spent, two allowed a day.
        Assert.Equal((1, 0, 2), (record.Count, record.UsedCount, record.TotalCount));
        var speed = await client.Ask<S2CFightSpeedUp>(Game.StageFightSpeedUp, new C2SFightSpeedUp { AdId = Advert });
        Assert.True(speed is { Success: true, Duration: > 0 });
        Assert.Equal(1, client.Last<S2CAdvertisementUpdate>(Game.AdUpdate).AdDto.UsedCount);
        Assert.False((await client.Ask<S2CFightSpeedUp>(Game.StageFightSpeedUp, new C2SFightSpeedUp { AdId = Advert })).Success);

        await OrderAdvert(client);
        // The refusal does not use up the order: a minute later the same watch is accepted without
        // a new one.
        Assert.Equal((int)Tip.TooSoon, await Refused(watched));
        Server.Clock.Now += TimeSpan.FromMinutes(1);
        await client.Ask<S2CAdvertisementWatched>(Game.AdWatched, watched);
        Server.Clock.Now += TimeSpan.FromMinutes(1);
        await OrderAdvert(client);
        Assert.Equal((int)Tip.UsedUp, await Refused(watched));

        // The next day counts anew, but a watch that was not spent remains.
        Server.Clock.Now += TimeSpan.FromDays(1);
        // The heartbeat lets the server notice the new day and send the adverts again.
        await client.Ask<S2CHeartbeat>(Game.GtPlayerHeartbeat, new C2SHeartbeat());
        var today = client.Last<S2CAdvertisementInfo>(Game.AdModuleInfo).AdDtos.Single(advert => advert.TypeId == Advert);
        // Yesterday ended with two watched and one spent. The one left over is carried on, so
        // today starts at 1 and 0 instead of 0 and 0.
        Assert.Equal((1, 0), (today.Count, today.UsedCount));
    }

    /// <summary>
    /// The time left is 30 minutes less those gone by, never more than 30. Ten minutes back still
    /// gives the full 30, whereas 600 back ends the faster fight instead of stretching it.
    /// </summary>
    [Theory]
    [InlineData(10, 20)]
    [InlineData(30, 0)]
    [InlineData(-10, 30)]  // the clock was put right
    [InlineData(-600, 0)]  // it was set back
    public async Task A_faster_fight_lasts_for_half_an_hour(int minutesLater, int minutesLeft)
    {
        await using var client = await Enter();
        // The start is set directly, so no advert is needed and only the clock decides the answer.
        Server.Act(client, player => player.Get<SpeedUp>().Start = player.Clock.Now);
        Server.Clock.Now += TimeSpan.FromMinutes(minutesLater);
        var left = await client.Ask<S2CRefreshFightSpeedUp>(Game.StageRefreshFightSpeedUp, new C2SRefreshFightSpeedUp());
        Assert.Equal(minutesLeft * 60, left.Duration);
    }

    [Fact]
    public async Task An_advert_that_gives_items_is_spent_by_its_watch()
    {
        await using var client = await Enter();
        await OrderAdvert(client);

        var reply = await client.Ask<S2CAdvertisementWatched>(Game.AdWatched, new C2SAdvertisementWatched { TypeId = 12 });
        // Watched and spent are both 1, so nothing remains that another request could use.
        Assert.Equal((1, 1), (reply.AdDto.Count, reply.AdDto.UsedCount));
        Assert.Equal(90015, reply.Rewards.Single().ItemConfigId);
        Assert.Equal(10, client.Last<S2CUpdateItem>(Game.ItemCommonUpdate).UpdateItems.Single().Count);
    }

    /// <summary>
    /// Product 0 is what the client orders for an advert.
    /// </summary>
    private static Task OrderAdvert(TestClient client) => client.Order(0);
}
