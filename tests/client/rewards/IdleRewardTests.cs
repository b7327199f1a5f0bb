/*
 * Drives the idle reward through the client's windows and compares the texts shown with the
 * balances in the client's managers. Each test enters the game, lets time pass by a restart or on
 * the clock, then taps controls by name. Opening the window pays what has gathered, while Get
 * closes it and leads on to an extra reward when one is due.
 */
using Campaign = Kestrune.Server.Campaign;

namespace Kestrune.Tests.Client.Rewards;

public class IdleRewardTests : GameTest
{
    [Theory]
    [InlineData(8)]
    [InlineData(30)]
    public void After_a_night_the_button_is_there_and_the_window_says_what_was_paid(int hours)
    {
        EnterGame();
        HoldFight();
        OnServer(player => (player.Get<Campaign>().Top, player.Get<Campaign>().Stage) = (300003, 300004));
        Restart(away: TimeSpan.FromHours(hours));
        HoldFight();

        var before = PlayerMgr.Ins.GetCoinCountBigInt();
        Tap("OpenPlace");
        // The gain is measured around the opening alone, before Get is tapped, so coinTxt matches
        // only if the window pays as it opens.
        var gain = PlayerMgr.Ins.GetCoinCountBigInt() - before;
        // MaxCollectionTime is in seconds. Eight hours away give 480 minutes, while 30 hours would
        // give 1800 and are cut to the limit, 720 minutes for the twelve hours in limitTxt.
        int minutes = Math.Min(hours * 60, PlaceMgr.Ins.MaxCollectionTime / 60);
        Assert.Equal(($"收集 {minutes} 分钟", "最多累积12小时", false), (TextOf("collectTimeTxt"), TextOf("limitTxt"), Sees("noItems")));
        Assert.Equal((AttrUtil.Short(gain), $"{AttrUtil.Short(gain / minutes)}/m"), (TextOf("coinTxt"), TextOf("earningTxt")));
        Assert.Equal($"{ItemMgr.Ins.GetCount(ItemId.ExpStone)}", TextOf("rewardList"));

        Tap("Get");
        Tap("PlaceExRewardUIView/Close");  // offered by itself, being due
        Assert.False(IsOpen<PlaceExRewardUIView>() || Sees("OpenPlace"));
        Pass(TimeSpan.FromMinutes(9));
        Assert.False(Sees("OpenPlace"));
        Pass(TimeSpan.FromMinutes(1));
        Assert.True(Sees("OpenPlace"));
        Assert.Empty(Driver.Tips);
    }

    [Fact]
    public void What_gathered_behind_the_gate_shows_when_it_opens()
    {
        EnterGame();
        HoldFight();
        Pass(TimeSpan.FromMinutes(11));
        // Opening some other gate is the control: the eleven minutes are enough for the button,
        // yet only its own gate may show it.
        OpenModule(ModuleId.Wheel);
        Assert.False(Sees("OpenPlace"));
        OpenModule(ModuleId.IdleReward);
        Assert.True(Sees("OpenPlace"));
    }

    [Fact]
    public void The_button_is_not_lost_when_its_time_came_before_the_main_screen()
    {
        EnterGame(Sample.Week);
        UIRoot.CloseSingleUI<MainUIView>(true);
        Play(0.1f);
        Open<MainUIView>();
        Assert.True(Sees("OpenPlace"));
    }

    [Fact]
    public void The_extra_reward_costs_an_advert_and_then_counts_down()
    {
        EnterGame(Sample.Week);
        HoldFight();
        long essence = ItemMgr.Ins.GetCount(ItemId.TraitEssence);
        Tap("OpenPlace");
        Play(0.5f);
        // Splitting at the spaces compares whole entries. A search in the plain text would also
        // accept 5 inside 15.
        Assert.Contains($"{ItemMgr.Ins.GetCount(ItemId.TraitEssence) - essence}", TextOf("rewardList").Split(' '));
        var before = PlayerMgr.Ins.GetCoinCountBigInt();
        Tap("GetEx");
        string offered = TextOf("exCoinGet");
        Tap("ClickSure");
        Tap("WatchAd");
        WatchAdvert();
        Assert.Equal(offered, AttrUtil.Short(PlayerMgr.Ins.GetCoinCountBigInt() - before));
        // The countdown may already have lost part of a minute when it is read, so 119 passes as
        // well as 120.
        Assert.Matches(@"^1(19|20)分钟\s+下次额外奖励$", TextOf("exTimeTxt"));

        Tap("Get");
        Assert.False(IsOpen<PlaceExRewardUIView>());
    }

    [Fact]
    public void Who_collects_all_day_can_take_every_extra_reward_that_he_is_offered()
    {
        EnterGame(Sample.Week);
        HoldFight();
        // With the 120 minutes that the countdown starts from, 86400 / 7200 makes 12 rounds.
        for (int i = 0; i < TimeSpan.SecondsPerDay / PlaceMgr.Ins.ExtraIntervalTime; i++)
        {
            Tap("OpenPlace");
            Tap("Get");
            Tap("ClickSure");
            Tap("WatchAd");
            WatchAdvert();
            Pass(TimeSpan.FromSeconds(PlaceMgr.Ins.ExtraIntervalTime));
        }
        Assert.Empty(Driver.Tips);
    }
}
