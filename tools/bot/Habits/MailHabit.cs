using Kestrune.Client;
using Kestrune.Data;

namespace Kestrune.Bot;

/// <summary>Claims what the mails bring.</summary>
internal sealed class MailHabit : Habit
{
    public override int Order => -100;

    public override bool Act(CampaignBot bot)
    {
        MailMgr mgr = MailMgr.Ins;
        var waiting = mgr.MailList.Values
            .Where(mail => mail.Rewards.Count > 0 && mail.State != MailState.Claimed && mail.ExpireTime / 1000.0 > TimeUtil.ServerTime)
            .MinBy(mail => mail.IsAd);
        if (waiting == null) return false;
        if (waiting.IsAd) return bot.Adverts.Watch(MailMgr.MainAdId, () => mgr.ReqMailReward(waiting.MailId));
        mgr.ReqMailReward(MailConfigTable.AllMails);
        return true;
    }
}
