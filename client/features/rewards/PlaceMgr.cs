namespace Kestrune.Client;

/// <summary>Idle rewards.</summary>
public sealed class PlaceMgr : BaseMgr<PlaceMgr>
{
    public override void AddEvent() { }
    public override void RemoveEvent() { }
    public override void ResetData() { }
}
