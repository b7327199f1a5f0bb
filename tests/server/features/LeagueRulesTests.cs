/*
 * Checks a league season from signing up through fights to its reward, and the two shops that sell
 * for league gear. Arrive enters, opens the gate, sets the division and usually signs up; it or
 * the test itself must set _client before the helpers that send requests are used. A fight is a
 * Begin and an End for the same battle, and moving Server.Clock brings new tickets and ends
 * seasons. A finished season has to be collected before the next sign-up.
 */
namespace Kestrune.Tests.Server;

public class LeagueRulesTests : RuleTest
{
    private const int First = 101, Second = 102, Silver = 201, Guard = 1, King = 2, Nova = 100013;

    /// <summary>
    /// Everything that a battle from Battle holds: three guards and one king, which is what a win
    /// has to report.
    /// </summary>
    private static readonly int[] AllKills = [Guard, Guard, Guard, King];

    /// <summary>
    /// Second leads back to itself, so it can be won day after day once First is done.
    /// </summary>
    protected override IEnumerable<IConfig> Rows => [Battle(First, Second), Battle(Second, Second), Battle(Silver, Silver)];

    /// <summary>
    /// Four enemies share the rewards, so each kill is worth 100 / 4 = 25 points and 20 / 4 = 5
    /// gear. Two guards come first, then a guard and the king in either order, which is why a king
    /// reported alone is impossible while Guard, Guard, King, Guard is accepted.
    /// </summary>
    private static RankingMatchBattleConfig Battle(int id, int next) =>
        new() { TypeId = id, NextId = next, Wave = "1_2,1_1|2_1", ScoreReward = "100", GearReward = "20" };

    /// <summary>
    /// Held in a field because some tests disconnect and enter again, and the helpers must then
    /// talk to the new connection.
    /// </summary>
    private TestClient _client = null!;

    /// <summary>
    /// The division is set before the sign-up, so that the group is made for it. The shop tests do
    /// without the sign-up, as the league shops need only the gate.
    /// </summary>
    private async Task Arrive(int division = Leagues.LowestDivision, bool signsUp = true)
    {
        _client = await Enter();
        Server.Act(_client, player =>
        {
            player.Open(ModuleId.League);
            player.Get<League>().Division = division;
        });
        if (signsUp) Assert.True(await SignUp());
    }

    private async Task<bool> SignUp() =>
        (await _client.Ask<S2CLeaguesSignUp>(Game.LeaguesSeasonSignup, new C2SLeaguesSignUp())).Success;
    private async Task<bool> Collect() =>
        (await _client.Ask<S2CLeaguesReward>(Game.LeaguesSeasonReward, new C2SLeaguesReward())).Success;
    private Task<S2CLeaguesState> State() => _client.Ask<S2CLeaguesState>(Game.LeaguesSeasonState, new C2SLeaguesState());

    /// <summary>The ranking is also pushed, so those that are under way are let pass first.</summary>
    private async Task<S2CLeaguesRankDetail> Detail()
    {
        await State();
        return await _client.Ask<S2CLeaguesRankDetail>(Game.LeaguesSeasonRankDetail, new C2SLeaguesRankDetail());
    }

    /// <summary>
    /// The advert's id goes along with every kind of cost. A start that is not allowed comes back
    /// as Success false, not as a refusal with a tip.
    /// </summary>
    private async Task<bool> Begin(int battle, LeagueCost cost = LeagueCost.Ticket) => (await _client.Ask<S2CEnterLeaguesFight>(
        Game.LeaguesSeasonEnterFight,
        new C2SEnterLeaguesFight { StageId = battle, CostType = (int)cost, AdId = AdvertId.League })).Success;

    /// <summary>
    /// The kills are sent in the order in which they fell, and that order is checked against the
    /// waves. With none given, the report has an empty list.
    /// </summary>
    private Task<S2CLeaguesFightEnd> End(int battle, LeagueOutcome outcome, params int[] kills) => _client.Ask<S2CLeaguesFightEnd>(
        Game.LeaguesSeasonFightEnd, new C2SLeaguesFightEnd { StageId = battle, ForwardState = (int)outcome, Enemys = { kills } });

    /// <summary>
    /// Makes the same round trip as Detail before it asks, and fails unless the answer holds
    /// exactly one shop.
    /// </summary>
    private async Task<ShopDto> Shop(int id)
    {
        await State();
        return (await _client.Ask<S2CShopsInfo>(Game.ShopList, new C2SShopsInfo { ShopIds = { id } })).ShopDtos.Single();
    }

    private static C2SShopBuy Order(int shop, int commodity) => new() { ShopId = shop, ConfigId = commodity, Number = 1 };

