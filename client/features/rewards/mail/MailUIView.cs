/*
 * Lists the mailbox as rows of MailItemScript and offers claiming and deleting in bulk. It holds
 * no mail itself: Open and the MAIL_LIST event repaint from MailMgr, and the two bulk buttons only
 * send requests, so the list changes when the answer arrives.
 */
namespace Kestrune.Client;

public sealed class MailUIBingding : BaseUIBinding
{
    public RectTransform popupRoot = null!;
    public GameObject noMailGo = null!;
    public FlagButton btnClose = null!, btnDelete = null!, btnGetAll = null!;
    public MailItemScript mailItemPrefab = null!;
}

/// <summary>The mailbox.</summary>
public sealed class MailUIView : BaseUI<MailUIBingding>
{
    protected override string _resKey => "UIAssets/Mail/MailUiView";

    protected override void AddEvent()
    {
        Listen(_uib.btnClose.onClick, (_, _) => Leave(_uib.popupRoot));
        Listen(_uib.btnDelete.onClick, (_, _) => MailMgr.Ins.ReqMailDelete());
        Listen(_uib.btnGetAll.onClick, (_, _) => MailMgr.Ins.ReqMailReward(MailConfigTable.AllMails));
        Listen(EventID.MAIL_LIST, OnRefreshMailList);
    }

    protected override void Open(object[] args)
    {
        OnRefreshMailList();
        Enter(_uib.popupRoot);
    }

    private void OnRefreshMailList()
    {
        _uib.noMailGo.SetActive(MailMgr.Ins.MailList.Count == 0);
        // The ids come from the list itself, which SetMailInfo needs because it looks up its mail
        // without a fallback.
        _uib.mailItemPrefab.ShowRows(MailMgr.Ins.MailList.Keys, (row, mailId) => row.SetMailInfo(mailId));
    }
}
