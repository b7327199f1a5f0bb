/*
 * Plays the league through its own windows: a test signs up or loads a sample save, taps buttons
 * by name, then checks the texts, pictures and open windows that follow. Kill and TakeDamage stand
 * in for real fighting, Until and Play let time run, and Receive hands the client a server message
 * directly. The state lives in shared singletons such as LeagueMgr.Ins, GameRules and
 * MainStageMgr, so the order of the steps matters. SignUp ends with the first wave on the field,
 * ReachChampion needs that wave and ends with the boss unhurt, and Enemies or Mode are worth
 * reading only once AwaitEnemies has returned.
 */
using System.Numerics;
using Kestrune.Network;

namespace Kestrune.Tests.Client;

/// <summary>The league as a player meets it. A new one is too weak to win, so the tests deal the blows.</summary>
public class LeagueTests : GameTest
{
    /// <summary>
    /// Read this only while a league fight is the game mode; for another kind of mode the cast
    /// throws.
    /// </summary>
    private static LeagueGameMode Mode => (LeagueGameMode)GameRules.GameMode!;
    private static bool IsInCampaign => GameRules.GameMode is MainGameMode;
    private static RankingMatchBattleConfig FirstBattle => RankingMatchBattleConfigTable.Ins.Rows[0];
    /// <summary>
    /// The score text of a won first battle. A victory must show exactly this, and an escape must
    /// show something else.
    /// </summary>
    private static string WholeScore => $"+{FirstBattle.ScoreReward}";

    private static void OpenLeague()
    {
        Tap("OpenActivity");
        Tap("EnterLeague");
    }

    /// <summary>
    /// Needs a player who has not yet joined, since only he is offered the sign-up button. It
    /// returns with the first wave standing, so a caller can strike at once.
    /// </summary>
    private void SignUp()
    {
        EnterGame();
        OpenModule(ModuleId.League);
        OpenLeague();
        Tap("报名参赛");
        AwaitEnemies();
    }

    /// <summary>
    /// Checks the mode as well as the count, so enemies met in the campaign cannot end the wait
    /// before the league fight has begun.
    /// </summary>
    private static void AwaitEnemies() => Until("enemies appear", () => !IsInCampaign && Enemies.Count > 0);

    /// <summary>The requests that the managers make meanwhile, which never reach the server.</summary>
    private static List<ByteBuf> Withhold(Action meanwhile)
    {
        List<ByteBuf> requests = [];
        // The old sender is kept and put back after the action, so the list holds just what was
        // sent meanwhile and later taps reach the server again.
        Action<ByteBuf>? link = NetUtil.Sender;
        NetUtil.Sender = requests.Add;
        meanwhile();
        NetUtil.Sender = link;
        return requests;
    }

    /// <summary>He meets each wave in full health.</summary>
    private static void ReachChampion()
    {
        // AwaitEnemies runs as the loop's step, after the wave has been killed, so Enemies[0] is
        // looked up afresh in the next wave. The loop stops with the boss alive, and the last
        // CheckWave covers him.
        for (; !Enemies[0].IsBoss; AwaitEnemies())
        {
            CheckWave();
            Assert.False(Sees("hpBar"));
            // Half his health goes before the wave is killed. Without this wound the full-health
            // check on the next wave would pass even if nothing healed him.
            Hero.TakeDamage(Enemies[0], Hero.GetHealth() / 2, false);
            Enemies.ForEach(Kill);
        }
        CheckWave();
    }

    /// <summary>
    /// The table holds health and attack as text, so the enemy's attributes are formatted before
    /// they are compared. An enemy whose configId has no row fails here.
    /// </summary>
    private static void CheckWave()
    {
        Assert.Equal(1, Hero.GetHealthPercent());
        Assert.All(Enemies, enemy =>
        {
            RankingMatchEnemyConfig row = RankingMatchEnemyConfigTable.Ins.Find(enemy.configId)!;
            Assert.Equal((row.BossHP, row.Attack),
                ($"{enemy.GetBigAttrValue(AttrId.Hp, true)}", $"{enemy.GetBigAttrValue(AttrId.Attack, true)}"));
        });
    }

    /// <summary>Gives up after the first kill, and looks at the ranking.</summary>
    private static void BreakOff()
    {
        // The kill is what gives the retreat a result window to dismiss. A retreat without one
        // goes straight back to the campaign, as the restart test shows, and the last tap would
        // have nothing to press.
        Kill(Enemies[0]);
        Tap("撤退");
        Tap("继续");
    }

