namespace Kestrune.Client;

/// <summary>The lucky wheel.</summary>
public sealed class WheelMgr : BaseMgr<WheelMgr>
{
    public override void AddEvent() { }
    public override void RemoveEvent() { }
    public override void ResetData() { }
}
