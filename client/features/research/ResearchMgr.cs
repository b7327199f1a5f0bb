namespace Kestrune.Client;

/// <summary>Timed research.</summary>
public sealed class ResearchMgr : BaseMgr<ResearchMgr>
{
    /// <summary>What research fields grant, by attribute id.</summary>
    public DictionaryEx<int, long> attrsDic { get; } = new(0);

    public bool HasRedPoint { get; private set; }

    public override void ResetData() => attrsDic.Clear();
}
