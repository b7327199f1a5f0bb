using Kestrune.Network;

namespace Kestrune.Tests.Client;

/// <summary>The league as a player meets it. A new one is too weak to win, so the tests deal the blows.</summary>
public class LeagueTests : GameTest
{
    private static LeagueGameMode Mode => (LeagueGameMode)GameRules.GameMode!;
    private static bool IsInCampaign => GameRules.GameMode is MainGameMode;
    private static RankingMatchBattleConfig FirstBattle => RankingMatchBattleConfigTable.Ins.Rows[0];
    private static string WholeScore => $"+{FirstBattle.ScoreReward}";

    private static void OpenLeague()
    {
        Tap("OpenActivity");
        Tap("EnterLeague");
    }

    private void SignUp()
    {
        EnterGame();
        OpenModule(ModuleId.League);
        OpenLeague();
        Tap("报名参赛");
        AwaitEnemies();
    }

    private static void AwaitEnemies() => Until("enemies appear", () => !IsInCampaign && Enemies.Count > 0);

    /// <summary>The requests that the managers make meanwhile, which never reach the server.</summary>
    private static List<ByteBuf> Withhold(Action meanwhile)
    {
        List<ByteBuf> requests = [];
        Action<ByteBuf>? link = NetUtil.Sender;
        NetUtil.Sender = requests.Add;
        meanwhile();
        NetUtil.Sender = link;
        return requests;
    }

    private static void ReachChampion()
    {
        for (; !Enemies[0].IsBoss; AwaitEnemies())
        {
            Assert.False(Sees("hpBar"));
            Enemies.ForEach(Kill);
        }
    }

    [Fact]
    public void A_season_from_the_sign_up_to_its_chest()
    {
        SignUp();
        ReachChampion();
        Assert.Equal("10", TextOf("overlayTxt"));
        Enemies[0].TakeDamage(Hero, Enemies[0].GetHealth() * 45 / 100, false);
        Until("the layers have drained", () => TextOf("overlayTxt") == "6");
        Kill(Enemies[0]);
        Until("the result shows", IsOpen<LeagueBattleRewardUIView>);
        Assert.Equal((WholeScore, true), (TextOf("sourceTxt"), IsInCampaign));
        Tap("继续");
        Assert.Equal((FirstBattle.GearReward, false, true), (TextOf("league_count"), Sees("StartLeague"), Sees("StartDiamond")));

        Restart();
        Assert.False(Sees("activityRedPoint"));
        OpenLeague();
        Assert.Equal(RankingMatchBattleConfigTable.Ins.Find(FirstBattle.NextId)!.StageName, TextOf("LeagueUIView/title"));

        Restart(away: TimeSpan.FromDays(20));
        long gear = ItemMgr.Ins.GetCount(ItemId.LeagueGear);
        OpenLeague();
        Tap("Sure");
        Assert.True(IsOpen<LeagueReadyUIView>() && ItemMgr.Ins.GetCount(ItemId.LeagueGear) > gear);
    }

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
        Kill(heroFirst ? Hero : champion);
        Kill(heroFirst ? champion : Hero);
        Until("the result shows", IsOpen<LeagueBattleRewardUIView>);
        Tap("继续");
        Assert.Equal(heroFirst ? FirstBattle.TypeId : FirstBattle.NextId, LeagueMgr.Ins.LeagueBattleId);
        Assert.True(Hero.GetHealth() > 0 && MainStageMgr.Ins.BattleSpeed > 0);
    }

    [Fact]
    public void The_clock_ends_a_fight_that_nobody_wins()
    {
        SignUp();
        MainStageMgr.Ins.PauseGame(false);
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
        Assert.Equal((false, 1), (IsOpen<LeagueUIView>(), AdMgr.Ins.GetAdInfo(LeagueMgr.LeagueAdId)!.UsedCount));
    }

    [Fact]
    public void An_entry_that_is_answered_after_its_window_has_gone_begins_the_fight()
    {
        EnterGame(Sample.Week);
        OpenLeague();
        Driver.Line.Delay = 1;
        Tap(Sight.Find("StartLeague").Rect);
        Play(0.2f);
        UIRoot.CloseSingleUI<LeagueUIView>(true);
        AwaitEnemies();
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
    public void An_escape_while_the_answer_is_awaited_keeps_the_victory()
    {
        SignUp();
        ReachChampion();
        Kill(Enemies[0]);
        TcpNetworkMgr.Ins.RemoveMsgEvent((int)Game.LeaguesSeasonFightEnd);
        Until("the report is sent", () => Mode.curStage == LeagueStage.Reward);
        List<ByteBuf> reports = Withhold(() => Tap("撤退"));
        Assert.Equal(LeagueStage.Reward, Mode.curStage);
        Assert.Equal((int)LeagueOutcome.Win, NetUtil.Deserialize<C2SLeaguesFightEnd>(Assert.Single(reports)).ForwardState);
    }

    [Fact]
    public void A_late_answer_opens_its_window_when_the_panel_has_gone()
    {
        EnterGame(Sample.Week);
        HoldFight();
        Tap("OpenActivity");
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
        detail.RankPlayers.Single(entry => entry.HasPlayerId).Rank = 0;
        detail.RankPlayers[0].Name = name;
        Receive(Game.LeaguesSeasonRankDetail, detail);
        Assert.Equal((name, true), (TextOf("LeagueRankItems[0]/playerName"), Sees("StartLeague")));

        var score = new ShowItem { ItemConfigId = ItemId.LeagueScore, Count = 5 };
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
        Receive(Game.ShopBuy,
            new S2CShopBuy { ShopId = Shops.Gift, Commodities = { new CommodityDto { CommodityId = 260101, Purchased = 1 } } });
        Assert.Equal((offer, true, true), (TextOf("_seasonShopItem/_name"), Sees("_seasonShopItem/BuyItem"), Sees("refreshFree")));

        Tap("RefreshShop");
        Assert.Equal($"{InitConfigTable.Ins.GetListValue(ConstantId.LeagueRefreshPrices, ',')[1]}", TextOf("_refreshCost"));
        Tap("_seasonShopItem/BuyItem");
        Assert.Equal((false, true), (Sees("_seasonShopItem/BuyItem"), Sees("_seasonShopItem/_soldOut")));
    }
}
