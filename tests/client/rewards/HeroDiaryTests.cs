/*
 * Goes through the seven-day diary: quests that fill up, points for claiming them, milestones
 * along the points, and an entrance that disappears when the days are over. Tests reach a state by
 * reporting goals or setting progress on the server, or by moving days on, and then read rows,
 * tags and dots in the window. Server data changed by hand must be sent again before the window is
 * opened.
 */
namespace Kestrune.Tests.Client.Rewards;

public class HeroDiaryTests : GameTest
{
    [Fact]
    public void A_new_player_works_through_the_first_day_while_the_second_stays_shut()
    {
        EnterGame();
        HoldFight();
        Assert.False(Sees("OpenSevenDay"));
        OpenModule(ModuleId.SevenDays);
        HeroDiaryQuestConfig first = Summoning(day: 1), third = Summoning(day: 3);
        // The count is large enough for the third day's quest and so also meets the first day's. A
        // row shows at most its target, which is why Met writes the same number twice.
        OnServer(player => player.Report(Goal.ItemsSummoned, int.Parse(third.CompleteValue)));
        Tap("OpenSevenDay");
        // The third day is still locked, so the tap changes nothing: the rows stay those of day
        // one, and six of the seven tabs carry a lock.
        Tap("第3天");
        Assert.Equal((Met(first), "任务完成：1/35"), (TextOf("QuestRow[0]/_titleText"), TextOf("QuestCompleteText")));
        Assert.All(["TabBtn/Chosen", "TabBtn/Dot", "_finishTag"], mark => Assert.Single(Sight.All(mark)));
        Assert.Equal((6, "一键领取"), (Sight.All("TabBtn/Lock").Count(), Offers("GetAllRewardBtn")));

        long diamonds = PlayerMgr.Ins.DiamonCount;
        Tap("QuestRow[0]/_itemBtn");
        Tap("一键领取");
        Assert.Equal((diamonds + PairText.Count(first.Reward), "1"), (PlayerMgr.Ins.DiamonCount, TextOf("ProgressText")));
        // The claimed quest moves down to row 4 and the red dot goes out, as nothing is left to
        // claim.
        Assert.Equal((Met(first), false), (TextOf("QuestRow[4]/_titleText"), Sees("SevenDayRedPoint")));
        Assert.Equal("(一键领取)", Offers("GetAllRewardBtn"));

        PassDays(2);
        Tap("第3天");
        // Summons made on the first day count for the third, so its quest is met as soon as the
        // day opens.
        Assert.Equal((Met(third), true), (TextOf("QuestRow[0]/_titleText"), Sees("SevenDayRedPoint")));
        Assert.Empty(Driver.Tips);

        static string Met(HeroDiaryQuestConfig quest) => $"进行召唤 {quest.CompleteValue}/{quest.CompleteValue}";

        // Single throws unless the config holds exactly one summoning quest for the day.
        static HeroDiaryQuestConfig Summoning(int day) =>
            HeroDiaryQuestConfigTable.Ins.Rows.Single(row => row.DayCount == day && row.CompleteId == $"{(int)Goal.ItemsSummoned}");
    }

    /// <summary>
    /// Exactly the needed points are enough and one less is not. The milestone's button can be
    /// tapped in both cases but brings a reward only when it is reached.
    /// </summary>
    [Theory]
    [InlineData(-1, false)]
    [InlineData(0, true)]
    public void The_last_point_reaches_a_milestone(int distance, bool isReached)
    {
        EnterGame();
        HoldFight();
        OpenModule(ModuleId.SevenDays);
        OnServer(player =>
        {
            player.Get<HeroDiary>().Progress = HeroDiaryProgressConfigTable.Ins.Rows[0].Progress + distance;
            player.Resend(Game.HeroDiaryInfo);
        });
        Tap("OpenSevenDay");
        Assert.Equal(isReached, Sees("ProgressItemViewTemp[0]/_reachedTag"));
        Tap("ProgressItemViewTemp[0]/_btn");
        Assert.Equal(isReached, IsOpen<ShopRewardUIView>());
    }

    [Fact]
    public void Claiming_all_reaches_milestones_and_the_entrance_goes_with_the_last_day()
    {
        EnterGame(Sample.Week);
        HoldFight();
        Tap("OpenSevenDay");
        Assert.StartsWith("剩余时间：16:59", TextOf("LeftTimeText"));  // from the last noon to five in the morning
        Assert.Equal(["累计登录天数 7/7 250 领取", "挑战副本 0/45 10 进行中"], new[] { 1, 4 }.Select(row => TextOf($"QuestRow[{row}]")));
        Assert.Equal("500 6", TextOf("ProgressItemViewTemp[0]"));
        // Claiming everything leaves no finished quest waiting, and the points it brings are what
        // the fourth milestone is then claimed with.
        Tap("一键领取");
        Assert.Equal(0, QuestMgr.Ins.heroFnishCount);
        Tap("ProgressItemViewTemp[3]/_btn");
        Assert.Equal("收到了奖励", TextOf("ShopRewardUIView/title"));
        Assert.True(Sees("ProgressItemViewTemp[3]/rewarded"));

        // The campaign ends with this day, and the window that is still open has to close along
        // with the entrance.
        PassDays(1);
        Assert.False(IsOpen<HeroDiaryUIView>() || Sees("OpenSevenDay"));
        Assert.Empty(Driver.Tips);
    }

    [Fact]
    public void A_claimable_quest_without_a_row_does_not_break_the_window()
    {
        ExpectError("999");
        EnterGame(Sample.Top);
        HoldFight();
        // A claimable quest whose id has no config row: it is logged, and claiming all must still
        // work for the others, so that five rows end up marked as received.
        var unknown = new QuestDto { Id = 999, SourceType = QuestSource.HeroDiary, State = QuestState.Claimable };
        Receive(Game.QuestInstanceUpdate, new S2CQuestUpdate { QuestDtos = { unknown } });
        Tap("OpenSevenDay");
        Tap("一键领取");
        Assert.Equal(5, Sight.All("_receivedTag").Count());
        Assert.Empty(Driver.Tips);
    }
}
