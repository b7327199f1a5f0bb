/*
 * Plays the star mine through its windows: opening and upgrading stars, sending heroes, gathering,
 * speeding up and the list of levels. OpenWeeksMine loads the week-old sample and waits until the
 * mine's data has arrived, and many tests start from there. What a star has gathered is computed
 * from its run and the server's time, so tests move the clock and compare the amount with the
 * texts and with the coins paid. Changes made through OnServer reach the client only after a
 * restart or a new request.
 */
namespace Kestrune.Tests.Client.Mines;

public class StarMineTests : GameTest
{
    private const int FirstStar = StarMineMgr.FirstStarId, QuestBeforeTheMine = 75, Bronze = ItemId.BronzeStarCoin;
    private const string First = "starItemList[0]", Second = "starItemList[1]";

    [Fact]
    public void A_new_player_opens_a_star_sends_his_hero_and_gathers_after_a_night_away()
    {
        EnterGame();
        HoldFight();
        // Replaces his main quests with a single one that is still taken, so the mine's first task
        // follows from a known point. The restart below brings this to the client.
        OnServer(player => player.Get<QuestLog>().BySource[QuestSource.Main] =
            new() { [QuestBeforeTheMine] = new() { State = QuestState.Taken } });
        Give(Bronze, 100_000);
        Restart();
        HoldFight();
        UIRoot.GetSingleUI<MainUIView>()!.OpenGameModeEntrance();
        Play(0.5f);
        Tap("_entranceBtns[2]");
        Assert.Equal(("开发奶酪星", "在开采等级2解锁"), (TextOf("taskText"), TextOf($"{Second}/lockTips")));
        Assert.Equal((true, false), (Sees("taskUnfinished"), Sees("btnTask/finished")));
        // The second star is still locked, so its button must open nothing.
        Tap($"{Second}/btnStarInfo");
        Assert.False(IsOpen<StarInfoUIView>());

        Tap($"{First}/btnUnlevel");
        Assert.Equal(("开发 5000", "lockGo"), (Offers("btnUpgrade"), Seat()));
        Tap("btnUpgrade");
        // Opening the star is what the current task asks for, so the quest turns claimable at
        // once, before anything is claimed.
        Assert.Equal(("Lv1.奶酪星", QuestState.Claimable), (TextOf("starTitle"), QuestMgr.Ins.GetMainQuestState()));
        Assert.Equal(("addGo", "LV：1"), (Seat(), TextOf("lockLevel")));
        Tap("btnHero");
        Tap("100002");
        Tap("btnBattle");
        Assert.Equal((100001, "解除"), (StarMineMgr.Ins.GetStarHero(FirstStar), TextOf("btnBattle")));
        Tap("StarMHeroUIView/btnClose");
        Assert.Equal("hero", Seat());
        Tap("StarInfoUIView/btnClose");
        // Noted before the claim, because the task's reward is checked as the gain, in the same
        // short form as the button shows it.
        long coins = ItemMgr.Ins.GetCount(Bronze);
        Assert.Equal((false, "领取"), (Sees("taskUnfinished"), TextOf("btnTask/finished")));
        string reward = TextOf("btnTask/rewardCount");
        Tap("btnTask");
        Assert.Equal(reward, AttrUtil.Short(ItemMgr.Ins.GetCount(Bronze) - coins));
        Assert.Equal(("将奶酪星升到2级", AttrUtil.Short(ItemMgr.Ins.GetCount(Bronze))), (TextOf("taskText"), TextOf("tongCount")));

        Driver.Restart(away: TimeSpan.FromDays(1));
        HoldFight();
        Open<StarMMainUIView>(0);
        Until("the store is full", () => Sees($"{First}/fillFull"));
        // Counts how often the guide is told to go on. It must stay at 0 while level windows are
        // still to be dismissed and be exactly 1 after the last.
        int continued = 0;
        EventDispatcher.AddEventListener(EventID.GUIDE_CONTINUENEXT, () => { continued++; });
        Tap("btnGatherAll");
        Tap("RewardUIView/btnConfirm");
        // One gathering can raise the mine by several levels. Each gets its own window, in order
        // from level 2, and the next follows only when the one before is confirmed.
        for (int level = 2; level <= StarMineMgr.Ins.MineLevel; level++)
        {
            Until($"level {level} is announced", () => Sees("upLevel") && TextOf("upLevel") == $"{level}");
            Assert.Equal(0, continued);
            MiningLevelConfig row = MiningLevelConfigTable.Ins.Find(level)!;
            Assert.Equal((ItemConfigTable.Ins.Find(row.ItemId)!.Name, $"x{row.Value}", $"掠夺奖励量+{ExactBonus.Percent(row.MiningBonus)}"),
                (TextOf("StarMUpRewardUIView/rewardName"), TextOf("StarMUpRewardUIView/rewardText"), TextOf("upAttr")));
            Tap("StarMUpRewardUIView/btnConfirm");
        }
        Assert.Equal((1, true), (continued, Sees($"{Second}/btnUnlevel")));
        Assert.Empty(Driver.Tips);

        // Names the state of the hero's seat. If the lock and the plus sign both showed, the
        // result would be "lockGo addGo", which no check accepts.
        static string Seat() => Sees("unlockRoot/heroIcon") ? "hero" : string.Join(' ', new[] { "lockGo", "addGo" }.Where(Sees));
    }

