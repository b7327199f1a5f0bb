/*
 * Checks letters from sending to expiry against a small set of mail configs: what a claim pays,
 * what a deletion removes and how advert mails come and go with the days. The tests enter as a
 * client, change state through Server.Act or the shared Server.Clock, and compare replies or
 * refusal tips. Steps within a test build on each other, since a letter once claimed, read or
 * expired stays so for what follows.
 */
namespace Kestrune.Tests.Server;

public class MailRulesTests : RuleTest
{
    private const int Welcome = 5001, AdvertGift = 5002, Weekly = 5003, Advice = 5004, Prize = 1, Parcel = 2;

    /// <summary>
    /// Weekly, AdvertGift and Parcel have the detail "0" and disappear once claimed, while Welcome
    /// has a text and stays with a new status. The places {0} and {1} in Prize are filled from the
    /// numbers given to Send.
    /// </summary>
    protected override IEnumerable<IConfig> Rows =>
    [
        new MailConfig { TypeId = Welcome, MailTopic = "welcome", MailDetail = "hello", During = 30 },
        new MailConfig { TypeId = AdvertGift, MailTopic = "advert", MailDetail = "0", During = 2, IsAd = 1 },
        new MailConfig { TypeId = Weekly, MailTopic = "weekly", MailDetail = "0", During = 7 },
        new MailConfig { TypeId = Advice, MailTopic = "advice", MailDetail = "do", During = 30 },
        new MailConfig { TypeId = Prize, MailTopic = "place {0}", MailDetail = "you were {0} of {1}", During = 1 },
        new MailConfig { TypeId = Parcel, MailTopic = "parcel", MailDetail = "0", During = 1 },
    ];

    [Fact]
    public async Task Claiming_all_pays_once_and_leaves_the_advert_mail()
    {
        await using var client = await Enter();
        Server.Act(client, player => MailRules.Send(player, Parcel, ItemText.Parse("90002_5,90003_1")));
        var mails = (await client.Next<S2CMailList>(Game.MailList)).Mails.ToDictionary(mail => mail.ConfigId, mail => mail.MailId);

        var all = new C2SMailReward { MailId = MailConfigTable.AllMails };
        var claimed = await client.Ask<S2CMailReward>(Game.MailReward, all);
        // Rewards are summed by item over the claimed letters: 5 of the 355 diamonds come from the
        // 90002_5 of the Parcel.
        Assert.Equal([(ItemId.ExpStone, 31), (ItemId.Pickaxe, 20), (ItemId.Diamond, 355)],
            claimed.Rewards.Select(item => (item.ItemConfigId, (int)item.Count)));
        Assert.Equal([mails[Weekly], mails[Parcel]], claimed.DeleteIds);
        Assert.Equal([mails[Welcome]], claimed.StatusUpdateIds);

        // Reading a claimed letter must not make its reward due again, neither for the whole box
        // nor by its own id.
        await client.Ask<S2CMailRead>(Game.MailRead, new C2SMailRead { MailId = mails[Welcome] });
        Assert.Equal((int)MailTip.NothingToClaim, await client.Refused(Game.MailReward, all));
        Assert.Equal((int)MailTip.NothingToClaim,
            await client.Refused(Game.MailReward, new C2SMailReward { MailId = mails[Welcome] }));

        var advert = new C2SMailReward { MailId = mails[AdvertGift] };
        Assert.Equal((int)Tip.NotFulfilled, await client.Refused(Game.MailReward, advert));
        // Two watched adverts release this letter; until then it is refused even when it is named
        // directly.
        Server.Act(client, player => player.Get<Adverts>().Of(AdvertId.Mail).Watched = 2);
        Assert.Equal(100, (await client.Ask<S2CMailReward>(Game.MailReward, advert)).Rewards.Single().Count);
        Assert.Equal((int)MailTip.Gone, await client.Refused(Game.MailReward, advert));

        Server.Act(client, player =>
        {
            MailRules.Send(player, Parcel, ItemText.Parse("90003_1"));
            // An expiry equal to the present moment already counts as run out. The letter just
            // sent is the last in Letters.
            player.Get<Mailbox>().Letters[^1].Expires = player.Clock.Now;
        });
        Assert.Equal((int)MailTip.NothingToClaim, await client.Refused(Game.MailReward, all));
    }

    [Fact]
    public async Task Deleting_takes_no_reward_and_nothing_unread()
    {
        await using var client = await Enter();
        Server.Act(client, player => MailRules.Send(player, Prize, [], 3, 20));
        var mails = (await client.Next<S2CMailList>(Game.MailList)).Mails;
        // The letter sent last stands first in the list.
        Assert.Equal(("place 3", "you were 3 of 20"), (mails[0].Title, mails[0].Content));
        Assert.Equal((int)MailTip.NothingToDelete, await client.Refused(Game.MailDelete, new C2SMailDelete()));

        foreach (var mail in mails) await client.Ask<S2CMailRead>(Game.MailRead, new C2SMailRead { MailId = mail.MailId });
        // Letters that still hold a reward survive although they are read. The reply lists the ids
        // in ascending order, hence Order().
        Assert.Equal(mails.Where(mail => mail.Rewards.Count == 0).Select(mail => mail.MailId).Order(),
            (await client.Ask<S2CMailDelete>(Game.MailDelete, new C2SMailDelete())).MailIds);
    }

    [Fact]
    public async Task Each_day_brings_one_advert_mail_and_old_ones_run_out()
    {
        long first = (await MailsAfter(0)).Single(mail => mail.IsAd).MailId;
        // The steps add up to days 0, 1, 0, 1 and 6. Turning the clock back brings no third advert
        // mail, and by day 6 both old ones have run out and one new one has come.
        foreach ((int days, int adverts) in new[] { (0, 1), (1, 2), (-1, 2), (1, 2), (5, 1) })
            Assert.Equal(adverts, (await MailsAfter(days)).Count(mail => mail.IsAd));

        await using var client = await Enter();
        Assert.Equal((int)MailTip.Gone, await client.Refused(Game.MailReward, new C2SMailReward { MailId = first }));

        async Task<IList<PBMailDto>> MailsAfter(int days)
        {
            Server.Clock.Now += TimeSpan.FromDays(days);
            await using var again = await Enter();
            return (await again.Ask<S2CMailList>(Game.MailList, new C2SMailList())).Mails;
        }
    }
}
