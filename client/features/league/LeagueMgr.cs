namespace Kestrune.Client;

/// <summary>The ranked league.</summary>
public sealed class LeagueMgr : BaseMgr<LeagueMgr>
{
    public override void AddEvent() { }
    public override void RemoveEvent() { }
    public override void ResetData() { }
}
