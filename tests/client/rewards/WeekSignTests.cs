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
        OnServer(player => player.Get<Campaign>().Top = 300013);
        OpenModule(ModuleId.SignIn);
        Until("it opens", IsOpen<WeekSignUIView>);
        string promised = TextOf("WeekSignItems[0]/count");
        Assert.Equal($"第1天 {promised} 钻石", TextOf("WeekSignItems[0]"));
        Tap("rewardBtn");
        Assert.Equal(promised, TextOf("ShopRewardUIView/name"));

        Restart();
        Play(2);
        Assert.False(IsOpen<WeekSignUIView>());

        Restart(away: TimeSpan.FromDays(1));
        Until("it opens", IsOpen<WeekSignUIView>);
        Play(1);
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
        OnServer(player => player.Get<Guide>().Finished.Remove(blessingGuide));
        Restart();
        HoldFight();
        OpenModule(ModuleId.SignIn);
        Until("it opens", IsOpen<WeekSignUIView>);
        Play(1);
        OpenModule(ModuleId.Blessings);
        Until("the guide begins", () => GuideMgr.Ins.IsGuiding);
        Play(1);
        Assert.Equal((false, false), (IsOpen<WeekSignUIView>(), IsOpen<ShopRewardUIView>()));
        Driver.FollowGuide();
        Until("the reward shows", IsOpen<ShopRewardUIView>);
    }
}