    /// <summary>
    /// The speed-up lasts an hour. With the extra minute below, 40 minutes stay inside it, while
    /// 100 run past its end and mix both rates in one amount.
    /// </summary>
    [Theory]
    [InlineData(false, 100)]
    [InlineData(true, 40)]
    [InlineData(true, 100)]  // the speed-up ends in between
    public void What_the_screen_counts_is_what_is_paid(bool spedUp, int minutes)
    {
        OpenWeeksMine();
        if (spedUp)
        {
            // Compared again after the speed-up has begun: it may change the rate from now on, but
            // not what has already been gathered.
            long before = Counted;
            Tap("btnSpeed");
            Tap("btnAddTime");
            WatchAdvert();
            Until("it is sped up", () => Sees("speeding"));
            Assert.Matches("^(60:00|59:5.)$", TextOf("timeText"));
            Tap("StarMSpeedUIView/btnClose");
            Assert.Equal(before, Counted);
        }
        Assert.Equal(spedUp, Sees("speedingGo"));
        Driver.Pass(TimeSpan.FromMinutes(minutes + 1));
        Play(0.5f);

        // Balance and counter are added up before the tap, so the payment is held against what the
        // screen said, not against a formula.
        long expected = ItemMgr.Ins.GetCount(Bronze) + Counted;
        Tap($"{Second}/btnGather");
        Assert.Equal((expected, 0), (ItemMgr.Ins.GetCount(Bronze), Counted));
    }

