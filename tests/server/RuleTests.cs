/*
 * Plays through the basic rules as a client sees them: levels, stages, adverts, purchases, guides,
 * gift codes and the acts of a tester. Such a test starts a server of its own, logs a client in,
 * and compares the answers and the updates pushed along with them. Some log in a second time, as
 * the same player, to see what the server has kept. Time moves only through the server's clock.
 * The last two tests need no server, just the built tables.
 */
using System.Net;
using Google.Protobuf;
using Kestrune.Data;
using Kestrune.Protocol;
using Kestrune.Server;

namespace Kestrune.Tests.Server;

public class RuleTests
{
    private const int Advert = 22;
    private const int Membership = 260303;

    [Fact]
    public async Task An_attribute_is_paid_before_it_is_answered()
    {
        using var server = new TestServer();
        await using var client = await TestClient.Enter(server.Url);
        // A new player has no coins, so these 15 are all he owns; the level costs 10 and leaves
        // the 5 expected below.
        server.Act(client, player => player.Give(Player.CoinId, 15));

        var reply = await client.Ask<S2CAttrLevelUp>(Game.CharacterAttrLevelUp, new C2SAttrLevelUp { AttrKey = "attack" });
        Assert.Equal(("attack", 2, 12L), (reply.AttrKey, reply.NewLevel, reply.AddAttrs.Attack));
        // The order matters here: the update with the new balance must reach the client ahead of
        // the answer to its request.
        Assert.Equal([Game.PlayerInfoUpdate, Game.CharacterAttrLevelUp], client.Codes.TakeLast(2));

        // Only what changed: the client takes every field that is present.
        var profile = client.Last<S2CUpdatePlayer>(Game.PlayerInfoUpdate).PlayerInfo;
        Assert.Equal(new PlayerInfo { PlayerId = client.Account.PlayerId, Coin = "5" }, profile);
    }

    [Theory]
    [InlineData("attack", nameof(Tip.NotEnoughCoins))]
    [InlineData("doubleHitRate", nameof(Tip.Locked))]
    [InlineData("critDamage", nameof(Tip.NotFulfilled))]
    [InlineData("", nameof(Tip.NotFulfilled))]
    public async Task A_refused_level_up_changes_nothing(string key, string tip)
    {
        using var server = new TestServer();
        await using var client = await TestClient.Enter(server.Url);
        // 5 coins are fewer than the 10 that the first attack level costs. The other keys are
        // refused for reasons that have nothing to do with money.
        server.Act(client, player => player.Give(Player.CoinId, 5));
        // This is the profile sent at login, from before the gift. That is why its coins are set
        // to 5 further down, before it is compared with the second login.
        var before = client.Last<S2CPlayerInfo>(Game.GtPlayerInfo);

        var reply = await client.Ask<S2CAttrLevelUp>(Game.CharacterAttrLevelUp, new C2SAttrLevelUp { AttrKey = key });
        // A refusal still gets an answer of the usual type, with nothing but the key in it; the
        // reason travels apart, as a tip.
        Assert.Equal(new S2CAttrLevelUp { AttrKey = key }, reply);
        Assert.Equal(Enum.Parse<Tip>(tip), (Tip)client.Last<S2CTips>(Game.TipsInfo).TipsId);

        // A second login brings the whole profile afresh, so a change that the server made without
        // telling the first client would show.
        await using var again = await TestClient.Enter(server.Url);
        before.PlayerInfo.Coin = "5";
        Assert.Equal(before, again.Last<S2CPlayerInfo>(Game.GtPlayerInfo));
    }

    [Fact]
    public async Task Kills_pay_no_more_than_a_stage_can_hold()
    {
        using var server = new TestServer();
        await using var client = await TestClient.Enter(server.Url);
        Task<S2CDefeatEnemy> Kill(int stage, params int[] enemies) =>
            client.Ask<S2CDefeatEnemy>(Game.StageDefeatEnemy, new C2SDefeatEnemy { StageId = stage, Round = 1, Enemys = { enemies } });

        // Two enemies of kind 1 bring 14 coins, thus 7 each.
        Assert.True((await Kill(300001, 1, 1)).Success);
        Assert.Equal("14", client.Last<S2CUpdatePlayer>(Game.PlayerInfoUpdate).PlayerInfo.Coin);

        Assert.False((await Kill(300001, 2)).Success);  // not of this stage
        Assert.False((await Kill(300002, 1)).Success);  // not open yet
        Assert.Equal("14", client.Last<S2CUpdatePlayer>(Game.PlayerInfoUpdate).PlayerInfo.Coin);

        // Two of the ten have been paid for already, so only 8 of these 100 count: 14 + 8 × 7 =
        // 70. The limit holds over all reports for the stage, not for one request.
        await Kill(300001, [.. Enumerable.Repeat(1, 100)]);  // ten live there
        Assert.Equal("70", client.Last<S2CUpdatePlayer>(Game.PlayerInfoUpdate).PlayerInfo.Coin);
    }