    private long Count(int item) => Count(_client, item);

    private void Give(int item, int count) => Server.Act(_client, player => player.Give(item, count));

    [Fact]
    public async Task Signing_up_makes_one_group_whose_rivals_score_by_the_clock()
    {
        _client = await EnterOpen(ModuleId.ShopTab);
        // The shop tab is open but the league is not: a ticket already shows, yet there is no
        // group and no sign-up, and both league shops stay locked.
        Assert.Equal((1, 0, false), ((await Detail()).Tickets, (await Detail()).RankPlayers.Count, await SignUp()));
        foreach (int shop in new[] { Shops.LeagueDaily, Shops.LeagueSeason })
            Assert.Equal((int)Tip.Locked, await _client.Refused(Game.ShopBuy, Order(shop, 1)));
        Server.Act(_client, player => player.Open(ModuleId.League));
        // The values are evaluated from left to right, so the fight is tried before the sign-up,
        // and the second sign-up finds the first one done.
        Assert.Equal((false, true, false), (await Begin(First), await SignUp(), await SignUp()));

        var before = (await Detail()).RankPlayers;
        Assert.Equal(Enumerable.Range(1, Leagues.GroupSize), before.Select(entry => entry.Rank));
        // Sorting keeps entries with equal scores in their order, so this holds whenever the
        // scores do not rise from one rank to the next.
        Assert.Equal(before.OrderByDescending(entry => entry.Score), before);
        Assert.Equal(Leagues.GroupSize, before.DistinctBy(entry => entry.Name).Count());
        Assert.Equal(_client.Account.PlayerId, Assert.Single(before, entry => entry.HasPlayerId).PlayerId);

        Server.Clock.Now += TimeSpan.FromDays(3);
        // Ranks may change within three days, so entries are matched by name, which the check
        // above has shown to be unique. No score may fall, and more than a quarter of the group
        // must have gained.
        var gains = (await Detail()).RankPlayers.Select(entry => entry.Score - before.Single(it => it.Name == entry.Name).Score).ToList();
        Assert.True(gains.Min() >= 0 && gains.Count(gain => gain > 0) > Leagues.GroupSize / 4);
    }

    /// <summary>
    /// Payment depends on the kills and not on the outcome: an escape after all four earns the same
    /// 100 and 20 as a win, but only the win completes the battle. A fight without kills is valid
    /// and earns nothing.
    /// </summary>
    [Theory]
    [InlineData(LeagueOutcome.Win, new[] { Guard, Guard, King, Guard }, "90023_100,90024_20", First)]
    [InlineData(LeagueOutcome.Escape, new[] { Guard, Guard, Guard, King }, "90023_100,90024_20", 0)]
    [InlineData(LeagueOutcome.Loss, new[] { Guard }, "90023_25,90024_5", 0)]
    [InlineData(LeagueOutcome.Escape, new int[0], "", 0)]
    public async Task A_fight_pays_by_its_kills_and_once(LeagueOutcome outcome, int[] kills, string earned, int completed)
    {
        await Arrive();
        await Begin(First);
        S2CLeaguesFightEnd answer = await End(First, outcome, kills);
        Assert.Equal((true, earned), (answer.Success, ItemText.Write(answer.ShowItems)));
        // A second report, even a better one, gets the first answer again and adds nothing to
        // score, gear or goal.
        Assert.Equal(answer, await End(First, LeagueOutcome.Win, AllKills));

        S2CLeaguesRankDetail detail = await Detail();
        Assert.Equal((completed, 25 * kills.Length, 5L * kills.Length),
            (detail.CompletedStageId, detail.RankPlayers.Single(entry => entry.HasPlayerId).Score, Count(ItemId.LeagueGear)));
        Assert.Equal(1, Held(_client, player => player.Progress(Goal.LeagueFights)));
    }

    /// <summary>
    /// In turn: a win with the king still alive, a king too early, one king too many, an outcome of
    /// 0, and a battle other than the one begun.
    /// </summary>
    [Theory]
    [InlineData(First, LeagueOutcome.Win, new[] { Guard, Guard, Guard })]
    [InlineData(First, LeagueOutcome.Loss, new[] { King })]  // before his wave
    [InlineData(First, LeagueOutcome.Loss, new[] { Guard, Guard, Guard, King, King })]
    [InlineData(First, (LeagueOutcome)0, new[] { Guard })]
    [InlineData(Second, LeagueOutcome.Loss, new[] { Guard })]
    public async Task An_impossible_report_is_answered_and_earns_nothing(int battle, LeagueOutcome outcome, int[] kills)
    {
        await Arrive();
        Assert.False((await End(First, LeagueOutcome.Win, AllKills)).Success);
        await Begin(First);
        Assert.Equal((new S2CLeaguesFightEnd(), 0L), (await End(battle, outcome, kills), Count(ItemId.LeagueGear)));
    }

