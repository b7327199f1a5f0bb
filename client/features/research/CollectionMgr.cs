namespace Kestrune.Client;

/// <summary>Collections and their bonuses.</summary>
public sealed class CollectionMgr : BaseMgr<CollectionMgr>
{
    /// <summary>What complete collections grant, by attribute id.</summary>
    public DictionaryEx<int, long> attrsDic { get; } = new(0);

    public override void AddEvent() { }
    public override void RemoveEvent() { }
    public override void ResetData() => attrsDic.Clear();
}