    [Fact]
    public void A_season_from_the_sign_up_to_its_chest()
    {
        SignUp();
        ReachChampion();
        Assert.Equal("10", TextOf("overlayTxt"));
        // The bar has ten layers, so taking 45% leaves 55%, which lies in the sixth layer (50% to
        // 60%). The number falls over time, hence the wait for "6".
        Enemies[0].TakeDamage(Hero, Enemies[0].GetHealth() * 45 / 100, false);
        Until("the layers have drained", () => TextOf("overlayTxt") == "6");
        Kill(Enemies[0]);
        Until("the result shows", IsOpen<LeagueBattleRewardUIView>);
        // The campaign is already back while the result window is still open, so the mode is
        // checked before the window is dismissed.
        Assert.Equal((WholeScore, $"+{FirstBattle.GearReward}", true), (TextOf("sourceTxt"), TextOf("currencyTxt"), IsInCampaign));
        Tap("继续");
        // The day's entry has been used, so the plain start button has given way to the one that
        // costs diamonds.
        Assert.Equal((FirstBattle.GearReward, false, true), (TextOf("league_count"), Sees("StartLeague"), Sees("StartDiamond")));

        Restart();
        Assert.False(Sees("activityRedPoint"));
        Tap("OpenActivity");
        Assert.False(Sees("ActivityItems/redPoint"));
        Tap("EnterLeague");
        // The victory moved the player on to the battle named by NextId, and the title proves that
        // this outlived the restart.
        Assert.Equal(RankingMatchBattleConfigTable.Ins.Find(FirstBattle.NextId)!.StageName, TextOf("LeagueUIView/title"));

        // Twenty days cross at least two Mondays, so the season he fought in is over and its chest
        // is due.
        Restart(away: TimeSpan.FromDays(20));
        // Taken before the chest is opened, because the gain afterwards must equal the number the
        // chest promised.
        long gear = ItemMgr.Ins.GetCount(ItemId.LeagueGear);
        OpenLeague();
        Until("the chest is open", () => TextOf("rewardList") != "");
        string promised = TextOf("rewardList");
        Tap("Sure");
        Assert.Equal((true, promised), (IsOpen<LeagueReadyUIView>(), $"{ItemMgr.Ins.GetCount(ItemId.LeagueGear) - gear}"));
        Assert.Single(Sight.All("here"));
        // Steps count from zero at the lowest division, so a player in that division stands on
        // Step[0].
        string own = $"Step[{LeagueMgr.Ins.LeagueDivision - Leagues.LowestDivision}]";
        Assert.Equal((true, RankingMatchDivisionConfigTable.Ins.Find(LeagueMgr.Ins.LeagueDivision)!.Division),
            (Sees($"{own}/here"), TextOf(own)));
    }

    [Fact]
    public void The_diamond_button_charges_what_it_names_and_the_next_day_is_free()
    {
        SignUp();
        Give(ItemId.Diamond, 10_000);
        List<int> named = [];
        for (int entry = 0; entry < 3; entry++)
        {
            BreakOff();
            // The price has to be read before the tap, as each entry may name a different one. The
            // three prices are later compared, in order, with the start of the configured list.
            named.Add(int.Parse(TextOf("costDiamondTxt")));
            Enter("diamondBtn", named[^1]);
        }
        Assert.Equal(InitConfigTable.Ins.GetListValue(ConstantId.LeagueEntryPrices, ',').Take(3), named);
        BreakOff();
        // A new day brings back the free entry, so the plain button is used and the balance must
        // not move.
        PassDays(1);
        Enter("leagueBtn", price: 0);

        // Notes the balance, taps, and compares only after the enemies have appeared, by which
        // time the server has answered and charged.
        static void Enter(string button, int price)
        {
            BigInteger before = PlayerMgr.Ins.DiamonCount;
            Tap(button);
            AwaitEnemies();
            Assert.Equal(before - price, PlayerMgr.Ins.DiamonCount);
        }
    }