    [Fact]
    public async Task Each_entry_is_paid_once_and_the_day_brings_the_ticket_back()
    {
        await Arrive();
        // Second is closed until First is won. Beginning First twice succeeds on one ticket,
        // because a fight under way is not charged again.
        Assert.Equal((false, true, true), (await Begin(Second), await Begin(First), await Begin(First)));
        await End(First, LeagueOutcome.Win, AllKills);
        Server.Act(_client, player => player.Profile.Diamonds = 0);
        // The ticket is spent, there are no diamonds, no advert was watched, and 3 is no cost that
        // can be paid with.
        foreach (LeagueCost cost in new[] { LeagueCost.Ticket, LeagueCost.Diamonds, LeagueCost.Advert, (LeagueCost)3 })
            Assert.False(await Begin(Second, cost));

        List<int> prices = Held(_client, player => player.Tables.Constants.GetListValue(ConstantId.LeagueEntryPrices, ','));
        // The last price is tried twice to show that it stays in force beyond the end of the list:
        // prices a, b are charged as a, b, b.
        foreach (int price in prices.Append(prices[^1]))
        {
            Give(ItemId.Diamond, price);
            Assert.Equal((true, true, 0L),
                (await Begin(Second, LeagueCost.Diamonds), await Begin(Second, LeagueCost.Diamonds), Count(ItemId.Diamond)));
            // Ending the fight makes the next Begin a new entry; otherwise it would go on for
            // free.
            await End(Second, LeagueOutcome.Loss);
        }

        Server.Clock.Now += TimeSpan.FromDays(1);
        Assert.True(await Detail() is { Tickets: 1, UsedDiamondTimes: 0 });
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(1, 2)]  // and the new day's own
    public async Task A_fight_that_was_broken_off_is_free_when_he_returns(int daysAway, int freeFights)
    {
        await Arrive();
        Assert.True(await Begin(First));
        await _client.DisposeAsync();
        Server.Clock.Now += TimeSpan.FromDays(daysAway);
        _client = await Enter();

        for (int i = 0; i < freeFights; i++)
        {
            // The broken fight gives its entry back. After a day away there are two free fights,
            // yet the count reads 1 before each of them, not 2.
            Assert.Equal((1, true), ((await Detail()).Tickets, await Begin(First)));
            await End(First, LeagueOutcome.Loss);
        }
        Assert.Equal((0, false), ((await Detail()).Tickets, await Begin(First)));
    }

    /// <summary>
    /// A late report still pays its 20 gear but no points, and leaves only the new ticket. Without
    /// a report the old entry stays paid for, which makes two fights in the new season.
    /// </summary>
    [Theory]
    [InlineData(true, 20, 1)]
    [InlineData(false, 0, 2)]
    public async Task A_fight_that_the_seasons_end_overtakes_pays_its_gear_or_stays_paid_for(bool isReported, int gear, int freeFights)
    {
        await Arrive();
        Assert.True(await Begin(First));
        Server.Clock.Now += TimeSpan.FromDays(7);
        // Reporting twice must give the same answer, while the gear counted below stays at 20.
        for (int told = 0; isReported && told < 2; told++)
            Assert.Equal([0, gear], (await End(First, LeagueOutcome.Win, AllKills)).ShowItems.Select(item => (int)item.Amount));
        Assert.Equal((gear, 0), (Count(ItemId.LeagueGear), (await State()).LastSeasonPlayerInfo.Score));

        // The old season must be collected before the sign-up succeeds, and && keeps that order.
        Assert.True(await Collect() && await SignUp());
        for (int i = 0; i < freeFights; i++)
        {
            Assert.True(await Begin(First));
            await End(First, LeagueOutcome.Loss);
        }
        Assert.False(await Begin(First));
    }

