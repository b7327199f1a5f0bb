/*
 * Reads, claims, deletes and outlives letters, partly by tapping through the mailbox and partly by
 * handing messages straight to the client with Receive. The tapping tests compare the window with
 * the player's balances and with the letters the server holds. The message tests build their mail
 * with Letter and look at MailMgr, and there the list has to arrive before any message about one
 * of its letters.
 */
namespace Kestrune.Tests.Client.Rewards;

public class MailTests : GameTest
{
    [Fact]
    public void A_new_player_reads_claims_and_empties_his_mailbox()
    {
        EnterGame();
        HoldFight();
        Assert.True(Sees("mailRedPoint"));
        Tap("OpenMail");
        Tap("阅读");
        Assert.Contains("欢迎", TextOf("detailText"));
        // Offers gives a button's caption, in parentheses while the button has nothing to give: 领取
        // before the claim here, (已领取) after it.
        Assert.Equal(("欢迎加入冒险队", "领取", false), (TextOf("topicText"), Offers("MailDetailUIView/btnRead"), Sees("gettedGo")));
        Tap("MailDetailUIView/btnRead");
        UIRoot.CloseSingleUI<ShopRewardUIView>(true);
        // The same button is tapped again after the claim. It must answer with a tip and leave the
        // 300 diamonds as they are, so a letter pays once.
        Tap("MailDetailUIView/btnRead");
        Assert.Equal(("邮件奖励已领取", 300), (Sight.Tip, PlayerMgr.Ins.DiamonCount));
        Assert.Equal(("(已领取)", true), (Offers("MailDetailUIView/btnRead"), Sees("gettedGo")));
        Tap("MailDetailUIView/btnClose");

        Tap("btnReward[1]");
        Assert.Contains("冒险补给包", TextOf("GlobalItemTipScript"));
        Assert.Contains("x30", TextOf("GlobalItemTipScript"));
        Tap("btnGet");
        Assert.Equal(350, PlayerMgr.Ins.DiamonCount);
        UIRoot.CloseSingleUI<ShopRewardUIView>(true);
        Tap("阅读");
        Assert.False(Sees("MailDetailUIView/rewardItem"));

        Restart();
        HoldFight();
        // What was claimed stays claimed over the restart, which puts the red dot out. The letter
        // that needs an advert still waits, and it has a dot of its own.
        Assert.Equal((false, true), (Sees("mailRedPoint"), Sees("mailAdPoint")));
        Tap("OpenMail");
        Assert.Equal(("(已领取)", 1), (Offers("btnRead"), Sight.All("newGo").Count()));
        // Deleting removes the finished letters but must spare the one that waits for an advert,
        // as btnAdGet is tapped right after.
        Tap("btnDelete");
        Assert.False(Sees("btnGet"));
        Tap("btnAdGet");
        Tap("WatchAd");
        WatchAdvert();
        // The diamonds went from 300 to 350 with btnGet, and the advert adds the last 100.
        Assert.Equal((450, "没有邮件...", false), (PlayerMgr.Ins.DiamonCount, TextOf("noMailText"), Sees("mailAdPoint")));
        Assert.Empty(Driver.Tips);
    }

    [Fact]
    public void One_tap_claims_all_but_what_waits_for_an_advert()
    {
        EnterGame(Sample.Week);
        HoldFight();
        Tap("OpenMail");
        Assert.Equal(["15 新 来自风车村的感谢信 5天到期 阅读", "300 欢迎加入冒险队 29天到期 已领取"],
            new[] { 0, 5 }.Select(row => TextOf($"mailItemPrefab[{row}]")));
        Assert.Equal((false, true), (Sees("mailItemPrefab[0]/getted"), Sees("mailItemPrefab[5]/getted")));
        Tap("btnGetAll");
        Assert.True(IsOpen<ShopRewardUIView>());
        // The letters are read from the server, so a list that merely looks claimed on the client
        // would not pass.
        Assert.All(Driver.Read(player => player.Get<Mailbox>().Letters.Where(mail => mail.HasReward)), mail => Assert.True(mail.NeedsAdvert));
        Assert.Empty(Driver.Tips);
    }

