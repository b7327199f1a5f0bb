namespace Kestrune.Client;

/// <summary>The digging mine.</summary>
public sealed class MinePitMgr : BaseMgr<MinePitMgr>
{
    public override void AddEvent() { }
    public override void RemoveEvent() { }
    public override void ResetData() { }
}
