/*
 * Shows one letter and claims what lies in it. Open finds the mail through OnRefresh and then
 * fills in title, text and reward once; later MAIL_LIST events rerun only OnRefresh, which
 * repaints the claim state, while Update rewrites the time left. A claim goes to MailMgr, whose
 * answer returns as that event.
 */
using Kestrune.Protocol;

namespace Kestrune.Client;

public sealed class MailDetailUIBingding : BaseUIBinding
{
    public RectTransform popupRoot = null!;
    public Text topicText = null!, timeText = null!, detailText = null!, btnReadText = null!;
    public GameObject rewardRoot = null!, gettedGo = null!;
    public ItemScript rewardItem = null!;
    public FlagButton btnRead = null!, btnClose = null!;
}

/// <summary>One letter and what lies in it. It stays open when the mail runs out or leaves the mailbox.</summary>
public sealed class MailDetailUIView : BaseUI<MailDetailUIBingding>
{
    private PBMailDto _mail = new();

    protected override string _resKey => "UIAssets/Mail/MailDetailUiView";

    public override object[] SampleArgs => [MailMgr.Ins.MailList.Values.LastOrDefault(mail => !mail.IsClaimOnly)?.MailId ?? 0];

    protected override void AddEvent()
    {
        Listen(_uib.btnClose.onClick, (_, _) => Leave(_uib.popupRoot));
        Listen(_uib.btnRead.onClick, (_, _) => Claim());
        Listen(EventID.MAIL_LIST, OnRefresh);
    }

    /// <summary>[mail id]</summary>
    protected override void Open(object[] args)
    {
        // Carries only the id for OnRefresh to look up. If the mailbox lacks the id, this bare
        // mail stays and the window opens without a reward.
        _mail = new PBMailDto { MailId = Convert.ToInt64(args[0]) };
        OnRefresh();
        _uib.topicText.Content = _mail.Title;
        _uib.detailText.Content = _mail.Content;
        _uib.rewardRoot.SetActive(_mail.Rewards.Count > 0);
        if (_mail.Rewards.Count > 0) _mail.ShowRewardIn(_uib.rewardItem);
        Update();
        Enter(_uib.popupRoot);
    }

    protected override void Update() => _uib.timeText.Content = _mail.ExpiryText;

    private void OnRefresh()
    {
        // The current mail is its own fallback, so the letter stays readable after the mailbox has
        // dropped it.
        _mail = MailMgr.Ins.MailList.GetValueOrDefault(_mail.MailId, _mail);
        _uib.gettedGo.SetActive(_mail.IsClaimed);
        _uib.btnReadText.Content = _mail.IsClaimed ? "已领取" : "领取";
        _uib.btnRead.ShowUsable(!_mail.IsClaimed);
    }

    private void Claim()
    {
        // Claimed is tested first, so a mail both claimed and run out is reported as claimed.
        if (_mail.IsClaimed) Asking.Tell("邮件奖励已领取");
        else if (!_mail.IsLive) Asking.Tell("邮件已过期");
        else MailMgr.Ins.ReqMailReward(_mail.MailId);
    }
}
