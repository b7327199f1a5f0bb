namespace Kestrune.Client;

/// <summary>Collections and their bonuses.</summary>
public sealed class CollectionMgr : BaseMgr<CollectionMgr>
{
    /// <summary>What complete collections grant, by attribute id.</summary>
    public DictionaryEx<int, long> attrsDic { get; } = new(0);

    /// <summary>Collections that can grow now.</summary>
    public int CanUpgradeNum { get; private set; }

    public override void ResetData() => attrsDic.Clear();
}