    [Fact]
    public void A_star_costs_what_its_button_names_up_to_its_last_level()
    {
        OpenWeeksMine();
        Tap($"{First}/btnStarInfo");
        int price = int.Parse(TextOf("coinCount"));
        // One coin short: the price loses its white colour and the button's text comes in
        // brackets. With the exact price both change, and paying leaves 0 coins.
        SetCoins(price - 1);
        Assert.Equal((false, $"(升级 {price})"), (PriceColor() == Color.White, Offers("btnUpgrade")));
        SetCoins(price);
        Assert.Equal((true, $"升级 {price}"), (PriceColor() == Color.White, Offers("btnUpgrade")));
        Tap("btnUpgrade");
        Assert.Equal(("Lv7.奶酪星", 0), (TextOf("starTitle"), ItemMgr.Ins.GetCount(Bronze)));
        Assert.True(int.Parse(TextOf("coinCount")) > price);

        Give(Bronze, 1_000_000_000);
        // Holding the button must buy level after level; a single purchase from level 7 would only
        // reach 8.
        Hands.Hold("btnUpgrade", 2);
        Assert.True(StarMineMgr.Ins.GetStarLevel(FirstStar) > 8);
        int top = StarListConfigTable.Ins.Find(FirstStar)!.MaxLevel;
        // Jumps to one level below the top on the server and asks for the mine again, so that the
        // very last upgrade can be tested without buying all the others.
        OnServer(player => player.Get<Kestrune.Server.StarMine>().Stars[FirstStar].Level = top - 1);
        StarMineMgr.Ins.ReqStarMineInfo();
        Hands.Settle();
        Assert.False(Sees("topLevelGo"));
        Tap("btnUpgrade");
        Assert.Equal((true, false), (Sees("topLevelGo"), Sees("btnUpgrade")));

        // Takes everything he has before giving the wanted count, so the balance is exact whatever
        // it was.
        void SetCoins(int count) => OnServer(player =>
        {
            player.Pay(Bronze, player.Count(Bronze));
            player.Give(Bronze, count);
        });

        static Color PriceColor() => Sight.Find("coinCount").GetComponent<Text>()!.Color;
    }

    /// <summary>
    /// The hero's level is set relative to the one the star asks for. Equal levels show neither
    /// arrow.
    /// </summary>
    [Theory]
    [InlineData(-1, false, true)]
    [InlineData(0, false, false)]
    [InlineData(1, true, false)]
    public void An_arrow_tells_a_hero_who_is_above_or_below_his_star(int above, bool up, bool down)
    {
        OpenWeeksMine();
        const int star = FirstStar + 2;
        HeroMgr.Ins.Items[StarMineMgr.Ins.GetStarHero(star)].Level = StarListConfigTable.Ins.Find(star)!.MiningLevel + above;
        Open<StarInfoUIView>(star);
        Assert.Equal((up, down), (Sees("upGo"), Sees("downGo")));
    }

    [Fact]
    public void A_star_yields_what_its_details_say_and_one_tap_empties_all()
    {
        const int star = FirstStar + 1;
        OpenWeeksMine();
        Tap($"{Second}/btnStarInfo");
        (string speed, string most) = (TextOf("speedRewardText"), TextOf("maxRewardText"));
        Assert.Equal(("丰饶", "每1800秒：", "LV：40"), (TextOf("starTypeText"), TextOf("speedItemText"), TextOf("heroLevel")));
        Tap("StarInfoUIView/btnClose");
        long before = Counted;
        // Exactly one mining period passes, so the growth must equal the speed that the details
        // name for one period.
        Driver.Pass(TimeSpan.FromSeconds(StarListConfigTable.Ins.Find(star)!.TimePerMining));
        Assert.Equal(speed, AttrUtil.Short(Counted - before));
        // Three days are enough to fill the store, so the amount must stop at the maximum that the
        // details name.
        PassDays(3);
        Assert.Equal(most, AttrUtil.Short(StarMineMgr.Ins.GetRun(StarMineMgr.Ins.StarInfos[star]).Amount(TimeUtil.ServerTime)));

        Assert.Equal("全部收取", Offers("btnGatherAll"));
        Tap("btnGatherAll");
        // Once all stars are empty the button comes in brackets, and each star on the list must
        // hold 0.
        Assert.Equal("(全部收取)", Offers("btnGatherAll"));
        Assert.All(Sight.All("starItemList"), item => Assert.Equal(0, item.GetComponent<StarItemScript>()!.Amount));
    }

