/*
 * Puts a hero on stars that yield coins over time, moves the clock and compares what is gathered
 * with sums done by hand. Output comes in whole periods of a minute, up to a store of sixty; a
 * speed-up halves the period, while levels, the hero and the mine change the yield of each.
 * Whenever one of these changes, the time before it must still count at the old rate, which is
 * what most tests here are after. EnterWithKaiOn prepares a star with Kai on it, and Pass, SpeedUp
 * and Gather do the rest.
 */
using Google.Protobuf;

namespace Kestrune.Tests.Server;

public class StarMineRulesTests : RuleTest
{
    /// <summary>
    /// Near suits Kai from the start, Hard asks for a hero of level 2, Far for a mine of level 2,
    /// and Own is of Kai's type.
    /// </summary>
    private const int Near = 360001, Hard = 360002, Far = 360003, Own = 360004, Kai = 100001, Bronze = ItemId.BronzeStarCoin;

    // Ten a minute, a store of an hour; of another type than Kai.
    protected override IEnumerable<IConfig> Rows =>
    [
        Star(Near, heroLevel: 1, mineLevel: 1), Star(Hard, heroLevel: 2, mineLevel: 1), Star(Far, heroLevel: 1, mineLevel: 2),
        Star(Own, heroLevel: 1, mineLevel: 1, type: 1),
        .. from star in new[] { Near, Hard, Far, Own }
           from level in Enumerable.Range(0, 3)
           select new StarLevelConfig { TypeId = LevelKey.Of(star, level), CostValue = "50", MinePerTime = 10 * Math.Max(1, level) },
        new MiningLevelConfig { TypeId = 1, Exp = 1000 },
        new MiningLevelConfig { TypeId = 2, Exp = 10, ItemId = Far, Value = 1 },
        new MiningLevelConfig { TypeId = 3, ItemId = ItemId.GoldStarCoin, Value = 7, MiningBonus = 5000 },
    ];

    /// <summary>
    /// Plain periods take 60 seconds and sped-up ones 30. After 90 seconds one period and a half
    /// are done, so the other half needs 15 more, and 14 are not enough. A day fills the store with
    /// 3600 / 60 = 60 periods, and 60 * 10 is the most it pays.
    /// </summary>
    [Theory]
    [InlineData(150, 0, 20)]
    [InlineData(90, 15, 20)]       // half a period was done: the rest takes half as long
    [InlineData(90, 14, 10)]
    [InlineData(0, 150, 50)]
    [InlineData(86400, 60, 600)]   // the store is full
    public async Task A_gathering_pays_for_whole_periods(int plainSeconds, int spedUpSeconds, int pay)
    {
        await using var client = await EnterWithKaiOn(Near);
        Pass(plainSeconds);
        if (spedUpSeconds > 0) await SpeedUp(client);
        Pass(spedUpSeconds);

        var reply = await Gather(client);
        // Each period gives ten coins and one point of experience, hence the tenth.
        Assert.Equal((Bronze, pay, pay / 10), (reply.Rewards.Single().ItemConfigId, reply.Rewards[0].Count, reply.AddedExp));
        Assert.Equal(1, Held(client, player => player.Progress(Goal.StarGatherings)));
        Assert.Equal((int)StarMineTip.NothingToGather, await client.Refused(Game.StarReward, new C2SStarReward { ConfigId = Near }));
    }

    [Fact]
    public async Task A_speed_up_that_ended_in_the_players_absence_counts_only_for_its_hour()
    {
        await using (var before = await EnterWithKaiOn(Near))
        {
            await SpeedUp(before);
            // Gathering halfway keeps the store from filling: 1500 seconds make 50 periods, but
            // 3000 at once would make 100 and stop at 60.
            for (int i = 0; i < 2; i++)
            {
                Pass(1500);
                await Gather(before);
            }
        }
        // The speed-up has 600 of its 3600 seconds left. These make 20 periods and the 300 plain
        // seconds after them five, so 200 + 50 coins are due.
        Pass(600 + 300);

        await using var client = await Enter();
        Assert.Equal(0, (await Info(client)).AccelerateFinishTime);
        Assert.Equal(200 + 50, (await Gather(client)).Rewards[0].Count);
    }