    [Fact]
    public void Each_place_of_the_ranking_shows_where_it_leads_and_what_its_chest_holds()
    {
        EnterGame(Sample.Week);
        HoldFight();
        Tap("OpenActivity");
        Assert.True(Sees("ActivityItems/redPoint"));
        Tap("EnterLeague");
        RankingMatchDivisionConfig division = RankingMatchDivisionConfigTable.Ins.Find(LeagueMgr.Ins.LeagueDivision)!;
        Assert.Equal(($"{division.Division}联赛", "1/1"), (TextOf("leagueName"), TextOf("leagueTicketsTxt")));
        Assert.False(Sees("waiting") || Sees("noGroup"));
        // Both arrays are indexed by change + 1: a change of -1 picks the relegation zone and
        // arrow 03, 0 picks staying and 04, and 1 picks promotion and 02.
        string[] zones = ["降级区", "保持段位", "晋级区"], arrows = ["03", "04", "02"];
        foreach ((int index, int change) in division.DivisionChange.Index())
        {
            // Scores fall as the rank number rises, so both agree on the order. Only the place
            // under test gets the player's own id, which moves his mark down by one row on each
            // pass.
            var places = Enumerable.Range(1, Leagues.GroupSize).Select(rank => new LeaguesPlayer { Rank = rank, Score = 900 - rank }).ToList();
            places[index].PlayerId = PlayerMgr.Ins.AccountInfo!.PlayerId;
            // The message counts divisions from zero while the table uses TypeId, so the lowest
            // division is subtracted.
            Receive(Game.LeaguesSeasonRankDetail,
                new S2CLeaguesRankDetail { LeaguesLevel = division.TypeId - Leagues.LowestDivision, RankPlayers = { places } });
            Assert.Equal($"我的排名 {index + 1} · {zones[change + 1]}", TextOf("ownPlace"));
            // Rows below Leagues.Medals show no number, only the score. Past the medals, index 9
            // has rank 10 and score 900 - 10, so it reads "10 890".
            string row = $"LeagueRankItems[{index}]", place = index < LeagueItem.Medals ? "" : $"{index + 1} ";
            Assert.Equal(($"{place}{899 - index}", true), (TextOf(row), Sees($"{row}/ownMark")));
            Assert.EndsWith($"{arrows[change + 1]}]", Sight.Find($"{row}/stateIcon").GetComponent<Image>()!.Picture);
            Assert.Equal(RankingMatchDivisionConfigTable.Ins.Find(division.TypeId + change)!.DivisionImage,
                Sight.Find($"{row}/level").GetComponent<Image>()!.Picture);
        }

        // Index 1 is the second place, which is why the title names place 2 and the reward comes
        // from GearReward[1].
        Tap("LeagueRankItems[1]/ClickTreasureChest");
        Play(1);
        Assert.Equal("第2名奖励", TextOf("placeTxt"));
        Assert.True(Sees($"{division.GearReward[1]}"));
        UIRoot.CloseSingleUI<LeagueRewardUIView>(true);
        Tap("Hongdian");
        Assert.True(IsOpen<LeagueTipUIView>());
    }

    [Fact]
    public void A_ranking_whose_season_has_ended_on_the_way_says_so()
    {
        EnterGame();
        Open<LeagueUIView>();
        Until("it says so", () => Sees("noGroup"));
        Assert.False(Sees("waiting"));
    }

    /// <summary>
    /// The levels are row indexes into the division table, counted from zero, not TypeIds. Rank 3
    /// expects no number and rank 4 does, which fixes the border between them.
    /// </summary>
    [Theory]
    [InlineData(1, 2, "晋级成功！", 3, false)]
    [InlineData(1, 1, "段位不变", 4, true)]
    [InlineData(2, 1, "遗憾降级，下次再战", 20, true)]
    public void The_result_names_the_old_and_the_new_division(int from, int to, string verdict, int rank, bool hasNumber)
    {
        Open<LeagueClosingUIView>(new S2CLeaguesState
        {
            LastSeasonLevel = from, PromotionLevel = to, LastSeasonPlayerInfo = new LeaguesPlayer { Rank = rank },
        });
        string NameOf(int level) => RankingMatchDivisionConfigTable.Ins.Rows[level].Division;
        Assert.Equal((verdict, NameOf(from), NameOf(to)), (TextOf("verdictTxt"), TextOf("origionLevelTxt"), TextOf("targetLevelTxt")));
        // Sees comes first, so the rank's text is read only when it is shown. The message carries
        // no reward, so the reward part must stay hidden.
        Assert.Equal((to > from, hasNumber, false), (Sees("cheers"), Sees("rankTxt") && TextOf("rankTxt") == $"{rank}", Sees("rewardObj")));
    }

