namespace Kestrune.Client;

/// <summary>The road from the login server to the game.</summary>
public sealed class LoginMgr : BaseMgr<LoginMgr>
{
    public override void AddEvent() { }
    public override void RemoveEvent() { }
    public override void ResetData() { }
}
