/*
 * Draws one mail and decides which button it offers: reading for a letter, a plain or an advert
 * claim for a claim-only mail. Taps go to MailMgr or open MailDetailUIView, and the answer comes
 * back through MailUIView, which fills the rows again.
 */
using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>A row of the mailbox. It counts its mail's time down, and ends the mail with it.</summary>
public sealed class MailItemScript : UIParts
{
    private const string WaitingGround = "UIAssets/Atlas/Common[common_bg_row]", DoneGround = "UIAssets/Atlas/Common[common_bg_row3]";

    public GameObject newGo = null!, getted = null!, letterIcon = null!;
    public Text topicText = null!, timeText = null!, readText = null!;
    public ItemScript btnReward = null!;
    public FlagButton btnGet = null!, btnAdGet = null!, btnRead = null!;

    private PBMailDto? _mail;

    public void SetMailInfo(long mailId)
    {
        // The indexer throws for an id that is not in the mailbox, so callers must pass a present
        // one. The read handler captures this local and not the field, which changes when the row
        // is filled again.
        PBMailDto mail = _mail = MailMgr.Ins.MailList[mailId];
        bool hasReward = mail.Rewards.Count > 0;

        GetComponent<Image>()!.Picture = mail.Waits ? WaitingGround : DoneGround;
        topicText.Content = mail.Title;
        timeText.Content = mail.ExpiryText;
        newGo.SetActive(mail.IsClaimOnly || mail.State == MailState.New);
        // New is tested first. A mail read but with its reward unclaimed shows 已阅读, not 已领取.
        readText.Content = mail.State == MailState.New ? "阅读" : mail.IsClaimed && hasReward ? "已领取" : "已阅读";

        letterIcon.SetActive(!hasReward);
        btnReward.GameObject.SetActive(hasReward);
        if (hasReward) mail.ShowRewardIn(btnReward);
        getted.SetActive(hasReward && mail.IsClaimed);

        Offer(btnRead, !mail.IsClaimOnly, () => Read(mail));
        btnRead.ShowUsable(mail.Waits);
        Offer(btnGet, mail.IsClaimOnly && !mail.IsAd, Claim);
        // The row may show another mail by the time the advert ends.
        Offer(btnAdGet, mail.IsClaimOnly && mail.IsAd, () => WatchAdUIView.Ask(MailMgr.MainAdId, Claim, "收看广告，获取邮件奖励。"));

        void Claim() => MailMgr.Ins.ReqMailReward(mailId);
    }

    protected override void Update()
    {
        if (_mail == null) return;
        // MailTimeEnd removes the mail and announces it; a repeated call for the same id finds
        // nothing and stays silent.
        if (_mail.IsLive) timeText.Content = _mail.ExpiryText;
        else MailMgr.Ins.MailTimeEnd(_mail.MailId);
    }

    private static void Offer(FlagButton button, bool isShown, Action tapped)
    {
        button.GameObject.SetActive(isShown);
        button.onClick.SetListener((_, _) => tapped());
    }

    private static void Read(PBMailDto mail)
    {
        // A new mail is reported to the server first, and AckMailRead opens its window; one
        // already read opens at once.
        if (mail.State == MailState.New) MailMgr.Ins.ReqMailRead(mail.MailId);
        else UIRoot.ShowUI<MailDetailUIView>(mail.MailId);
    }
}