    [Fact]
    public async Task Stages_open_one_after_the_other()
    {
        using var server = new TestServer();
        await using var client = await TestClient.Enter(server.Url);
        async Task<bool> End(int stage, int round, bool lost = false) =>
            (await client.Ask<S2CPassStage>(Game.StageEndRound, new C2SPassStage { StageId = stage, Round = round, WasBeated = lost })).Success;

        Assert.False(await End(300002, 1));
        // Round 5 is the last of this stage, as its win opens the next one below, so a sixth is
        // refused.
        Assert.False(await End(300001, 6));
        // A defeat is a valid report and succeeds, but it opens nothing: the next stage is still
        // refused in the line after it.
        Assert.True(await End(300001, 5, lost: true));
        Assert.False(await End(300002, 1));
        Assert.True(await End(300001, 5));
        // Round 3 is accepted but does not finish the stage, so 300003 stays closed, and the login
        // below shows 300001 as the highest stage passed.
        Assert.True(await End(300002, 3));
        Assert.False(await End(300003, 1));

        await using var again = await TestClient.Enter(server.Url);
        var progress = again.Last<S2CFightStage>(Game.StageMainProgress);
        Assert.Equal(new S2CFightStage { CurrentStageId = 300002, Round = 3, TopStageId = 300001 }, progress);
    }

    [Fact]
    public async Task An_advert_pays_once()
    {
        using var server = new TestServer();
        await using var client = await TestClient.Enter(server.Url);
        var watched = new C2SAdvertisementWatched { TypeId = Advert };
        // Send is used instead of Ask because a refused watch is answered by a tip and not by a
        // message of its own code. Next waits for that tip.
        async Task<int> Refused(IMessage request)
        {
            await client.Send(Game.AdWatched, request);
            return (await client.Next<S2CTips>(Game.TipsInfo)).TipsId;
        }

        Assert.False((await client.Ask<S2CFightSpeedUp>(Game.StageFightSpeedUp, new C2SFightSpeedUp { AdId = Advert })).Success);
        Assert.Equal((int)Tip.NotFulfilled, await Refused(watched));  // nothing was ordered

        await OrderAdvert(client);
        var record = (await client.Ask<S2CAdvertisementWatched>(Game.AdWatched, watched)).AdDto;
        // One watch is recorded, none is spent, and two a day are allowed. The speed-up is what
        // spends it, so a second one without another watch fails.
        Assert.Equal((1, 0, 2), (record.Count, record.UsedCount, record.TotalCount));
        var speed = await client.Ask<S2CFightSpeedUp>(Game.StageFightSpeedUp, new C2SFightSpeedUp { AdId = Advert });
        Assert.True(speed is { Success: true, Duration: > 0 });
        Assert.Equal(1, client.Last<S2CAdvertisementUpdate>(Game.AdUpdate).AdDto.UsedCount);
        Assert.False((await client.Ask<S2CFightSpeedUp>(Game.StageFightSpeedUp, new C2SFightSpeedUp { AdId = Advert })).Success);

        await OrderAdvert(client);
        // The second watch follows the first too closely. The refusal does not use up the order:
        // after a minute the same watch is accepted without a new one.
        Assert.Equal((int)Tip.TooSoon, await Refused(watched));
        server.Clock.Now += TimeSpan.FromMinutes(1);
        await client.Ask<S2CAdvertisementWatched>(Game.AdWatched, watched);
        // Another minute passes so that the next refusal can only come from the daily limit of
        // two, and not from the wait.
        server.Clock.Now += TimeSpan.FromMinutes(1);
        await OrderAdvert(client);
        Assert.Equal((int)Tip.UsedUp, await Refused(watched));

        // The next day counts anew, but a watch that was not spent remains.
        server.Clock.Now += TimeSpan.FromDays(1);
        // The first request after the change of day brings the new advert list. Yesterday ended
        // with 2 watched and 1 used; the one left over appears as 1 watched and 0 used.
        await client.Ask<S2CHeartbeat>(Game.GtPlayerHeartbeat, new C2SHeartbeat());
        var today = client.Last<S2CAdvertisementInfo>(Game.AdModuleInfo).AdDtos.Single(advert => advert.TypeId == Advert);
        Assert.Equal((1, 0), (today.Count, today.UsedCount));
    }