    [Fact]
    public async Task A_star_of_his_own_type_yields_half_as_much_again()
    {
        await using var client = await EnterWithKaiOn(Own);
        Assert.Equal(15, (await Info(client)).StarDtos.Single(star => star.ConfigId == Own).ProduceSpeed);
    }

    [Fact]
    public async Task A_second_speed_up_begins_where_the_first_one_ends()
    {
        await using var client = await EnterWithKaiOn(Near);
        await SpeedUp(client);
        Pass(600);
        await SpeedUp(client);
        // The second hour is added to the 3000 seconds still left and does not start from now,
        // which would lose them.
        Assert.Equal(2 * 3600 - 600, (await Info(client)).AccelerateFinishTime - Server.Clock.Now.ToUnixTimeSeconds());
    }

    [Fact]
    public async Task A_hero_who_moves_leaves_his_output_behind_and_gains_speed_with_his_level()
    {
        await using var client = await EnterWithKaiOn(Near);
        await Upgrade(client, Hard);
        Pass(120);
        var moved = await client.Ask<S2CStarSettleHero>(Game.StarSettleHero, new C2SStarSettleHero { ConfigId = Hard, HeroId = Kai });
        // Near keeps the two periods Kai made there but has no hero any more. On Hard he is below
        // the level asked for and makes only half, 5 instead of 10.
        Assert.Equal([(Near, 0, 20L, 10L), (Hard, Kai, 0L, 5L)],
            moved.StarDto.Select(star => (star.ConfigId, star.HeroId, star.ResourceNumber, star.ProduceSpeed)));

        Pass(120);
        // The level is raised between two waits: the two periods before it count 5 each and the
        // one after it 10, on top of the 20 left on Near.
        Server.Act(client, player => player.Get<Heroes>().Owned[Kai].Level = 2);
        Pass(60);
        Assert.Equal(20 + 2 * 5 + 10, (await Gather(client)).Rewards[0].Count);
    }

    [Fact]
    public async Task A_clock_that_is_set_back_pays_no_period_twice()
    {
        await using var client = await EnterWithKaiOn(Near);
        Pass(600);
        await Gather(client);

        // The clock now stands before the last gathering. The new level and the upgrade both
        // change the yield, and neither may move the start of the count back with it.
        Pass(-600);
        Server.Act(client, player => player.Get<Heroes>().Owned[Kai].Level = 2);
        await Upgrade(client, Near);
        Pass(600);
        // The clock is only back at the time of the last gathering, and these ten minutes were
        // paid already.
        Assert.Equal((int)StarMineTip.NothingToGather, await client.Refused(Game.StarReward, new C2SStarReward { ConfigId = Near }));
        Pass(60);
        // One new period, at the 20 coins of the star's second level.
        Assert.Equal(20, (await Gather(client)).Rewards[0].Count);
    }

    [Fact]
    public async Task Levels_are_paid_and_told_before_the_mine()
    {
        await using var client = await EnterWithKaiOn(Near);
        // A full store adds 60 points to 999. Level 2 takes 1000 and level 3 takes 10 of the
        // remaining 59; the last level asks for none, so what is left is dropped and 0 is shown.
        Server.Act(client, player => player.Get<StarMine>().Exp = 999);
        Pass(3600);
        await Gather(client);

        var info = await client.Next<S2CStarModuleInfo>(Game.StarModuleInfo);
        // The bonus of mine level 3 is in ten-thousandths too: 5000 lifts the star's 10 to 15.
        Assert.Equal((3, 0, 15), (info.Lv, info.Exp, info.StarDtos[0].ProduceSpeed));
        // The order matters to the client: first what was gathered, then the rewards of the
        // levels, and the mine's new state last.
        Assert.Equal([Game.StarReward, Game.StarModuleUpgrade, Game.StarModuleInfo], client.Codes.TakeLast(3));
        var rewards = client.Last<S2CStarModuleUpgrade>(Game.StarModuleUpgrade).Rewards;
        // Two levels at once still bring the rewards of both, lowest level first.
        Assert.Equal([Far, ItemId.GoldStarCoin], rewards.Select(item => item.ItemConfigId));
        Server.Act(client, player => Assert.Equal(7, player.Count(ItemId.GoldStarCoin)));
    }