    [Fact]
    public void The_levels_are_marked_up_to_the_mines_own_and_the_shop_takes_its_place()
    {
        OpenWeeksMine();
        int level = StarMineMgr.Ins.MineLevel, needed = MiningLevelConfigTable.Ins.Find(level)!.Exp;
        Assert.Equal(($"{level}", $"{StarMineMgr.Ins.MineExp}/{needed}"), (TextOf("StarMMainUIView/levelText"), TextOf("expText")));
        (int Star, string Says, bool IsGrey)[] stars =
            [(0, "Lv6 奶酪星 满", false), (3, "Lv2 发条星 派遣", false), (5, "Lv0 冰棱星 开发", false), (6, "在开采等级15解锁", true)];
        Assert.All(stars, it => Assert.Equal((it.Says, it.IsGrey),
            (TextOf($"starItemList[{it.Star}]"), Sight.Find($"starItemList[{it.Star}]/starIcon").GetComponent<Image>()!.IsGrey())));
        // The first star is full and has stopped, so it shows no mining effect, while the second
        // is still at work.
        Assert.Equal((false, true), (Sees($"{First}/mineEffect"), Sees($"{Second}/mineEffect")));
        Tap("btnStarLevel");
        var rows = Sight.Find(nameof(StarMLevelUIView)).GetComponentsInChildren<StarMLevelListItem>();
        foreach (StarMLevelListItem row in rows)
        {
            int rowLevel = int.Parse(row.levelText.Content);
            // The mine's own level carries the reached mark but has its own background. Lower
            // levels have the mark with the reached background, and higher ones only the plain
            // one.
            Assert.Equal((rowLevel <= level, rowLevel < level, rowLevel == level, rowLevel > level),
                (row.gettedMark.ActiveSelf, row.gettedBg.ActiveSelf, row.curBg.ActiveSelf, row.bg.ActiveSelf));
        }
        Assert.Equal(["9 解锁蜜糖星 掠夺奖励量+20% New", "10 星辰金币 掠夺奖励量+22.5% x1000"],
            rows.Take(2).Select(row => Sight.TextOf(row.GameObject)));
        Tap("StarMLevelUIView/btnClose");
        Tap("btnShop");
        Assert.True(!IsOpen<StarMMainUIView>() && Sees("装备召唤"));
    }

    [Fact]
    public void The_grey_speed_up_button_plays_no_video()
    {
        OpenWeeksMine();
        Tap("btnSpeed");
        Tap("btnAddTime");
        WatchAdvert();

        // The speed-up is already running, so this second tap must not open an advert.
        Tap("btnAddTime");
        Play(1);
        Assert.False(IsOpen<DesktopAdUIView>());
    }

    [Fact]
    public void A_hero_moved_to_a_harder_star_leaves_his_old_one_and_is_warned_of()
    {
        OpenWeeksMine();
        // The hero at work on the third star is sent to the fourth. He can hold only one, so the
        // third star must end up with 0, meaning no hero.
        int hero = StarMineMgr.Ins.GetStarHero(FirstStar + 2);
        Tap("starItemList[3]/btnDispatch");
        Assert.Equal(["2 43 小凯 岩石 开采中", "9级 皮诺 元素 开采中", "未拥有 碧碧 丰饶"],
            new[] { 0, 2, 4 }.Select(cell => TextOf($"heroCell[{cell}]")));
        Assert.Equal([false, true],
            new[] { 2, 4 }.Select(cell => Sight.Find($"heroCell[{cell}]/heroImage").GetComponent<Image>()!.IsGrey()));
        Assert.Equal(("发条星", "合适等级：LV30", false), (TextOf("titleText"), TextOf("starNeedLevel"), Sees("StarMHeroUIView/heroIcon")));
        Tap($"{hero}");
        // The warning may not show before he is assigned, and it must go again when he is
        // released.
        Assert.False(Sees("tips"));
        Tap("btnBattle");
        Assert.Equal("英雄等级不足，奖励减少95.45%", TextOf("tipsText"));
        Assert.Equal((0, hero), (StarMineMgr.Ins.GetStarHero(FirstStar + 2), StarMineMgr.Ins.GetStarHero(FirstStar + 3)));

        Assert.True(Sees($"{Cell(hero)}/gathering") && Sees($"{Cell(hero)}/bgSelect"));
        Assert.Single(Sight.All("bgSelect"));
        Tap("解除");
        Assert.False(Sees($"{Cell(hero)}/gathering"));
        Assert.Equal((false, "派遣"), (Sees("tips"), TextOf("btnBattle")));
    }

