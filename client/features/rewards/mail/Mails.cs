using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>What the mailbox and its windows read from a mail.</summary>
public static class Mails
{
    extension(PBMailDto mail)
    {
        public bool IsClaimOnly => MailConfigTable.IsClaimOnly(mail.Content);
        public bool IsClaimed => mail.State >= MailState.Claimed;
        public bool IsLive => mail.SecondsLeft > 0;

        /// <summary>There is something to claim or to read.</summary>
        public bool Waits => mail.IsClaimOnly || mail.Rewards.Count > 0 ? !mail.IsClaimed : mail.State == MailState.New;

        public string ExpiryText => mail.IsLive ? $"{MathUtil.TimeToString((long)mail.SecondsLeft)}到期" : "已过期";

        private double SecondsLeft => mail.ExpireTime / 1000.0 - TimeUtil.ServerTime;

        /// <summary>The windows picture the first reward only.</summary>
        public void ShowRewardIn(ItemScript cell)
        {
            ShowItem reward = mail.Rewards[0];
            cell.SetItemInfo(reward.ItemConfigId, showCount: true, ItemFace.CountOf(reward));
        }
    }
}