    [Fact]
    public async Task Refusals_change_nothing()
    {
        await using var client = await EnterWithKaiOn(Near);
        // This spends the last of the 100 coins and brings Near to its highest level, which the
        // refusals for Near and Hard below depend on.
        await Upgrade(client, Near);
        var before = await Info(client);
        (Game Code, IMessage Request, Enum Tip)[] refused =
        [
            (Game.StarUpgrade, new C2SStarUpgrade { ConfigId = 7 }, Tip.NotFulfilled),
            (Game.StarUpgrade, new C2SStarUpgrade { ConfigId = Near }, Tip.HighestLevel),
            (Game.StarUpgrade, new C2SStarUpgrade { ConfigId = Hard }, Tip.NotEnoughItems),
            (Game.StarUpgrade, new C2SStarUpgrade { ConfigId = Far }, StarMineTip.MineLevelTooLow),
            (Game.StarSettleHero, new C2SStarSettleHero { ConfigId = Hard, HeroId = Kai }, StarMineTip.NotOpened),
            (Game.StarSettleHero, new C2SStarSettleHero { ConfigId = Near, HeroId = Kai }, StarMineTip.AlreadyThere),
            (Game.StarSettleHero, new C2SStarSettleHero { ConfigId = Near, HeroId = 100002 }, Tip.NotOwned),
            (Game.StarUnsettleHero, new C2SStarUnsettleHero { ConfigId = Hard }, StarMineTip.NotOpened),
            (Game.StarProduceAccelerate, new C2SStarProduceAccelerate(), Tip.NotFulfilled),
        ];
        // The tips come from two enums, so they are compared by their numbers.
        foreach (var (code, request, tip) in refused) Assert.Equal(Convert.ToInt32(tip), await client.Refused(code, request));
        // The clock has not moved in between, so any difference would come from a refused request.
        Assert.Equal(before, await Info(client));
    }

    private static StarListConfig Star(int id, int heroLevel, int mineLevel, int type = 2) => new()
    {
        TypeId = id, StarType = type, ProduceId = Bronze, CostId = Bronze, MiningLevel = heroLevel, UnlockLevel = mineLevel,
        TimePerMining = 60, MaxMiningTime = 3600, ExpPerMining = 1, MaxLevel = 2,
    };

    /// <summary>
    /// The upgrade from level 0 is what opens a star, so it must come before the hero is sent. The
    /// 100 coins pay for two upgrades, this one and one more that a test may make.
    /// </summary>
    private async Task<TestClient> EnterWithKaiOn(int star)
    {
        var client = await Enter();
        Assert.Equal((int)Tip.Locked, await client.Refused(Game.StarUpgrade, new C2SStarUpgrade { ConfigId = star }));
        Server.Act(client, player =>
        {
            player.Open(ModuleId.StarMine);
            player.Give(Bronze, 100);
        });
        await Upgrade(client, star);
        await client.Ask<S2CStarSettleHero>(Game.StarSettleHero, new C2SStarSettleHero { ConfigId = star, HeroId = Kai });
        return client;
    }

    /// <summary>
    /// A negative number sets the clock back.
    /// </summary>
    private void Pass(int seconds) => Server.Clock.Now += TimeSpan.FromSeconds(seconds);

    private Task SpeedUp(TestClient client)
    {
        // Each speed-up uses up one watched advert, so one is added every time.
        Server.Act(client, player => player.Get<Adverts>().Of(AdvertId.StarMineSpeedUp).Watched++);
        return client.Ask<S2CStarProduceAccelerate>(Game.StarProduceAccelerate, new C2SStarProduceAccelerate());
    }

    private static Task Upgrade(TestClient client, int star) =>
        client.Ask<S2CStarUpgrade>(Game.StarUpgrade, new C2SStarUpgrade { ConfigId = star });

    private static Task<S2CStarModuleInfo> Info(TestClient client) =>
        client.Ask<S2CStarModuleInfo>(Game.StarModuleInfo, new C2SStarModuleInfo());

    /// <summary>
    /// Gathers from all stars at once, so what a hero left behind on another star is included.
    /// </summary>
    private static Task<S2CStarReward> Gather(TestClient client) =>
        client.Ask<S2CStarReward>(Game.StarReward, new C2SStarReward { ConfigId = StarListConfigTable.AllStars });
}