    /// <summary>
    /// The activity panel is opened before the days pass, so it still stems from the old season
    /// when the league is entered. The pattern lets the hours have as many digits as they need.
    /// </summary>
    [Fact]
    public void A_season_that_begins_behind_the_open_panel_has_a_running_clock()
    {
        EnterGame(Sample.Week);
        HoldFight();
        Tap("OpenActivity");
        PassDays(20);
        Tap("EnterLeague");
        Tap("Sure");
        Assert.Matches(@"\d+:\d\d:\d\d", TextOf(nameof(LeagueReadyUIView)));
    }

    /// <summary>
    /// Here the sign-up window itself stays open for a week, and its button is tapped only in the
    /// new season. That entry must still lead to a fight and to a running clock afterwards.
    /// </summary>
    [Fact]
    public void A_sign_up_window_that_Monday_finds_open_goes_on_with_the_new_seasons_clock()
    {
        EnterGame();
        OpenModule(ModuleId.League);
        OpenLeague();
        PassDays(7);
        Tap("报名参赛");
        AwaitEnemies();
        Kill(Enemies[0]);
        Tap("撤退");
        Tap("继续");
        Assert.Matches(@"\d+:\d\d:\d\d", TextOf("leagueDuration"));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Whoever_falls_first_decides_the_fight(bool heroFirst)
    {
        SignUp();
        ReachChampion();
        Combat champion = Enemies[0];
        // Leaves the champion a single point of health, so both sides are about to fall when the
        // two kills follow with no wait between them here.
        champion.TakeDamage(Hero, champion.GetHealth() - 1, false);
        Kill(heroFirst ? Hero : champion);
        Kill(heroFirst ? champion : Hero);
        Until("the result shows", IsOpen<LeagueBattleRewardUIView>);
        Tap("继续");
        // A lost fight keeps the battle id and a won one moves to NextId, which shows whose fall
        // was counted. The second blow must not overturn the first.
        Assert.Equal(heroFirst ? FirstBattle.TypeId : FirstBattle.NextId, LeagueMgr.Ins.LeagueBattleId);
        Assert.True(Hero.GetHealth() > 0 && MainStageMgr.Ins.BattleSpeed > 0);
    }

    [Fact]
    public void The_clock_ends_a_fight_that_nobody_wins()
    {
        SignUp();
        int seconds = RankingMatchStageConfigTable.Ins.Rows[0].Time;
        Assert.Equal(FirstBattle.StageName, TextOf("levelName"));
        // Accepts eleven values, from ten seconds under the full time up to the full time itself,
        // as the clock has been running since the enemies came.
        Assert.Contains(TextOf("battleTime"), Enumerable.Range(seconds - 10, 11).Select(left => MathUtil.SecondToTime(left)));
        MainStageMgr.Ins.PauseGame(false);
        // Mode is read on each poll while the league is still the game mode, so this wait has to
        // come before the one for the campaign.
        Until("the time is up", () => Mode.curStage == LeagueStage.Lose, seconds: 120);
        Until("the tip shows", () => Sight.Tip == "敌人已经逃跑");
        Until("the campaign is back", () => IsInCampaign);
        Assert.False(IsOpen<LeagueBattleRewardUIView>() || IsOpen<LeagueBattleUIView>());
    }

    [Fact]
    public void After_an_escape_an_advert_buys_the_next_fight()
    {
        SignUp();
        Kill(Enemies[0]);
        Tap("撤退");
        Assert.NotEqual(WholeScore, TextOf("sourceTxt"));
        Tap("继续");
        Tap("StartAd");
        WatchAdvert();
        AwaitEnemies();
        // The advert must be counted exactly once, and the league window must not be left lying
        // over the fight.
        Assert.Equal((false, 1), (IsOpen<LeagueUIView>(), AdMgr.Ins.GetAdInfo(LeagueMgr.LeagueAdId)!.UsedCount));
    }

    [Theory]
    [InlineData(Sample.New, "报名参赛")]
    [InlineData(Sample.Week, "StartLeague")]
    public void An_entry_that_is_answered_after_its_window_has_gone_begins_the_fight(Sample sample, string button)
    {
        EnterGame(sample);
        OpenModule(ModuleId.League);
        OpenLeague();
        // The delay outlasts the short play below, so Escape closes the window before the entry is
        // answered. The fight has to begin without it.
        Driver.Line.Delay = 1;
        Tap(Sight.Find(button).Rect);
        Play(0.2f);
        Hands.Press(Key.Escape);
        Assert.False(IsOpen<LeagueReadyUIView>() || IsOpen<LeagueUIView>());
        AwaitEnemies();
    }

    /// <summary>A page has no way out but its tab, which a fight hides.</summary>
    [Theory]
    [InlineData("hero", false)]
    [InlineData("institute", false)]
    [InlineData("shop", false)]
    [InlineData("hero WeaponBtn", true)]
    [InlineData("institute _entranceBtns[0]", true)]
    [InlineData("OpenMail", true)]
    public void Over_a_fight_that_begins_late_lies_only_what_he_can_close(string way, bool isWindow)
    {
        EnterGame(Sample.Week);
        OpenLeague();
        Driver.Line.Delay = 3;
        Tap(Sight.Find("StartLeague").Rect);
        Play(0.2f);
        Hands.Press(Key.Escape);
        Driver.Walk(way);
        // Proves that the walk was finished before the late answer. Had the fight begun already,
        // the case would not test what lies over it.
        Assert.True(IsInCampaign);
        AwaitEnemies();
        // A page must clear itself away when the fight begins. A window may stay on top, but then
        // one Escape has to uncover the fight.
        Assert.Equal(!isWindow, IsInSight());
        if (isWindow) Hands.Press(Key.Escape);
        Assert.True(IsInSight());

        static bool IsInSight() =>
            Sight.CanTap("撤退") && !IsOpen<HeroMenuUIView>() && !UIRoot.GetSingleUI<MainUIView>()!.IsOverlaps();
    }

    [Fact]
    public void An_entry_that_was_paid_for_is_offered_for_nothing_after_a_restart()
    {
        SignUp();
        Restart();
        OpenLeague();
        Tap("StartLeague");
        AwaitEnemies();
        Tap("撤退");
        Until("the campaign is back", () => IsInCampaign);
        Assert.False(Sees("activityRedPoint"));
        Assert.Empty(Driver.Tips);
    }

    [Fact]
    public void There_is_no_retreat_from_a_victory_that_awaits_its_answer()
    {
        SignUp();
        ReachChampion();
        Kill(Enemies[0]);
        // With its handler removed, the server's answer to the report is never taken in, so the
        // fight stays in the Reward stage where the button is checked.
        TcpNetworkMgr.Ins.RemoveMsgEvent((int)Game.LeaguesSeasonFightEnd);
        Until("the report is sent", () => Mode.curStage == LeagueStage.Reward);
        Play(0.1f);
        Assert.False(Sees("撤退"));
    }

    [Fact]
    public void The_advert_counts_as_the_server_does()
    {
        EnterGame(Sample.Top);
        HoldFight();
        OpenLeague();
        // Three of five are used, so the button must say that two are left: 5 - 3 = 2.
        var advert = new AdvertisementDto { TypeId = LeagueMgr.LeagueAdId, TotalCount = 5, Count = 3, UsedCount = 3 };
        Receive(Game.AdUpdate, new S2CAdvertisementUpdate { AdDto = advert });
        Play(0.1f);
        Assert.EndsWith("今日 2/5", TextOf("StartAd"));
    }

    [Fact]
    public void A_late_answer_opens_its_window_when_the_panel_has_gone()
    {
        EnterGame(Sample.Week);
        HoldFight();
        Tap("OpenActivity");
        // The request is held back, so the panel closes with nothing to replace it. The state
        // handed in below plays the late answer and has to open the ranking by itself.
        Withhold(() => Tap("EnterLeague"));
        Assert.False(IsOpen<ActivityUIView>() || IsOpen<LeagueUIView>());
        Receive(Game.LeaguesSeasonState, new S2CLeaguesState { SeasonProgress = (int)SeasonProgress.Running });
        Until("the ranking shows", () => Sees("StartLeague"));
    }

    [Theory]
    [InlineData(Sample.New, "报名参赛")]
    [InlineData(Sample.Top, "StartDiamond")]
    public void A_start_button_waits_for_its_answer_but_not_for_ever(Sample sample, string button)
    {
        EnterGame(sample);
        HoldFight();
        OpenModule(ModuleId.League);
        OpenLeague();
        // Two taps in a row may send one request only. As it never reaches the server, no answer
        // frees the button; the two seconds of play do, and the third tap starts the fight.
        Assert.Single(Withhold(() =>
        {
            Tap(button);
            Tap(button);
        }));
        Play(2);
        Tap(button);
        Assert.False(IsInCampaign);
    }

    [Fact]
    public void A_name_in_the_ranking_is_no_markup_and_a_faulty_entry_breaks_nothing()
    {
        const string name = "<size=99>大</size>";
        ExpectError("no level 7");
        EnterGame(Sample.Week);
        HoldFight();
        OpenLeague();
        var detail = new S2CLeaguesRankDetail { LeaguesLevel = 7, Tickets = 1, RankPlayers = { LeagueMgr.Ins.LeagueRankList } };
        // Single demands exactly one entry with a player id. Its rank becomes 0, below the first
        // valid rank of 1, to join the unknown level 7 as a second fault.
        detail.RankPlayers.Single(entry => entry.HasPlayerId).Rank = 0;
        detail.RankPlayers[0].Name = name;
        Receive(Game.LeaguesSeasonRankDetail, detail);
        Assert.Equal((name, true), (TextOf("LeagueRankItems[0]/playerName"), Sees("StartLeague")));

        var score = new ShowItem { ItemConfigId = ItemId.LeagueScore, Count = 5 };
        // The reward holds score but no gear, so the gear's text must be hidden rather than show a
        // zero.
        Receive(Game.LeaguesSeasonFightEnd, new S2CLeaguesFightEnd { ShowItems = { score } });
        Play(1);
        Assert.Equal(("+5", false), (TextOf("sourceTxt"), Sees("currencyTxt")));
    }

    [Fact]
    public void The_rules_wait_for_the_last_tap_however_they_were_hurried()
    {
        EnterGame();
        Open<LeagueTipUIView>();
        var button = Part<FlagButton>(UIRoot.GetSingleUI<LeagueTipUIView>()!, "clickBtn");
        // Fires the click directly every 0.02 seconds until the closing hint shows. The hurried
        // clicks must not close the window, or the real tap below would find nothing.
        for (; !Sees("continueTxt"); Play(0.02f)) button.onClick.Invoke("", button.GameObject);
        Play(1);
        Tap("clickBtn");
        Assert.False(IsOpen<LeagueTipUIView>());
    }

    [Fact]
    public void The_shop_follows_its_own_purchases_and_refreshes_only()
    {
        EnterGame(Sample.Top);
        HoldFight();
        OpenLeague();
        Tap("OpenShop");
        string offer = TextOf("_seasonShopItem/_name");
        // A purchase in another shop arrives while this one is open. The offer, its buy button and
        // the free refresh must all stay as they were.
        Receive(Game.ShopBuy,
            new S2CShopBuy { ShopId = Shops.Gift, Commodities = { new CommodityDto { CommodityId = 260101, Purchased = 1 } } });
        Assert.Equal((offer, true, true), (TextOf("_seasonShopItem/_name"), Sees("_seasonShopItem/BuyItem"), Sees("refreshFree")));

        Tap("RefreshShop");
        // One refresh has been used, so the button now names the second price of the list, at
        // index 1.
        Assert.Equal($"{InitConfigTable.Ins.GetListValue(ConstantId.LeagueRefreshPrices, ',')[1]}", TextOf("_refreshCost"));
        Tap("_seasonShopItem/BuyItem");
        Assert.Equal((false, true), (Sees("_seasonShopItem/BuyItem"), Sees("_seasonShopItem/_soldOut")));
    }

    [Fact]
    public void A_good_of_the_day_costs_what_it_names_until_it_is_sold_out()
    {
        EnterGame(Sample.Top);
        HoldFight();
        OpenLeague();
        Tap("OpenShop");
        // Picks the good with the highest limit, so that the countdown below runs through as many
        // purchases as the day's offer allows.
        string good = Enumerable.Range(0, Leagues.DailyGoods).Select(place => $"_dailyShopItems[{place}]").MaxBy(LimitOf)!;
        int limit = LimitOf(good);
        for (int left = limit; left > 0; left--)
        {
            Assert.Equal($"剩余 {left}/{limit}", TextOf($"{good}/_left"));
            (int price, long gear) = (int.Parse(TextOf($"{good}/_price")), ItemMgr.Ins.GetCount(ItemId.LeagueGear));
            Tap($"{good}/BuyItem");
            Assert.Equal(gear - price, ItemMgr.Ins.GetCount(ItemId.LeagueGear));
            // The reward window would cover the shop, so it is closed before the next purchase.
            UIRoot.CloseSingleUI<ShopRewardUIView>(true);
        }
        Assert.Equal((false, true), (Sees($"{good}/BuyItem"), Sees($"{good}/_soldOut")));

        static int LimitOf(string good) =>
            RankingMatchShopItemConfigTable.Ins.Find(Sight.Find(good).GetComponent<ShopItemScript>()!.ShopItemId)!.LimitTime;
    }
}
