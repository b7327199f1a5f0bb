/*
 * Plays the quest features through the whole game, client and server together, by tapping what is
 * on the screen. OnServer changes the stored player directly, and the client learns of it through
 * Restart, so the two belong together in that order. Restart also serves to show that what the
 * screen said is what the server has kept. An empty Driver.Tips at the end of a test means that no
 * step on the way made the game put up a message.
 */
namespace Kestrune.Tests.Client.Hub;

public class QuestSceneTests : GameTest
{
    [Fact]
    public void The_bar_leads_from_the_first_upgrade_to_the_next_quest()
    {
        EnterGame();
        // The fight is held still so that its income cannot disturb the exact coin count further
        // down.
        HoldFight();
        Give(ItemId.Coin, 1000);
        // The quest is not finished yet, so this tap must pass without effect and without a tip.
        Tap("rewardBtn");
        Assert.Empty(Driver.Tips);
        Tap("attackItem");
        Assert.Equal(("提升攻击 2/3", false), (TextOf("questDesText"), Sees("finishState")));
        Tap("attackItem");
        Assert.True(Sees("finishState"));

        var coins = PlayerMgr.Ins.GetCoinCountBigInt();
        Tap("rewardBtn");
        Assert.Equal(coins + 100, PlayerMgr.Ins.GetCoinCountBigInt());
        Assert.Equal(10, FlyIconPool.Ins.Transform.ChildCount);
        Restart();
        Assert.Equal(("主线任务 2", "提升体力 1/3"), (TextOf("questTitleText"), TextOf("questDesText")));
    }

    [Fact]
    public void After_the_last_quest_the_bar_promises_nothing()
    {
        EnterGame();
        // The last row of the table is used instead of a fixed number, so the test still fits when
        // quests are added.
        Driver.FinishMainQuest(MainQuestConfigTable.Ins.Rows[^1].TypeId);
        Tap("rewardBtn");
        Assert.Equal(("永无止境", false), (TextOf("questTitleText"), Sees("finishState")));
        Restart();
        Assert.Equal("永无止境", TextOf("questTitleText"));
    }

    /// <summary>The campaign once had 360 stages, and 575 quests.</summary>
    [Fact]
    public void Who_stood_at_its_end_goes_on_when_the_campaign_has_grown()
    {
        EnterGame();
        // Stage, round and top are set together to describe a player who has cleared stage 300360
        // and has nowhere further to go, with quest 575 still taken. The next login must move him
        // to stage 73-1 and quest 576.
        OnServer(player =>
        {
            Campaign campaign = player.Get<Campaign>();
            (campaign.Stage, campaign.Round, campaign.Top) = (300360, MainStageConfigTable.BossRound, 300360);
            player.Get<QuestLog>().BySource[QuestSource.Main] = new() { [575] = new() { State = QuestState.Taken } };
        });
        Restart();
        Assert.Equal(("主线任务 576", "73-1"), (TextOf("questTitleText"), TextOf("stageName").Split(' ')[0]));
    }

    [Fact]
    public void The_next_main_quest_opens_its_gate_at_both_ends()
    {
        EnterGame();
        OnServer(player =>
            player.Get<QuestLog>().BySource[QuestSource.Main] = new() { [25] = new() { State = QuestState.Claimable } });
        Restart();
        Assert.False(Sees("DailyBtn"));
        Tap("rewardBtn");
        // The button has to appear on the claim itself, without another login. That the reward
        // behind it can then be claimed without a tip shows that the server has opened the gate as
        // well.
        Assert.True(Sees("dailyQuestRedPoint"));
        Tap("DailyBtn");
        Tap("getRewardBtn");
        Assert.False(Sees("dailyQuestRedPoint"));
        Assert.Empty(Driver.Tips);
    }

