namespace Kestrune.Client;

/// <summary>Rewarded adverts.</summary>
public sealed class AdMgr : BaseMgr<AdMgr>
{
    public override void AddEvent() { }
    public override void RemoveEvent() { }
    public override void ResetData() { }
}
