using Kestrune.Client;
using Kestrune.Data;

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
        Tap("MailDetailUIView/btnRead");
        UIRoot.CloseSingleUI<ShopRewardUIView>(true);
        Tap("MailDetailUIView/btnRead");
        Assert.Equal(("邮件奖励已领取", 300), (Sight.Tip, PlayerMgr.Ins.DiamonCount));

        Restart();
        HoldFight();
        Assert.Equal((false, true), (Sees("mailRedPoint"), Sees("mailAdPoint")));
        Tap("OpenMail");
        Assert.Equal("已领取", TextOf("readText"));
        Tap("btnDelete");
        Tap("btnAdGet");
        Tap("WatchAd");
        WatchAdvert();
        Assert.Equal((400, "没有邮件...", false), (PlayerMgr.Ins.DiamonCount, TextOf("noMailText"), Sees("mailAdPoint")));
        Assert.Empty(Driver.Tips);
    }

    [Fact]
    public void A_mail_that_runs_out_leaves_the_list_and_its_open_letter_pays_nothing()
    {
        EnterGame(Sample.Week);
        HoldFight();
        OnServer(player => player.Get<Kestrune.Server.Mailbox>().Letters[^1].Expires = player.Clock.Now + 60);
        Tap("OpenMail");
        int rows = Sight.All("mailItemPrefab").Count();
        long points = ItemMgr.Ins.GetCount(ItemId.TalentPoint);
        Tap("阅读");
        Pass(TimeSpan.FromMinutes(1));
        Assert.Equal(("已过期", rows - 1), (TextOf("MailDetailUIView/timeText"), Sight.All("mailItemPrefab").Count()));
        Tap("MailDetailUIView/btnRead");
        Assert.Equal(("邮件已过期", points), (Sight.Tip, ItemMgr.Ins.GetCount(ItemId.TalentPoint)));
    }
}