    [Fact]
    public void Of_all_that_can_be_claimed_only_the_first_kind_of_advert_quest_stands_behind()
    {
        EnterGame();
        Open<DailyQuestUIView>();
        DailyQuestItemView row = Part<DailyQuestItemView>(UIRoot.GetSingleUI<DailyQuestUIView>()!, "ItemTemp");
        // The same row is filled three times, so its weight must be worked out afresh on each
        // update. Types 0 and 2 get 1, and type 1 gets 2, which places it behind them.
        Assert.Equal([1, 2, 1], Enumerable.Range(0, 3).Select(type =>
        {
            var config = new DaliyQuestConfig { QuestType = type, Reward = "90002_1", QuestDescription = "", CompleteValue = "1" };
            row.UpdateData(new QuestDto { Id = 1, State = QuestState.Claimable }, config);
            return row.SortWeight;
        }));
    }

    /// <summary>A lock is judged once, so nobody may ask for it before the login has brought what it waits for.</summary>
    [Theory]
    [InlineData(Sample.Week)]
    [InlineData(Sample.Top)]
    public void After_a_login_every_gate_stands_as_the_players_progress_says(Sample sample)
    {
        EnterGame();
        OnServer(player => SampleShare.Prepare(player, sample, guided: false));
        Restart();
        int[] atLogin = OpenModules();
        // Forgetting the answers forces a fresh judgement with everything loaded. A module that
        // was asked about too early during login would be missing from atLogin and present in the
        // second list.
        ModuleLockMgr.Ins.ResetData();
        Assert.Equal(OpenModules(), atLogin);
        // Guards against two equal lists that are merely empty.
        Assert.Contains(ModuleId.Talents, atLogin);

        // Sorted, because the comparison above is by position and a dictionary promises no order.
        static int[] OpenModules() => [.. ModuleLockMgr.Ins.GetModuleLockDic().Keys.Where(ModuleLockMgr.Ins.IsOpen).Order()];
    }

    [Fact]
    public void The_bar_can_be_claimed_over_the_page_of_a_tab()
    {
        EnterGame();
        OpenModule(ModuleId.HeroTab);
        Driver.FinishMainQuest(1);
        Tap("hero");
        // The hero page is open at this point, so the tap succeeds only if the quest bar lies
        // above it and still takes input.
        Tap("rewardBtn");
        Assert.Equal("主线任务 2", TextOf("questTitleText"));
    }

    [Fact]
    public void Daily_quests_are_sorted_claimed_and_begin_anew()
    {
        EnterGame(Sample.Week);
        HoldFight();
        Tap("DailyBtn");
        string[] ends = [.. Sight.All("ItemTemp").Select(row => Sight.TextOf(row).Split(' ')[^1])];
        // Distinct keeps the order of first appearance, so this checks that the claimable rows
        // begin first, then those in progress, then those already claimed.
        Assert.Equal(["领取", "进行中", "已领取"], ends.Distinct());
        Assert.StartsWith("16:59:", TextOf("CountDownText"));  // from noon to five in the morning

        int waiting = QuestMgr.Ins.dailyFinishCount;
        // The count kept by the manager must agree with the buttons on screen, plain and advert
        // ones added together.
        Assert.Equal(waiting, Sight.All("getRewardBtn").Concat(Sight.All("adGetRewardBtn")).Count());
        Assert.False(Sees("removeAdGo"));
        Tap("ItemTemp/getRewardBtn");
        // Read after the plain claim, so that the wait below ends on what the advert pays.
        long diamonds = PlayerMgr.Ins.DiamonCount;
        Tap("adGetRewardBtn");
        Tap("WatchAd");
        Hands.Play(10);
        Tap("DesktopAdUIView/closeBtn");
        Until("the advert has paid", () => PlayerMgr.Ins.DiamonCount > diamonds);
        // Two claims were made, one plain and one by advert.
        Assert.Equal(waiting - 2, QuestMgr.Ins.dailyFinishCount);

        PassDays(1);
        // The new day begins with one quest ready to claim and none marked as finished.
        Assert.Equal((1, false), (QuestMgr.Ins.dailyFinishCount, Sees("finishTag")));
        Assert.Empty(Driver.Tips);
    }
}
