/*
 * Follows the battle pass through its tasks, reward track, purchase and change of season. Most
 * tests start with OpenPass and then move things on by taps, by changes on the server and its
 * clock, or by messages given to the client with Receive. Results are read both from the window
 * and from PassportMgr, and a restart in between shows that the server kept them too.
 */
namespace Kestrune.Tests.Client.Rewards;

public class PassTests : GameTest
{
    /// <summary>
    /// Sorted by place on the screen, the highest first, because a claim moves a row and the order
    /// in which the objects are found need not tell where they stand.
    /// </summary>
    private static List<string> Tasks =>
        [.. Sight.All("taskDescTxt").OrderByDescending(it => it.Rect.CanvasArea.Center.Y).Select(Sight.TextOf)];

    [Fact]
    public void A_claimed_task_raises_the_level_and_goes_to_the_bottom()
    {
        OpenPass();
        OnServer(player => player.Report(Goal.DungeonRuns, 3));
        Assert.Equal(("挑战副本3次", true), (Tasks[0], Sees("taskRedPoint")));
        string[] rows = [.. Sight.All("TaskRow").Select(Sight.TextOf)];
        // The four rows stand for the four states in their order from the top: ready to claim,
        // reserved for the bought pass, in progress and claimed.
        Assert.Equal(
            ["25 挑战副本3次 3/3 每日任务 17小时 领取", "120 击败3000个敌人 320/3000 每周任务 5天17小时 高级通行证",
                "100 在矿山挖掘150次 0/150 每周任务 5天17小时 进行中", "25 登录游戏 1/1 每日任务 17小时 已领取"],
            [rows[0], rows[4], rows[5], rows[^1]]);

        Tap("TaskRow[0]/ClickBtn");
        Play(1.5f);
        Assert.Equal(("9", "5/100", "挑战副本3次"), (TextOf("passLevelTxt"), TextOf("passProgressTxt"), Tasks[^1]));
        Restart();
        // The task's 25 points lift the total from 780 to 805. At 100 points a level that is eight
        // full levels, hence level 9 with 5/100.
        Assert.Equal((9, 805), (PassportMgr.Ins.PassportLevel, PassportMgr.Ins.PassportExp));
        Assert.Empty(Driver.Tips);
    }

    [Fact]
    public void The_bought_track_explains_itself_until_it_is_paid_for()
    {
        OpenPass();
        int golden = BattlePassTaskConfigTable.Ins.Rows.Count(task => task.IsSenior == BattlePassTaskConfigTable.Senior);
        // Each task of the bought track carries a lock until the pass is paid for; the last check
        // of this test finds none left.
        Assert.Equal(golden, Sight.All("lockObj").Count());
        Tap("ClickReward");
        // The player stands at level 8: eight rows are marked as reached, the 22 normal rewards
        // beyond them are disabled, and two of those reached can still be claimed.
        Assert.Equal([2, 8, 22],
            new[] { "NormalReward/light", "RewardRow/Progress", "NormalReward/disable" }.Select(mark => Sight.All(mark).Count()));
        Assert.True(Sees("HigherReward/locked") && !Sees("NormalReward/locked"));
        long diamonds = PlayerMgr.Ins.DiamonCount;
        // This is the same reward that is claimed after the purchase. Here the tap must leave the
        // diamonds alone, which makes the later gain a result of paying.
        Tap("RewardRow[5]/HigherReward");
        Assert.Equal(diamonds, PlayerMgr.Ins.DiamonCount);
        Tap("ClickReward");

        Tap("PassportUIView/ClickBuy");
        Tap("PassportBuyUIView/ClickBuy");
        Until("the payment sheet opens", IsOpen<DesktopPayUIView>);
        Tap("DesktopPayUIView/Pay");
        // Paying takes a while, so the test waits for both the sheet to go and the price to turn
        // into the note of ownership before it taps on.
        Until("the pass is owned", () => !IsOpen<DesktopPayUIView>() && TextOf("priceTxt") == "已拥有");
        Assert.StartsWith("(", Offers("PassportBuyUIView/ClickBuy"));
        Tap("PassportBuyUIView/Close");

        Tap("RewardRow[5]/HigherReward");
        int reward = int.Parse(TextOf("RewardRow[5]/HigherReward"));
        Assert.Equal(("获得奖励！", diamonds + reward), (TextOf("ShopRewardUIView/title"), PlayerMgr.Ins.DiamonCount));
        Assert.True(Sees("RewardRow[5]/HigherReward/rewarded"));
        // Escape shuts the reward window, which would otherwise lie over the task tab.
        Hands.Press(Key.Escape);
        Tap("ClickTask");
        Assert.False(Sees("lockObj"));
        Assert.Empty(Driver.Tips);
    }

    /// <summary>
    /// The first player lacks the season's hero and is promised that she joins; the second has her
    /// and is promised breakthrough stones instead.
    /// </summary>
    [Theory]
    [InlineData(Sample.Week, "加入队伍")]
    [InlineData(Sample.Top, "改发突破石")]
    public void The_offer_promises_no_hero_to_one_who_has_her(Sample sample, string promise)
    {
        OpenPass(sample);
        Tap("ClickBuy");
        Assert.EndsWith(promise, TextOf("heroTxt"));
    }