    [Fact]
    public async Task An_advert_that_gives_items_is_spent_by_its_watch()
    {
        using var server = new TestServer();
        await using var client = await TestClient.Enter(server.Url);
        await OrderAdvert(client);

        // The order does not name an advert, so the same helper serves this one too. Here the
        // watch itself pays out, which is why the count and the used count rise together.
        var reply = await client.Ask<S2CAdvertisementWatched>(Game.AdWatched, new C2SAdvertisementWatched { TypeId = 12 });
        Assert.Equal((1, 1), (reply.AdDto.Count, reply.AdDto.UsedCount));
        Assert.Equal(90015, reply.Rewards.Single().ItemConfigId);
        Assert.Equal(10, client.Last<S2CUpdateItem>(Game.ItemCommonUpdate).UpdateItems.Single().Count);
    }

    [Fact]
    public async Task A_purchase_is_delivered_when_its_payment_is_reported_and_only_once()
    {
        using var server = new TestServer();
        await using var client = await TestClient.Enter(server.Url);
        var order = await client.Ask<S2CCreateDOrder>(Game.SdkChargeCreateDravokOrder, new C2SCreateDOrder { ChargeProductId = Membership, OrderType = 1 });
        Assert.Equal(Membership, order.ChargeProductId);

        // The order id and the prepare id must belong together: a wrong one on either side is a
        // conflict, and neither attempt spoils the order for the true report.
        Assert.Equal(HttpStatusCode.Conflict, await Pay(server, order.GameOrderId, "guessed"));
        Assert.Equal(HttpStatusCode.Conflict, await Pay(server, "100001-guessed", order.PrepareId));
        Assert.Equal(HttpStatusCode.OK, await Pay(server, order.GameOrderId, order.PrepareId));
        // The payment comes in over HTTP and not from the client, so the client has to wait for an
        // update that it did not ask for.
        Assert.True((await client.Next<S2CUpdatePlayer>(Game.PlayerInfoUpdate)).PlayerInfo.MemberShip);
        Assert.Equal(HttpStatusCode.Conflict, await Pay(server, order.GameOrderId, order.PrepareId));

        // Members get something every day.
        for (int day = 1; day <= 2; day++)
        {
            // Two heartbeats a day must bring one reward, so the number of reward messages
            // received so far equals the number of days.
            await client.Ask<S2CHeartbeat>(Game.GtPlayerHeartbeat, new C2SHeartbeat());
            await client.Ask<S2CHeartbeat>(Game.GtPlayerHeartbeat, new C2SHeartbeat());
            Assert.Equal(day, client.Codes.Count(code => code == Game.PlayerMemberDailyReward));
            Assert.NotEmpty(client.Last<S2CMemberDailyReward>(Game.PlayerMemberDailyReward).MemberReward);
            server.Clock.Now += TimeSpan.FromDays(1);
        }

        // An unknown product is answered with product 0.
        var unknown = await client.Ask<S2CCreateDOrder>(Game.SdkChargeCreateDravokOrder, new C2SCreateDOrder { ChargeProductId = 1, OrderType = 1 });
        Assert.Equal(0, unknown.ChargeProductId);
    }

    [Fact]
    public async Task A_finished_guide_stays_finished()
    {
        using var server = new TestServer();
        await using var client = await TestClient.Enter(server.Url);
        Assert.Equal(99, (await client.Ask<S2CGuideStart>(Game.GuideInfoStart, new C2SGuideStart { DoingId = 99 })).DoingId);
        Assert.Equal([99], (await client.Ask<S2CGuideFinish>(Game.GuideInfoFinish, new C2SGuideFinish { FinishId = 99 })).FinishIds);

        await using var again = await TestClient.Enter(server.Url);
        // The expected list has no other field set, so the guide must no longer count as being
        // done.
        Assert.Equal(new S2CGuideList { FinishIds = { 99 } }, again.Last<S2CGuideList>(Game.GuideInfoList));
        await again.Send(Game.GuideInfoStart, new C2SGuideStart { DoingId = 99 });
        await again.Next<S2CTips>(Game.TipsInfo);
    }

