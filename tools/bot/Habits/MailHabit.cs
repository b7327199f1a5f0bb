/*
 * Handles unread letters first and then rewards, one request per call of Act, and asks for a
 * deletion before leaving if some live mail no longer waits.
 */
using Kestrune.Client;
using Kestrune.Data;
using Kestrune.Protocol;

namespace Kestrune.Bot;

/// <summary>Reads his letters, claims what the mails bring, and throws away what is done with.</summary>
internal sealed class MailHabit : Habit
{
    public override int Order => -100;

    private static MailMgr Mgr => MailMgr.Ins;
    private static IEnumerable<PBMailDto> Mails => Mgr.MailList.Values.Where(mail => mail.IsLive);

    public override bool Act(CampaignBot bot) => Read() || Claim(bot);

    public override void BeforeLeaving(CampaignBot bot)
    {
        if (Mails.Any(mail => !mail.Waits)) Mgr.ReqMailDelete();
    }

    private static bool Read()
    {
        if (Mails.FirstOrDefault(mail => mail is { IsClaimOnly: false, State: MailState.New }) is not { } letter) return false;
        Mgr.ReqMailRead(letter.MailId);
        return true;
    }

    private static bool Claim(CampaignBot bot)
    {
        // False sorts before true, so an advert is watched only when no reward without one is
        // left.
        if (Mails.Where(mail => mail.Rewards.Count > 0 && !mail.IsClaimed).MinBy(mail => mail.IsAd) is not { } waiting) return false;
        if (waiting.IsAd) return bot.Adverts.Watch(MailMgr.MainAdId, () => Mgr.ReqMailReward(waiting.MailId));
        // This id stands for all mails, so the mail found above only shows that there is something
        // to claim.
        Mgr.ReqMailReward(MailConfigTable.AllMails);
        return true;
    }
}
