namespace Kestrune.Client;

/// <summary>The flying chest.</summary>
public sealed class FlyingChestMgr : BaseMgr<FlyingChestMgr>
{
    public override void AddEvent() { }
    public override void RemoveEvent() { }
    public override void ResetData() { }
}
