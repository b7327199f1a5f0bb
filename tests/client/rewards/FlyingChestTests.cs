/*
 * Waits for flying chests, catches them and checks what they pay. A chest comes one interval after
 * its module opens or after the last one has gone, and AwaitChest checks both ends of that wait.
 * Most tests hold the fight, so that the campaign cannot interfere with the timing or the coins.
 * The bonus of a cool-down chest lives in FlyingChestMgr.Attrs, runs out with time and is lost on
 * a restart.
 */
namespace Kestrune.Tests.Client.Rewards;

public class FlyingChestTests : GameTest
{
    private static TimeSpan Interval => TimeSpan.FromSeconds(FlyingChestMgr.Ins.ChestInterval);

    [Fact]
    public void A_chest_waits_for_its_gate_and_leaves_by_itself_or_with_the_campaign()
    {
        EnterGame();
        HoldFight();
        // A full interval with the module closed brings nothing, and it is not credited later:
        // AwaitChest expects the whole wait again after the opening.
        Pass(Interval);
        Assert.False(IsOpen<FlyingChestUIView>());

        OpenModule(ModuleId.DiamondChest);
        AwaitChest();
        Pass(TimeSpan.FromSeconds(FlyingChestMgr.Ins.ChestDuration));
        Assert.False(IsOpen<FlyingChestUIView>());

        // The next interval runs from the moment the last chest left.
        AwaitChest();
        EventDispatcher.TriggerEvent(EventID.GAMEMODE_CHANGE, GameModeTypes.LeagueStage);
        Play(0.4f);
        Assert.False(IsOpen<FlyingChestUIView>());
    }

    [Fact]
    public void No_chest_flies_past_a_dungeon()
    {
        EnterGame(Sample.Week);
        Driver.Walk("fight dungeonItems[0]/btnEnterGreen btnEnter");
        Until("the dungeon begins", () => GameRules.GameMode is DungeonGameMode);
        Pass(Interval);
        Play(1);
        // Makes sure the dungeon is still on; had it ended meanwhile, the missing chest would
        // prove nothing.
        Assert.True(GameRules.GameMode is DungeonGameMode);
        Assert.False(IsOpen<FlyingChestUIView>());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Chests_come_again_after_the_guide_has_swept_one_away(bool wasCaught)
    {
        EnterGame();
        HoldFight();
        OpenModule(ModuleId.GoldChest);
        AwaitChest();
        // A caught chest has its tip open, an uncaught one is still flying. Closing everything
        // must restart the wait in both cases, or no chest would come again.
        if (wasCaught) Tap("ChestBtn");
        GuideOperations.CloseAllUi();
        Play(1);
        AwaitChest();
    }

    [Fact]
    public void The_coin_chest_pays_what_its_tip_said_after_the_tip_has_gone()
    {
        EnterGame(Sample.Week);
        HoldFight();
        Open<FlyingChestUIView>(1001);
        Tap("ChestBtn");
        Assert.Equal((true, false), (Sees("AdTag"), Sees("NonAdTag")));
        // The promise is noted before time passes, since the payment must match what was shown and
        // not be worked out anew. Both sides are compared in their short form.
        string promised = TextOf("DesText_2");
        var before = PlayerMgr.Ins.GetCoinCountBigInt();
        Pass(Interval);
        Tap("FlyingChestTipsUIView/GetRewardBtn");
        WatchAdvert();
        Assert.True(IsOpen<ShopRewardUIView>());
        Assert.Equal(promised, AttrUtil.Short(PlayerMgr.Ins.GetCoinCountBigInt() - before));
        Assert.Equal(3, FlyingChestMgr.Ins.UnlockIdList().Count(id => id == 1001));
    }

    [Fact]
    public void A_second_cool_down_chest_renews_the_bonus_and_adds_nothing()
    {
        EnterGame();
        HoldFight();
        OpenModule(ModuleId.CoolDownChest);
        // The card stands in for the advert, so the button pays at once and no advert tag or
        // cancel button is shown.
        Give(ItemId.AdvertFreeCard, 1);
        for (int chest = 0; chest < 2; chest++)
        {
            AwaitChest();
            Tap("ChestBtn");
            Assert.Equal((false, true), (Sees("CancelBtn"), Sees("NonAdTag")));
            Tap("GetRewardBtn");
        }
        // Counted from the second chest: after nine minutes the bonus is still 2000, not 4000, and
        // at ten it is gone. Without the renewal it would have ended earlier.
        Pass(TimeSpan.FromMinutes(9));
        Assert.Equal(2000, FlyingChestMgr.Ins.Attrs[AttrId.SkillCdPercent]);
        Pass(TimeSpan.FromMinutes(1));
        Assert.Equal(0, FlyingChestMgr.Ins.Attrs[AttrId.SkillCdPercent]);
    }

    [Fact]
    public void The_bonus_ends_with_the_visit()
    {
        EnterGame();
        HoldFight();
        long usual = CoolDown();
        FlyingChestMgr.Ins.AddAttrReward(AttrId.SkillCdPercent, 2000, 600);
        // The bonus lowers the hero's value, so smaller means that it works.
        Assert.True(CoolDown() < usual);
        // The 600 seconds have not run out, so it is the restart that ends the bonus.
        Restart();
        Assert.Equal(usual, CoolDown());

        // The hero is looked up at each call, because the one from before the restart must not be
        // asked again.
        static long CoolDown() => GameRules.player!.heroEntity!.GetIntAttrValue(AttrId.SkillCdPercent, true);
    }

    [Fact]
    public void A_chest_without_a_row_is_logged_and_can_be_left()
    {
        ExpectError("FlyingChestConfig 没有TypeId为");
        EnterGame();
        Open<FlyingChestTipsUIView>(77);
        Tap("GetRewardBtn");
        Assert.False(IsOpen<FlyingChestTipsUIView>());
        // A catch is confirmed although no tip is open any more; the client has to take it without
        // failing.
        Receive(Game.ChestCatchFlyingChests, new S2CCatchFlyingChest { Success = true });
    }

    private void AwaitChest()
    {
        // Nothing may come during the first nine tenths of the interval. After the rest, up to two
        // seconds are allowed for the window to appear.
        Pass(Interval * 0.9);
        Assert.False(IsOpen<FlyingChestUIView>());
        Pass(Interval * 0.1);
        Until("a chest comes", IsOpen<FlyingChestUIView>, seconds: 2);
    }
}
