/*
 * Redeems a gift code through its window against the server and checks that a second use is
 * refused. Redeem opens the window, types and taps, while another test confirms with the Enter key
 * instead. The last test makes sure that the notice and the mail tell the player which code to
 * type.
 */
namespace Kestrune.Tests.Client.Player;

public class GiftCodeTests : GameTest
{
    [Fact]
    public void A_gift_code_is_good_once()
    {
        EnterGame();
        Redeem("KESTRUNE");
        Assert.True(IsOpen<ShopRewardUIView>());
        long diamonds = PlayerMgr.Ins.DiamonCount;
        // Without this the comparison at the end could hold between two zeros.
        Assert.NotEqual(0, diamonds);

        // After the restart the refusal has to come from what the server remembers, not from the
        // state of the running client.
        Restart();
        Redeem("KESTRUNE");
        Assert.Equal("礼包码已使用过", Sight.Tip);
        Assert.Equal((diamonds, false), (PlayerMgr.Ins.DiamonCount, IsOpen<ShopRewardUIView>()));
    }

    [Fact]
    public void Enter_redeems_what_was_typed()
    {
        EnterGame();
        Open<GiftCodeUIViewUIView>();
        Type("codeInput", "KESTRUNE");
        Keyboard.Press(Key.Enter);
        Until("the gift shows", IsOpen<ShopRewardUIView>);
    }

    [Fact]
    public void The_notice_and_a_letter_name_the_codes()
    {
        EnterGame();
        HoldFight();
        Assert.Contains("输入“KESTRUNE”或", LoginMgr.Ins.NoticeContent);
        Tap("OpenMail");
        Tap("阅读[1]");
        Assert.Contains("输入“KESTRUNE”或", TextOf("detailText"));
    }

    private static void Redeem(string code)
    {
        Open<GiftCodeUIViewUIView>();
        Type("codeInput", code);
        Tap("Sure");
    }
}
