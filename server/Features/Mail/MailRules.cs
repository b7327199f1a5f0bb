using Kestrune.Data;
using Kestrune.Protocol;

namespace Kestrune.Server;

/// <summary>The mailbox: two letters to a new player, a parcel each week, an advert's gift each day, and what other features <see cref="Send"/>.</summary>
internal sealed class MailRules : Feature
{
    private const int Welcome = 5001, AdvertGift = 5002, Parcel = 5003, Advice = 5004;  // rows of MailConfig

    public MailRules(Rulebook rules) : base(rules)
    {
        On<C2SMailList>(Game.MailList, (player, _) => List(player));
        On<C2SMailRead>(Game.MailRead, Read);
        On<C2SMailReward>(Game.MailReward, Claim);
        On<C2SMailDelete>(Game.MailDelete, Delete);
        OnOpen(ModuleId.Mail, player =>
        {
            Send(player, Advice, [], Tables.Get<RedeemCodeConfigTable>().Names);
            Send(player, Welcome, Diamonds(ConstantId.WelcomeMailDiamonds));
        });
        OnNewWeek(player => Send(player, Parcel, [ShowItem.Of(Constants.GetIntValue(ConstantId.WeeklyMailParcel), 1)]));
        OnNewDay(player => Send(player, AdvertGift, Diamonds(ConstantId.AdvertMailDiamonds)));
    }

    /// <summary>Sends what was still to be claimed when an event ended; no mail if that is nothing.</summary>
    /// <param name="rewards">As tables write them.</param>
    public static void SendLeftovers(Player player, int configId, IEnumerable<string> rewards)
    {
        var heroes = player.Tables.Get<HeroListConfigTable>();
        // Only the first is pictured, and a hero is not to hide behind some diamonds.
        var items = ItemText.Parse(rewards).OrderByDescending(item => heroes.ContainKey(item.ItemConfigId)).ToList();
        if (items.Count > 0) Send(player, configId, items);
    }

    /// <summary>Writes the player a row of MailConfig. The windows picture the first reward only: put the best in front.</summary>
    /// <param name="blanks">What stands for {0}, {1} ... in the row's topic and text.</param>
    public static void Send(Player player, int configId, IEnumerable<ShowItem> rewards, params object[] blanks)
    {
        var config = player.Tables.Get<MailConfigTable>().GetConfigItemById(configId)!;
        int now = player.Clock.Now;
        player.Get<Mailbox>().Add(new Letter
        {
            ConfigId = configId,
            Title = string.Format(config.MailTopic, blanks),
            Text = string.Format(config.MailDetail, blanks),
            Rewards = [.. rewards.Merged().Select(item => ItemText.Write(item))],
            IsAd = config.IsAd != 0,
            Sent = now,
            Expires = now + config.During * TimeSpan.SecondsPerDay,
        });
        // A client that is still entering asks by itself.
        if (player.HasEntered) player.Push(Game.MailList, List(player));
    }

    private List<ShowItem> Diamonds(int constant) => [ShowItem.Of(ItemId.Diamond, Constants.GetIntValue(constant))];

    private static IEnumerable<Letter> Live(Player player) =>
        player.Get<Mailbox>().Letters.Where(mail => mail.Expires > player.Clock.Now);

    private static Letter Find(Player player, long id) =>
        Live(player).FirstOrDefault(mail => mail.Id == id) ?? throw new Refusal(MailTip.Gone);

    /// <summary>What waits comes before what is done, the newest first.</summary>
    private static S2CMailList List(Player player) => new()
    {
        Mails = { Live(player).OrderBy(mail => mail.IsDone).ThenByDescending(mail => mail.Id).Select(mail => mail.ToMessage()) },
    };

    private static S2CMailRead Read(Player player, C2SMailRead request)
    {
        var mail = Find(player, request.MailId);
        if (mail.State == MailState.New) mail.State = MailState.Read;
        return new S2CMailRead { MailId = mail.Id };
    }

    private static S2CMailReward Claim(Player player, C2SMailReward request)
    {
        List<Letter> mails = request.MailId == MailConfigTable.AllMails
            ? [.. Live(player).Where(mail => mail.HasReward && !mail.NeedsAdvert)]
            : [Find(player, request.MailId)];
        Refusal.Unless(mails.Count > 0 && mails.All(mail => mail.HasReward), MailTip.NothingToClaim);

        var reply = new S2CMailReward();
        List<ShowItem> given = [];
        foreach (var mail in mails)
        {
            if (mail.NeedsAdvert) AdvertRules.Spend(player, AdvertId.Mail);
            given.AddRange(player.Give(mail.Items));
            mail.State = MailState.Claimed;
            (mail.IsClaimOnly ? reply.DeleteIds : reply.StatusUpdateIds).Add(mail.Id);
        }
        player.Get<Mailbox>().Remove(reply.DeleteIds);
        reply.Rewards.Add(given.Merged());
        return reply;
    }

    /// <summary>Nobody is asked first, so no reward may go with it.</summary>
    private static S2CMailDelete Delete(Player player, C2SMailDelete request)
    {
        var reply = new S2CMailDelete { MailIds = { Live(player).Where(mail => mail.IsDone).Select(mail => mail.Id) } };
        Refusal.Unless(reply.MailIds.Count > 0, MailTip.NothingToDelete);
        player.Get<Mailbox>().Remove(reply.MailIds);
        return reply;
    }
}
