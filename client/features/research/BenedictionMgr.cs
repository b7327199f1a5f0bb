namespace Kestrune.Client;

/// <summary>Timed blessings.</summary>
public sealed class BenedictionMgr : BaseMgr<BenedictionMgr>
{
    /// <summary>What running blessings grant, by attribute id.</summary>
    public DictionaryEx<int, long> Attrs { get; } = new(0);

    public override void AddEvent() { }
    public override void RemoveEvent() { }
    public override void ResetData() => Attrs.Clear();
}
