namespace Kestrune.Client;

/// <summary>Timed research.</summary>
public sealed class ResearchMgr : BaseMgr<ResearchMgr>
{
    public override void AddEvent() { }
    public override void RemoveEvent() { }
    public override void ResetData() { }
}
