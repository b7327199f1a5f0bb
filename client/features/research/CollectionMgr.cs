namespace Kestrune.Client;

/// <summary>Collections and their bonuses.</summary>
public sealed class CollectionMgr : BaseMgr<CollectionMgr>
{
    public override void AddEvent() { }
    public override void RemoveEvent() { }
    public override void ResetData() { }
}
