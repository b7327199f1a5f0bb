namespace Kestrune.Client;

/// <summary>Timed blessings.</summary>
public sealed class BenedictionMgr : BaseMgr<BenedictionMgr>
{
    public override void AddEvent() { }
    public override void RemoveEvent() { }
    public override void ResetData() { }
}