    /// <summary>
    /// A month covers several seasons, but only the one he joined moves him: the winner of the
    /// first row is still promoted after weeks away.
    /// </summary>
    [Theory]
    [InlineData(0, true, 1)]
    [InlineData(0, false, 0)]  // nobody sinks below the lowest
    [InlineData(1, false, 0)]
    public async Task Who_fights_daily_climbs_and_who_stays_away_sinks_however_late_he_returns(int level, bool fights, int newLevel)
    {
        await Arrive(Leagues.LowestDivision + level);
        // From Wednesday to Sunday.
        for (int day = 0; fights && day < 5; day++, Server.Clock.Now += TimeSpan.FromDays(1))
        {
            Assert.True(await Begin(day == 0 ? First : Second));
            await End(day == 0 ? First : Second, LeagueOutcome.Win, AllKills);
        }
        await _client.DisposeAsync();
        Server.Clock.Now += TimeSpan.FromDays(30);
        _client = await Enter();

        S2CLeaguesState state = await State();
        Assert.Equal((-1, level, newLevel), (state.SeasonProgress, state.LastSeasonLevel, state.PromotionLevel));
        long chest = state.SeasonReward.Single(item => item.ItemConfigId == ItemId.LeagueGear).Count;
        // The chest goes by the division he played in, not the one he moves to, and by his final
        // rank, where rank 1 is index 0.
        Assert.Equal(chest, Held(_client, player => player.Tables.Get<RankingMatchDivisionConfigTable>()
            .Find(Leagues.LowestDivision + level)!.GearReward[state.LastSeasonPlayerInfo.Rank - 1]));
        long gear = Count(ItemId.LeagueGear) + chest;
        // Signing up fails while the reward waits, the first collection succeeds, and the second
        // finds nothing. The gear checked next must have grown by one chest only.
        Assert.Equal((false, true, false), (await SignUp(), await Collect(), await Collect()));
        Assert.Equal((gear, 0, true), (Count(ItemId.LeagueGear), (await State()).SeasonProgress, await SignUp()));
        Assert.True(await Detail() is { CompletedStageId: 0 } detail && detail.LeaguesLevel == newLevel);
    }

    [Fact]
    public async Task Daily_goods_sell_up_to_their_limit_until_they_are_drawn_anew()
    {
        await Arrive(signsUp: false);
        ShopDto shop = await Shop(Shops.LeagueDaily);
        Assert.Equal(Leagues.DailyGoods, shop.Commodities.Count);
        RankingMatchShopItemConfig goods = Held(_client,
            player => player.Tables.Get<RankingMatchShopItemConfigTable>().Find(shop.Commodities[0].CommodityId)!);
        C2SShopBuy order = Order(Shops.LeagueDaily, goods.TypeId);
        Assert.Equal((int)Tip.NotEnoughItems, await _client.Refused(Game.ShopBuy, order));

        // Enough for the whole limit and no more. The purchase after it then lacks both stock and
        // gear, and must be told SoldOut.
        Give(ItemId.LeagueGear, PairText.Count(goods.Price) * goods.LimitTime);
        for (int i = 0; i < goods.LimitTime; i++)
            Assert.Equal(goods.Item, ItemText.Write((await _client.Ask<S2CShopBuy>(Game.ShopBuy, order)).Rewards));
        Assert.Equal(((int)Tip.SoldOut, 0L), (await _client.Refused(Game.ShopBuy, order), Count(ItemId.LeagueGear)));

        Server.Act(_client, player => player.Profile.Diamonds = 0);
        var refresh = new C2SShopRefresh { ShopId = Shops.LeagueDaily };
        // The first refresh of the day is free and the second costs diamonds, of which there are
        // none. The count of 1 confirms that the first went through, and the purchases start again
        // at 0.
        await _client.Send(Game.ShopRefresh, refresh);
        Assert.Equal((int)Tip.NotEnoughDiamonds, await _client.Refused(Game.ShopRefresh, refresh));
        shop = await Shop(Shops.LeagueDaily);
        Assert.Equal((1, 0), (shop.RefreshCount, shop.Commodities.Sum(commodity => commodity.Purchased)));
        Server.Clock.Now += TimeSpan.FromDays(1);
        Assert.Equal(0, (await Shop(Shops.LeagueDaily)).RefreshCount);
    }

    [Fact]
    public async Task The_season_sells_its_hero_once_and_the_next_one_something_else()
    {
        await Arrive(signsUp: false);
        // Far more gear than needed, so that a second purchase can fail only because the hero is
        // sold out.
        Give(ItemId.LeagueGear, 1_000_000);
        C2SShopBuy order = Order(Shops.LeagueSeason, (await Shop(Shops.LeagueSeason)).Commodities.Single().CommodityId);
        Assert.Equal($"{Nova}_1", ItemText.Write((await _client.Ask<S2CShopBuy>(Game.ShopBuy, order)).Rewards));
        Assert.Equal((int)Tip.SoldOut, await _client.Refused(Game.ShopBuy, order));

        Server.Clock.Now += TimeSpan.FromDays(7);
        Assert.True((await Shop(Shops.LeagueSeason)).Commodities is [{ Purchased: 0 } next] && next.CommodityId != order.ConfigId);
    }
}
