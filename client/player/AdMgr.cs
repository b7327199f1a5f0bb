namespace Kestrune.Client;

/// <summary>Rewarded adverts.</summary>
public sealed class AdMgr : BaseMgr<AdMgr>
{
    /// <summary>What bought advert privileges grant, by attribute id.</summary>
    public DictionaryEx<int, long> Attrs { get; } = new(0);

    /// <summary>The player sees no adverts and gets their rewards all the same.</summary>
    public bool IsRemoveAd { get; private set; }

    public override void AddEvent() { }
    public override void RemoveEvent() { }
    public override void ResetData() => Attrs.Clear();
}
