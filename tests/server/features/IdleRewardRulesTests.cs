/*
 * Checks what the idle chest quotes and pays as the server's clock moves. Each test enters with a
 * client, shifts Server.Clock, sends its requests through Quote and Gain, and compares what the
 * player then holds through Owned. Gathered rewards are quoted first and gained second, which
 * Collect joins into one step, while the extra reward is gained without a quote.
 */
using System.Numerics;

namespace Kestrune.Tests.Server;

public class IdleRewardRulesTests : RuleTest
{
    /// <summary>
    /// The row fixes the rate that the tests count on, 100 coins a minute and three stones an hour,
    /// so two hours give 120 * 100 = 12000 coins and 2 * 3 = 6 stones.
    /// </summary>
    protected override IEnumerable<IConfig> Rows =>
        [new IdleChestConfig { TypeId = 300001, StageId = 300001, Gold = "100", DropItem = $"{ItemId.ExpStone}_3" }];

    [Theory]
    [InlineData(630, 1000, 0)]
    [InlineData(2 * 3600, 12000, 6)]
    [InlineData(30 * 3600, 72000, 36)]  // twelve hours at most
    public async Task What_was_quoted_is_paid_once(int seconds, int coins, int stones)
    {
        await using var client = await EnterOpen(ModuleId.IdleReward);
        Server.Clock.Now += TimeSpan.FromSeconds(seconds);
        var quote = await Quote(client);
        Assert.Equal(($"{coins}", stones), (quote.NormalCoins, (int)quote.NormalItems.Sum(item => item.Count)));

        // The payment must follow the quote and not the moment of the claim: 630 seconds hold ten
        // full minutes, or 1000 coins, but 670 would hold eleven, or 1100. The next period starts
        // at the claim.
        Server.Clock.Now += TimeSpan.FromSeconds(40);
        var gain = await Gain(client);
        Assert.Equal((true, Server.Clock.Now.ToUnixTimeSeconds()), (gain.Success, gain.IdleStartTime));
        Assert.False((await Gain(client)).Success);
        Assert.False(await Collect(client));
        Assert.Equal((coins, stones), Owned(client));
    }

    [Fact]
    public async Task A_talent_for_idle_rewards_raises_their_coins()
    {
        await using var client = await EnterOpen(ModuleId.IdleReward);
        Server.Act(client, player =>
        {
            var talent = player.Tables.Get<CommonTalentConfigTable>().Rows.First(row => row.AttributeId == AttrId.IdleRewardPercent);
            player.Get<Talents>().Of(isCommon: true)[talent.NodeId] = 1;
        });
        Server.Clock.Now += TimeSpan.FromHours(1);
        Assert.True(await Collect(client));
        Assert.True(Owned(client).Coins > 6000);
    }

    [Fact]
    public async Task Who_collects_often_gets_as_many_items_as_who_waits()
    {
        await using var client = await EnterOpen(ModuleId.IdleReward);
        for (int i = 0; i < 6; i++)
        {
            // Ten minutes are worth half a stone, so three stones after six rounds need the halves
            // to be carried from one collection to the next.
            Server.Clock.Now += TimeSpan.FromMinutes(10);
            Assert.True(await Collect(client));
        }
        Assert.Equal((6000, 3), Owned(client));
    }

    [Fact]
    public async Task A_clock_that_is_set_back_pays_no_hour_twice()
    {
        await using var client = await EnterOpen(ModuleId.IdleReward);
        Server.Clock.Now += TimeSpan.FromHours(2);
        Assert.True(await Collect(client));

        // Back at the start of the two paid hours nothing is due. Three hours later only the one
        // beyond them counts: 12000 + 6000 coins and 6 + 3 stones.
        Server.Clock.Now -= TimeSpan.FromHours(2);
        await using var again = await Enter();
        Assert.False(await Collect(again));
        Server.Clock.Now += TimeSpan.FromHours(3);
        Assert.True(await Collect(again));
        Assert.Equal((18000, 9), Owned(again));
    }

    [Fact]
    public async Task The_extra_reward_needs_its_gate_an_advert_and_its_interval()
    {
        await using var client = await Enter();
        async Task<bool> Extra() => (await Gain(client, IdleRequest.Extra)).Success;
        void Watch() => Server.Act(client, player => player.Get<Adverts>().Of(AdvertId.ExtraIdleReward).Watched++);

        // This advert is watched behind the closed gate and still counts once the gate opens, as
        // the refusal does not use it up.
        Watch();
        Assert.False(await Extra());
        Server.Act(client, player => player.Open(ModuleId.IdleReward));
        Assert.True(await Extra());
        Server.Clock.Now += TimeSpan.FromHours(2);
        Assert.False(await Extra());
        Watch();
        Assert.True(await Extra());
        Watch();
        Assert.False(await Extra());
        // Two extra rewards of one hour's worth each; the gathered hours were not claimed.
        Assert.Equal((12000, 6), Owned(client));
    }

    private static Task<S2CIdleRewardInfo> Quote(TestClient client) =>
        client.Ask<S2CIdleRewardInfo>(Game.ChestIdleRewardInfo, new C2SIdleRewardInfo { RequestType = IdleRequest.Amounts });

    private static Task<S2CRewardIdleChest> Gain(TestClient client, int type = IdleRequest.Gathered) =>
        client.Ask<S2CRewardIdleChest>(Game.ChestIdleRewardGain, new C2SRewardIdleChest { IdleChestType = type });

    private static async Task<bool> Collect(TestClient client)
    {
        await Quote(client);
        return (await Gain(client)).Success;
    }

    private (BigInteger Coins, BigInteger Stones) Owned(TestClient client) =>
        Held(client, player => (player.Count(ItemId.Coin), player.Count(ItemId.ExpStone)));
}
