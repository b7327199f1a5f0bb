using Kestrune.Client;
using Kestrune.Data;

namespace Kestrune.Bot;

/// <summary>Claims the mails that need no advert.</summary>
internal sealed class MailHabit : Habit
{
    public override int Order => -100;

    public override bool Act(CampaignBot bot)
    {
        bool any = MailMgr.Ins.MailList.Values.Any(mail =>
            !mail.IsAd && mail.Rewards.Count > 0 && mail.State != MailState.Claimed && mail.ExpireTime / 1000.0 > TimeUtil.ServerTime);
        if (any) MailMgr.Ins.ReqMailReward(MailConfigTable.AllMails);
        return any;
    }
}
