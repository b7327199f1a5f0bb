namespace Kestrune.Client;

/// <summary>Shows the tips that the server sends.</summary>
public sealed class CommonMgr : BaseMgr<CommonMgr>
{
    public override void AddEvent() { }
    public override void RemoveEvent() { }
    public override void ResetData() { }
    public void OpenTips(int code) { }
}
