/*
 * Checks when the sign-in window opens by itself, what it claims and when the reward is shown. The
 * window claims the day as it opens, without a tap; rewardBtn, or anything else that closes the
 * window, then brings up the reward. A running guide or a dungeon holds this back, and a claimed
 * reward must survive the wait. The tests steer by opening the module's gate, moving the clock and
 * changing the server's state.
 */
using Kestrune.Network;

namespace Kestrune.Tests.Client.Rewards;

public class WeekSignTests : GameTest
{
    [Fact]
    public void It_greets_the_player_when_its_gate_opens_and_then_once_a_day()
    {
        EnterGame();
        HoldFight();
        OpenModule(ModuleId.Wheel);
        Play(2);
        Assert.False(IsOpen<WeekSignUIView>());
        // The progress is set on the server because the gate has to be open again after the
        // restarts below; in the login test this progress alone is enough for that.
        OnServer(player => player.Get<Campaign>().Top = 300013);
        OpenModule(ModuleId.SignIn);
        Until("it opens", IsOpen<WeekSignUIView>);
        string promised = TextOf("WeekSignItems[0]/count");
        Assert.Equal($"第1天 {promised} 钻石", TextOf("WeekSignItems[0]"));
        Tap("rewardBtn");
        Assert.Equal(promised, TextOf("ShopRewardUIView/name"));

        Restart();
        // Two seconds give the window time to appear, so that its absence after a restart on the
        // same day means something.
        Play(2);
        Assert.False(IsOpen<WeekSignUIView>());

        Restart(away: TimeSpan.FromDays(1));
        Until("it opens", IsOpen<WeekSignUIView>);
        Play(1);
        // One stamp is from the first day, and the second was set by the opening itself, before
        // rewardBtn is tapped.
        Assert.Equal(2, Sight.All("rewardImg").Count());
        Tap("rewardBtn");
        Until("the second day's hero shows", IsOpen<NewHeroObtainUIViewUIView>);
        Assert.Empty(Driver.Tips);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_late_reply_is_shown_unless_the_player_has_left(bool hasLeft)
    {
        EnterGame(Sample.Week);
        // The reward is called for before the reply has brought it, so the wish has to be
        // remembered until then. ResetData must forget it, or the reward would pop up after the
        // player has left.
        WeekSignMgr.Ins.OpenRewardUI();
        if (hasLeft) WeekSignMgr.Ins.ResetData();
        Receive(Game.WeekSignInReward,
            new S2CWeekSignReward { Rewards = { new ShowItem { ItemConfigId = ItemId.Diamond, Count = 5 } } });
        Play(1);
        Assert.Equal(!hasLeft, IsOpen<ShopRewardUIView>());
    }

    [Fact]
    public void Its_reward_is_shown_when_something_else_clears_the_screen()
    {
        EnterGame();
        HoldFight();
        OpenModule(ModuleId.SignIn);
        Until("it opens", IsOpen<WeekSignUIView>);
        Play(1);
        // This closes the window without its button. The day is already claimed by then, so the
        // reward must still be shown.
        GuideOperations.CloseAllUi();
        Until("the reward shows", IsOpen<ShopRewardUIView>, seconds: 2);
    }

    [Fact]
    public void At_the_login_it_waits_until_the_guide_has_done()
    {
        EnterGame(guided: true);
        OnServer(player => player.Get<Campaign>().Top = 300013);
        Restart();
        Until("the guide begins", () => GuideMgr.Ins.IsGuiding);
        bool wasOpen = false;
        // Each frame is watched while the guide runs, because a look at its end would miss a
        // window that opened and closed in between.
        Driver.AfterFrame += () => wasOpen |= IsOpen<WeekSignUIView>();
        Driver.FollowGuide();
        Assert.False(wasOpen);

        Until("it opens", IsOpen<WeekSignUIView>);
        Tap("rewardBtn");
        Assert.True(IsOpen<ShopRewardUIView>());
    }

    [Fact]
    public void It_makes_way_for_the_guide_and_its_reward_waits()
    {
        const int blessingGuide = 109;
        EnterGame();
        // Taking the guide out of the finished ones makes it due again, and the restart lets the
        // client learn of it. It begins once the Blessings gate opens.
        OnServer(player => player.Get<Guide>().Finished.Remove(blessingGuide));
        Restart();
        HoldFight();
        OpenModule(ModuleId.SignIn);
        Until("it opens", IsOpen<WeekSignUIView>);
        Play(1);
        OpenModule(ModuleId.Blessings);
        Until("the guide begins", () => GuideMgr.Ins.IsGuiding);
        Play(1);
        // Neither window may lie over the guide. The reward is only put off, as it shows once the
        // guide is done.
        Assert.Equal((false, false), (IsOpen<WeekSignUIView>(), IsOpen<ShopRewardUIView>()));
        Driver.FollowGuide();
        Until("the reward shows", IsOpen<ShopRewardUIView>);
    }

    [Fact]
    public void Who_never_closes_the_game_has_his_reward_each_day()
    {
        EnterGame();
        HoldFight();
        OpenModule(ModuleId.SignIn);
        // The loop runs one day past a full round to see the stamps start again. With a round of 7
        // days, day 7 gives 6 % 7 + 1 = 7 and day 8 gives 7 % 7 + 1 = 1.
        for (int day = 1; day <= WeekSignInConfigTable.Days + 1; day++)
        {
            if (day > 1) PassDays(1);
            Play(2);
            int stamps = (day - 1) % WeekSignInConfigTable.Days + 1;
            Assert.Equal((stamps, stamps), (Sight.All("rewardImg").Count(), Driver.Read(player => player.Get<SignIn>().Taken)));
        }

        // Nobody closed anything meanwhile, so one reward for each day of the full round is
        // queued. The extra day's reward is not among them: it waits behind its open window until
        // rewardBtn is tapped.
        for (int day = 1; day <= WeekSignInConfigTable.Days; day++) CloseReward();
        Assert.False(IsOpen<ShopRewardUIView>());
        Tap("rewardBtn");
        CloseReward();
        Assert.Empty(Driver.Tips);

        static void CloseReward()
        {
            // A day pays either goods or a hero, and each kind has a window with its own button.
            Tap(IsOpen<ShopRewardUIView>() ? "ShopRewardUIView/sureBtn" : "NewHeroObtainUIViewUIView/sureBtn");
            Play(1);
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_new_day_waits_for_the_end_of_a_dungeon_unless_the_screen_is_locked(bool isLocked)
    {
        EnterGame();
        OpenModule(ModuleId.SignIn);
        Until("it opens", IsOpen<WeekSignUIView>);
        Tap("rewardBtn");
        Tap("ShopRewardUIView/sureBtn");
        DungeonMgr.Ins.StartFight(DungeonConfigTable.Boss, DungeonConfigTable.Boss + 1);
        if (isLocked) UIRoot.ShowUI<IdleUIView>();
        HoldFight();
        PassDays(1);
        Play(2);
        // Behind the lock screen the second day is claimed even during the dungeon; without it the
        // count stays at 1 until the main game is back.
        Assert.Equal(isLocked ? 2 : 1, Driver.Read(player => player.Get<SignIn>().Taken));

        UIRoot.CloseSingleUI<IdleUIView>(true);
        GameRules.EnterGameMode(GameModeTypes.MainGame, 0, 0);
        Until("it is open", IsOpen<WeekSignUIView>);
    }

    [Fact]
    public void A_claim_that_the_reset_overtakes_takes_the_new_day()
    {
        EnterGame();
        HoldFight();
        NetProxy.MessagePassed += TurnTheDay;
        OpenModule(ModuleId.SignIn);
        // The delay is set by TurnTheDay alone, so it tells that the claim has been sent and the
        // day has turned.
        Until("it claims", () => Driver.Line.Delay > 0);
        // A sign-in info reaches the client while the reply to the claim is still held up, and it
        // must not upset the claim.
        Receive(Game.WeekSignInInfo, (S2CWeekSignInfo)new WeekSignUIView().SampleArgs[0]);
        Play(5);
        Assert.Empty(Driver.Tips);
        Tap("rewardBtn");
        Until("the reward shows", IsOpen<ShopRewardUIView>);

        void TurnTheDay(int code, bool isSent)
        {
            // Request and reply share one code, so isSent picks the request. The handler then
            // removes itself, or later claims would turn the day again.
            if (!isSent || code != (int)Game.WeekSignInReward) return;
            NetProxy.MessagePassed -= TurnTheDay;
            Driver.Clock.Advance(TimeSpan.FromDays(1));
            Driver.Line.Delay = 1;
        }
    }
}
