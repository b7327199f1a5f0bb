namespace Kestrune.Client;

/// <summary>The battle pass.</summary>
public sealed class PassportMgr : BaseMgr<PassportMgr>
{
    public override void AddEvent() { }
    public override void RemoveEvent() { }
    public override void ResetData() { }
}
