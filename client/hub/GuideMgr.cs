namespace Kestrune.Client;

/// <summary>Leads a new player through the first steps.</summary>
public sealed class GuideMgr : BaseMgr<GuideMgr>
{
    public bool IsCompleteGuide(int group) => false;

    public override void AddEvent() { }
    public override void RemoveEvent() { }
    public override void ResetData() { }
}
