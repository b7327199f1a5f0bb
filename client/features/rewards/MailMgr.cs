namespace Kestrune.Client;

/// <summary>The mailbox.</summary>
public sealed class MailMgr : BaseMgr<MailMgr>
{
    public void ReqMailList() { }

    /// <param name="advert">All mails that wait ask for an advert.</param>
    public bool HasMailReddot(out bool advert) => advert = false;

    public override void ResetData() { }
}
