/*
 * Covers the turns of the wheel, their cost and the showing of the prize, above all when the wheel
 * is closed before the prize is out. Spin starts a turn and returns at once, which lets a test
 * interrupt it. TakePrize waits for the prize, compares it with the slot under the pointer while
 * the wheel is open, and closes it.
 */
namespace Kestrune.Tests.Client.Rewards;

public class WheelTests : GameTest
{
    /// <summary>
    /// The pointer is at the top, so the slot whose count stands highest is the one that was won.
    /// </summary>
    private static string UnderPointer => Sight.TextOf(Sight.All("_rewardCount").MaxBy(count => count.Rect.CanvasArea.Center.Y)!);

    [Fact]
    public void The_wheel_stops_on_whichever_slot_was_named()
    {
        ExpectError("转盘奖励ID错误");
        EnterGame(Sample.Week);
        HoldFight();
        Tap("OpenWheel");
        // No slot has this id. The error is expected, and the wheel must still turn properly for
        // the answers that follow.
        Receive(Game.WheelTurn, new S2CWheelTurn { ConfigId = 99 });
        foreach (WheelConfig slot in WheelConfigTable.Ins.Rows)
        {
            Receive(Game.WheelTurn, new S2CWheelTurn { ConfigId = slot.TypeId });
            Play(2.6f);
            // ItemID joins an item and its count with an underscore, so "3_50" would show 50.
            Assert.Equal(slot.ItemID.Split('_')[1], UnderPointer);
        }
    }

    [Fact]
    public void A_days_turns_are_one_free_and_four_adverts()
    {
        EnterGame(Sample.Week);
        HoldFight();
        Tap("OpenWheel");
        Tap("开转");
        // This tap comes in mid-spin and must not shut the wheel: RemainNum is read later without
        // opening it again.
        Tap("WheelUIView/closeBtn");
        TakePrize();
        Assert.Equal("（剩余次数：4次）", TextOf("RemainNum"));
        Assert.Equal((false, true), (Sees("WheelRedPoint"), Sees("WheelAdPoint")));

        Tap("adTag");
        // An advert that is broken off costs no turn, so the same tag can be tapped again.
        Tap("CloseAd");
        Assert.False(IsOpen<DesktopAdUIView>());
        Tap("adTag");
        Tap("WatchAd");
        WatchAdvert();
        TakePrize();

        // The card spares the remaining adverts: one free turn, one watched and three with the
        // card make the day's five.
        Give(ItemId.AdvertFreeCard, 1);
        for (int turn = 0; turn < 3; turn++)
        {
            Assert.Equal("1分钟", TextOf("GrayBtnText"));
            Pass(TimeSpan.FromMinutes(1));
            Tap("开转");
            TakePrize();
        }
        Assert.Equal((false, false), (IsOpen<WheelUIView>(), Sees("OpenWheel")));
        PassDays(1);
        Assert.Equal((5, true), (WheelMgr.Ins.RemainCount, Sees("WheelRedPoint")));
        Assert.Empty(Driver.Tips);
    }

    [Fact]
    public void A_wheel_that_is_swept_away_in_mid_spin_still_shows_its_prize_once()
    {
        Spin();
        GuideOperations.CloseAllUi();
        TakePrize();
        // The spin would have ended by now, and its end must not show the prize a second time.
        Play(3);
        Assert.False(IsOpen<ShopRewardUIView>());
    }

    [Fact]
    public void An_answer_that_finds_the_wheel_closed_shows_its_prize()
    {
        EnterGame(Sample.Week);
        HoldFight();
        Tap("OpenWheel");
        // The delay keeps the answer on its way until everything has been closed.
        Driver.Line.Delay = 2;
        Tap("开转");
        GuideOperations.CloseAllUi();
        Until("the prize shows", IsOpen<ShopRewardUIView>);
    }

    [Fact]
    public void A_prize_does_not_follow_to_the_next_player()
    {
        Spin();
        Driver.ChangePlayer(Sample.Top);
        // Three seconds outlast the 2.6 that a spin is given above, so a prize left over from the
        // first player would have shown.
        Play(3);
        Assert.False(IsOpen<ShopRewardUIView>());
    }

    private void Spin()
    {
        EnterGame(Sample.Week);
        HoldFight();
        Tap("OpenWheel");
        Tap("开转");
    }

    private static void TakePrize()
    {
        Until("the prize shows", IsOpen<ShopRewardUIView>);
        Play(1);
        Assert.Contains(UnderPointerOrAny(), TextOf(nameof(ShopRewardUIView)));
        Hands.Press(Key.Escape);
        Until("it has gone", () => !IsOpen<ShopRewardUIView>());

        // The last turn takes the wheel with it.
        static string UnderPointerOrAny() => IsOpen<WheelUIView>() ? UnderPointer : "";
    }
}
