/*
 * Keeps MailList in step with the server and tells the windows through MAIL_LIST. The Req methods
 * only send; the matching Ack handler changes the list, announces, and then opens a letter or
 * shows rewards where the reply calls for it. MailTimeEnd removes a mail without asking the
 * server. The change has to come before the announcement, because listeners read the list again in
 * their handlers.
 */
using Kestrune.Network;
using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>The mailbox. A mail changes only by the server's answer, or by running out.</summary>
public sealed class MailMgr : BaseMgr<MailMgr>
{
    public const int MainAdId = AdvertId.Mail;

    /// <summary>By id, in the server's order.</summary>
    public OrderedDictionary<long, PBMailDto> MailList { get; } = [];

    public override void AddEvent()
    {
        Handle(Game.MailList, AckMailList);
        Handle(Game.MailRead, AckMailRead);
        Handle(Game.MailReward, AckMailReward);
        Handle(Game.MailDelete, AckMailDelete);
    }

    public override void ResetData() => MailList.Clear();

    /// <param name="isAd">All mails that wait ask for an advert.</param>
    public bool HasMailReddot(out bool isAd)
    {
        List<PBMailDto> waiting = [.. MailList.Values.Where(mail => mail.IsLive && mail.Waits)];
        // All is true for an empty list, so isAd is true when nothing waits; read it only together
        // with a true result. One waiting letter among adverts makes it false.
        isAd = waiting.All(mail => mail.IsClaimOnly && mail.IsAd);
        return waiting.Count > 0;
    }

    public void MailTimeEnd(long mailId)
    {
        if (MailList.Remove(mailId)) Announce();
    }

    public void ReqMailList() => NetUtil.Send(Game.MailList, new C2SMailList());

    /// <summary>The answer opens the mail.</summary>
    public void ReqMailRead(long mailId) => NetUtil.Send(Game.MailRead, new C2SMailRead { MailId = mailId });

    /// <param name="mailId">Or <see cref="MailConfigTable.AllMails"/>.</param>
    public void ReqMailReward(long mailId) => NetUtil.Send(Game.MailReward, new C2SMailReward { MailId = mailId });

    /// <summary>The server chooses the mails that are done with.</summary>
    public void ReqMailDelete() => NetUtil.Send(Game.MailDelete, new C2SMailDelete());

    private static void Announce() => EventDispatcher.TriggerEvent(EventID.MAIL_LIST);

    private void AckMailList(ByteBuf buffer)
    {
        // The answer replaces the whole list, so mails it no longer names disappear.
        MailList.Clear();
        // Mails that have run out, and claim-only ones already claimed, are left out. A repeated
        // id does not throw; the later mail overwrites the earlier.
        foreach (PBMailDto mail in NetUtil.Deserialize<S2CMailList>(buffer).Mails)
            if (mail.IsLive && !(mail.IsClaimOnly && mail.IsClaimed)) MailList[mail.MailId] = mail;
        Announce();
    }

    private void AckMailRead(ByteBuf buffer)
    {
        // The mail may have run out while the request was under way; then no window opens.
        if (!MailList.TryGetValue(NetUtil.Deserialize<S2CMailRead>(buffer).MailId, out PBMailDto? mail)) return;
        // Max keeps a claimed mail from falling back to merely read.
        mail.State = Math.Max(mail.State, MailState.Read);
        Announce();
        UIRoot.ShowUI<MailDetailUIView>(mail.MailId);
    }

    private void AckMailReward(ByteBuf buffer)
    {
        var reply = NetUtil.Deserialize<S2CMailReward>(buffer);
        // Removal comes first, so an id in both lists is gone and the lookup below skips it.
        foreach (long id in reply.DeleteIds) MailList.Remove(id);
        foreach (long id in reply.StatusUpdateIds)
            if (MailList.TryGetValue(id, out PBMailDto? mail)) mail.State = MailState.Claimed;
        Announce();
        RewardMgr.Ins.ShowReceived(reply.Rewards);
    }

    private void AckMailDelete(ByteBuf buffer)
    {
        var ids = NetUtil.Deserialize<S2CMailDelete>(buffer).MailIds;
        foreach (long id in ids) MailList.Remove(id);
        // An answer that deletes nothing causes no repaint.
        if (ids.Count > 0) Announce();
    }
}