    [Fact]
    public void A_mail_that_runs_out_leaves_the_list_and_its_open_letter_pays_nothing()
    {
        EnterGame(Sample.Week);
        HoldFight();
        // The expiry is set before the mailbox is opened. The last letter in the server's list has
        // to be the one whose 阅读 is tapped below, for its window to run out.
        OnServer(player => player.Get<Mailbox>().Letters[^1].Expires = player.Clock.Now + 60);
        Tap("OpenMail");
        int rows = Sight.All("mailItemPrefab").Count();
        long points = ItemMgr.Ins.GetCount(ItemId.TalentPoint);
        Tap("阅读");
        // Sixty seconds bring the clock just to the expiry, with the letter still open: its row
        // goes and its window stays to say so.
        Pass(TimeSpan.FromMinutes(1));
        Assert.Equal(("已过期", rows - 1), (TextOf("MailDetailUIView/timeText"), Sight.All("mailItemPrefab").Count()));
        Tap("MailDetailUIView/btnRead");
        Assert.Equal(("邮件已过期", points), (Sight.Tip, ItemMgr.Ins.GetCount(ItemId.TalentPoint)));
    }

    /// <summary>
    /// The flag onlyAds is also true when there is no dot at all, as in the fourth and sixth rows,
    /// so it has meaning only together with dot. In the first row the advert letter counts as
    /// claimable although its Rewards list is empty.
    /// </summary>
    [Theory]
    [InlineData("0", true, MailState.Read, false, true, true)]      // only an advert waits
    [InlineData("", false, MailState.New, true, true, false)]
    [InlineData(" ", true, MailState.New, false, true, false)]      // a text mail never asks for an advert
    [InlineData("信", false, MailState.Read, false, false, true)]
    [InlineData("信", false, MailState.Read, true, true, false)]
    [InlineData("信", false, MailState.Claimed, true, false, true)]
    public void The_dot_stands_for_what_can_be_read_or_claimed(string text, bool isAd, int state, bool pays, bool dot, bool onlyAds)
    {
        EnterGame();
        PBMailDto mail = Letter(text, state);
        mail.IsAd = isAd;
        if (pays) mail.Rewards.Add(new ShowItem { ItemConfigId = ItemId.Diamond, Count = 1 });
        Receive(Game.MailList, new S2CMailList { Mails = { mail } });
        Assert.Equal((dot, onlyAds), (MailMgr.Ins.HasMailReddot(out bool adverts), adverts));
    }

    [Fact]
    public void A_late_reading_neither_unclaims_a_mail_nor_opens_one_that_has_gone()
    {
        EnterGame();
        Receive(Game.MailList, new S2CMailList { Mails = { Letter("信", MailState.Claimed) } });
        // The client holds mail 1 only, so this reading belongs to a letter that has gone and must
        // open no window.
        Receive(Game.MailRead, new S2CMailRead { MailId = 2 });
        Assert.Null(UIRoot.GetSingleUI<MailDetailUIView>());
        // This reading does find its letter, but Claimed ranks above Read and must not be set
        // back.
        Receive(Game.MailRead, new S2CMailRead { MailId = 1 });
        Assert.Equal(MailState.Claimed, MailMgr.Ins.MailList[1].State);
    }

    /// <summary>
    /// ExpireTime is in milliseconds while ServerTime counts seconds. The cast comes before the
    /// multiplication and drops any fraction: 1000.7 becomes 1060 and then 1060000. The id is fixed
    /// at 1, which the late-reading test relies on.
    /// </summary>
    private static PBMailDto Letter(string text, int state) =>
        new() { MailId = 1, Content = text, State = state, ExpireTime = (long)(TimeUtil.ServerTime + 60) * 1000 };
}