    [Fact]
    public void Opened_with_a_star_it_shows_the_details_once_the_mine_has_come()
    {
        EnterGame(Sample.Week);
        HoldFight();
        Open<StarMMainUIView>(FirstStar);
        // The window was opened for a star before the mine's data had come, so the details can be
        // filled only later. Escape then has to undo both the selection and the zoom.
        Until("the details are filled", () => Sees("starTitle") && TextOf("starTitle") == "Lv6.奶酪星");
        Assert.True(Sees($"{First}/selectGo"));
        Hands.Press(Key.Escape);
        Play(0.5f);
        Assert.Equal((false, 1f), (Sees($"{First}/selectGo"), Sight.Find("starContent").Transform.LocalScale.X));
    }

    [Fact]
    public void The_end_of_a_speed_up_is_reported_once_in_five_seconds_however_long_it_stays_over()
    {
        OpenWeeksMine();
        // A speed-up whose end lies far in the past, so the client sees it as over each time this
        // message arrives.
        var over = new S2CStarModuleInfo { Lv = 12, AccelerateStartTime = 1, AccelerateFinishTime = 2 };
        Receive(Game.StarModuleInfo, over);
        int answers = 0;
        for (int tenth = 0; tenth < 120; tenth++)
        {
            Play(0.1f);
            // A stop time of 0 means that the end was reported and answered. Sending the old
            // message again starts the next round.
            if (StarMineMgr.Ins.AccelerateStopTime != 0) continue;
            answers++;
            Receive(Game.StarModuleInfo, over);
        }
        // The loop plays 120 × 0.1 = 12 seconds. Reports at the start, after 5 and after 10
        // seconds make 3.
        Assert.Equal(3, answers);
    }

    [Fact]
    public void A_settle_reply_that_names_an_unknown_star_is_applied_whole()
    {
        OpenWeeksMine();
        // The unknown star comes first, so giving up at it would leave the first star without its
        // new hero.
        StarDto[] stars = [new() { ConfigId = 7 }, new() { ConfigId = FirstStar, Lv = 1, HeroId = 100003 }];
        Receive(Game.StarSettleHero, new S2CStarSettleHero { StarDto = { stars } });
        Assert.Equal(100003, StarMineMgr.Ins.GetStarHero(FirstStar));
    }

    /// <summary>
    /// The second star's amount at the server's present time. Each reading also checks that the
    /// screen shows the same number, so the mine's window must be open.
    /// </summary>
    private static long Counted
    {
        get
        {
            long amount = StarMineMgr.Ins.GetRun(StarMineMgr.Ins.StarInfos[FirstStar + 1]).Amount(TimeUtil.ServerTime);
            Assert.Equal(AttrUtil.Short(amount), TextOf($"{Second}/rewardText"));
            return amount;
        }
    }

    /// <summary>
    /// The cells follow the order of AllHeroIds. A hero who is not in it gives index -1, and so a
    /// name that fits no cell.
    /// </summary>
    private static string Cell(int hero) => $"heroCell[{HeroListConfigTable.Ins.AllHeroIds.ToList().IndexOf(hero)}]";

    /// <summary>
    /// The window opens before its data is there. The wait for the gather button keeps a test from
    /// reading stars that have not arrived.
    /// </summary>
    private void OpenWeeksMine()
    {
        EnterGame(Sample.Week);
        HoldFight();
        Open<StarMMainUIView>(0);
        Until("the mine has come", () => Sees($"{First}/btnGather"));
    }
}