    [Fact]
    public async Task A_gift_code_works_once_however_it_is_written()
    {
        using var server = new TestServer();
        await using var client = await TestClient.Enter(server.Url);
        Task<S2CRedeemCode> Redeem(string code) => client.Ask<S2CRedeemCode>(Game.PlayerRedeemCode, new C2SRedeemCode { Code = code });

        // Spaces around the code and the case of its letters do not matter, so the second spelling
        // is the same code and has been used up.
        Assert.True((await Redeem(" kestrune ")).Success);
        Assert.NotEqual(0, client.Last<S2CUpdatePlayer>(Game.PlayerInfoUpdate).PlayerInfo.Diamond);
        Assert.False((await Redeem("KESTRUNE")).Success);
        Assert.False((await Redeem("' OR 1=1 --")).Success);
    }

    [Theory]
    [InlineData("act=addMoney&coin=99999999999999999999999", HttpStatusCode.OK)]
    [InlineData("act=addItem&items=90003_5|90004_1", HttpStatusCode.OK)]
    [InlineData("act=addItem&items=5_5", HttpStatusCode.BadRequest)]
    [InlineData("act=addItem&items=x", HttpStatusCode.BadRequest)]
    [InlineData("act=finishGuide&id=100,101", HttpStatusCode.OK)]
    [InlineData("act=nothing", HttpStatusCode.BadRequest)]
    [InlineData("act=addMoney&coin=1&passwd=wrong", HttpStatusCode.Forbidden)]
    public async Task Gm_acts(string act, HttpStatusCode status)
    {
        using var server = new TestServer();
        await using var client = await TestClient.Enter(server.Url);
        using var http = new HttpClient(new SocketsHttpHandler { UseProxy = false });
        // The case that brings a password of its own must not get the right one as well.
        string login = act.Contains("passwd") ? "username=tester" : "username=tester&passwd=secret";

        var response = await http.GetAsync($"{server.HttpUrl}/gm?{login}&account={client.Account.OpenId}&{act}", TestContext.Current.CancellationToken);
        Assert.Equal(status, response.StatusCode);
        // A refused act is judged by its status alone; there is no update to wait for.
        if (status != HttpStatusCode.OK) return;

        // The amount is far beyond the range of a long, so coins must be kept and sent without
        // being squeezed into one. A new player has none, and the total therefore equals the gift.
        if (act.Contains("coin")) Assert.Equal("99999999999999999999999", (await client.Next<S2CUpdatePlayer>(Game.PlayerInfoUpdate)).PlayerInfo.Coin);
        else if (act.Contains("Guide")) Assert.Equal([100, 101], (await client.Next<S2CGuideList>(Game.GuideInfoList)).FinishIds);
        else Assert.Equal([90003, 90004], (await client.Next<S2CUpdateItem>(Game.ItemCommonUpdate)).UpdateItems.Select(item => item.ItemConfigId));
    }

    [Fact]
    public void Every_tip_has_its_text()
    {
        // The number of a tip is the key of its row in the hint table, so a new tip needs a row
        // there too.
        var hints = ConfigTables.Load(ConfigPack.ReadBuilt()).Get<HintConfigTable>();
        Assert.All(Enum.GetValues<Tip>(), tip => Assert.True(hints.ContainKey((int)tip), tip.ToString()));
    }

    [Theory]
    [InlineData(4, 59, 0)]
    [InlineData(5, 0, 1)]
    public void A_day_begins_with_the_reset(int hour, int minute, int daysLater)
    {
        // The clock starts at 5:00 in UTC+8, the very moment at which a day begins. 4:59 on the
        // next morning still belongs to that day, and 5:00 raises the number of the day by one.
        var time = new TestClock { Now = new DateTimeOffset(2030, 1, 1, 5, 0, 0, TimeSpan.FromHours(8)) };
        var clock = new GameClock(time, ConfigTables.Load(ConfigPack.ReadBuilt()));
        int before = clock.Today;
        time.Now = new DateTimeOffset(2030, 1, 2, hour, minute, 0, TimeSpan.FromHours(8));
        Assert.Equal(before + daysLater, clock.Today);
    }

    private static Task OrderAdvert(TestClient client) =>
        client.Ask<S2CCreateDOrder>(Game.SdkChargeCreateDravokOrder, new C2SCreateDOrder { ChargeProductId = 0, OrderType = 67 });

    /// <summary>
    /// Reports a payment as a form post. The status is returned and not checked here, because the
    /// caller also tests reports that must fail.
    /// </summary>
    private static async Task<HttpStatusCode> Pay(TestServer server, string order, string prepare)
    {
        using var http = new HttpClient(new SocketsHttpHandler { UseProxy = false });
        using var form = new FormUrlEncodedContent(new Dictionary<string, string> { ["order"] = order, ["prepare"] = prepare });
        return (await http.PostAsync($"{server.HttpUrl}/pay", form)).StatusCode;
    }
}
