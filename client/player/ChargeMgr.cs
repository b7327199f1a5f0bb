namespace Kestrune.Client;

/// <summary>Orders and the club membership.</summary>
public sealed class ChargeMgr : BaseMgr<ChargeMgr>
{
    public override void AddEvent() { }
    public override void RemoveEvent() { }
    public override void ResetData() { }
}