    [Theory]
    [InlineData(0, "焰姬")]
    [InlineData(22, "雷克斯")]
    public void Each_season_offers_a_hero_of_its_own_and_leads_to_his_level(int days, string hero)
    {
        OpenPass();
        // Zero days keep the season in which the player enters, and 22 reach the next one.
        PassDays(days);
        Assert.Equal(hero, TextOf("heroName"));
        // The days left are worked out from the server's calendar, so the expected text holds for
        // both seasons without a fixed number.
        int daysLeft = Driver.Read(player => player.Get<BattlePass>().EndDay - player.Clock.Today);
        Assert.Equal($"剩余时间: {daysLeft}天", TextOf("passportTime"));

        Tap("NavToBest");
        Play(1);
        // Scrolling counts as done when the middle of the twentieth row lies inside the list's
        // visible area.
        Assert.True(Sight.Find("RewardObj").Rect.CanvasArea.Contains(Sight.Find("RewardRow[19]").Rect.CanvasArea.Center));
        Assert.Equal("20 1000", TextOf("RewardRow[19]"));  // a single hero has no count

        Tap("ClickBuy");
        Assert.All(["heroTxt", "inviteTxt"], text => Assert.Contains(hero, TextOf(text)));
    }

    [Fact]
    public void A_progress_that_is_silent_on_the_purchase_keeps_it()
    {
        OpenPass(Sample.Top);
        // IsVipBattlePass is left unset here, which must be told apart from an explicit false:
        // silence keeps the purchase, while the false below takes it away.
        Receive(Game.BattlepassProgressUpdate, new S2CBattlepassProgress { Level = 2, BattlepassExp = 150 });
        Assert.Equal((2, "(高级通行证 已拥有)"), (PassportMgr.Ins.PassportLevel, Offers("ClickBuy")));
        Receive(Game.BattlepassProgressUpdate, new S2CBattlepassProgress { Level = 2, BattlepassExp = 150, IsVipBattlePass = false });
        Assert.Equal("高级通行证 ￥45", Offers("ClickBuy"));
    }

    [Fact]
    public void At_the_top_the_list_goes_to_the_box()
    {
        EnterGame(Sample.Top);
        // With each listed reward marked as taken, the red dot can come only from the extra box.
        // The restart makes the client load this state.
        OnServer(player => player.Get<BattlePass>().Taken.UnionWith(PassportMgr.Ins.PassportRewardDic.Keys));
        Restart();
        HoldFight();
        Tap("OpenPassport");
        Tap("ClickReward");
        // One box costs 100 points: 130 pay for the twelfth and leave 30, too few for another, so
        // the dot goes out.
        Assert.Equal(("(11/50)", "130/100", true), (TextOf("extraGainedTxt"), TextOf("extraExpProgressTxt"), Sees("rewardRedPoint")));
        Tap("ClickExReward");
        Assert.Equal(("(12/50)", "30/100", false), (TextOf("extraGainedTxt"), TextOf("extraExpProgressTxt"), Sees("rewardRedPoint")));
    }

    [Fact]
    public void A_new_season_replaces_level_tasks_and_rewards_in_the_open_window()
    {
        OpenPass();
        PassDays(22);
        Play(1.5f);
        Assert.Equal(("星辉赛季", "1", "0/100"), (TextOf("seasonName"), TextOf("passLevelTxt"), TextOf("passProgressTxt")));
        Assert.Equal(("登录游戏", "每日任务", 8), (Tasks[0], TextOf("TaskRow[0]/taskTypeTxt"), Tasks.Distinct().Count()));

        Tap("ClickReward");
        Tap("RewardRow[0]/NormalReward");
        Assert.True(PassportMgr.Ins.GetRewardReceived(2101));
        Assert.Empty(Driver.Tips);
    }

    [Fact]
    public void A_season_that_is_over_is_asked_for_every_ten_seconds_and_its_faulty_ids_are_skipped()
    {
        // Both errors have to be announced before the message that causes them arrives: 77 is an
        // unknown id, and 1101 is listed twice.
        ExpectError("77");
        ExpectError("1101 twice");
        OpenPass();
        int answers = 0;
        EventDispatcher.AddEventListener(EventID.BattlePassTaskListUpdate, () => answers++);
        var over = new S2CBattlepassInfo
        {
            Level = 1, EndTime = 1, ShowRewardIds = { 77, 1101, 1101, 1102 },
            GainedRewardIds = { 77, 1102 }
        };
        // EndTime 1 is long past, so FinishTime becomes 0. Of the four listed ids two remain, as
        // 77 is dropped and 1101 is kept once. Fifteen such replies come within fifteen seconds,
        // yet the task list is updated just twice, which fits one request at the start and one ten
        // seconds later.
        for (int second = 0; second < 15; second++)
        {
            Receive(Game.BattlepassInfoDetail, over);
            PassportMgr pass = PassportMgr.Ins;
            Assert.Equal((0, 2, true), (pass.FinishTime, pass.PassportRewardDic.Count, pass.GetRewardReceived(1102)));
            Play(1);
        }
        Assert.Equal(2, answers);
    }

    private void OpenPass(Sample sample = Sample.Week)
    {
        EnterGame(sample);
        HoldFight();
        Tap("OpenPassport");
    }
}
