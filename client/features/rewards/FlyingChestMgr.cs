namespace Kestrune.Client;

/// <summary>The flying chest.</summary>
public sealed class FlyingChestMgr : BaseMgr<FlyingChestMgr>
{
    /// <summary>What caught chests grant, by attribute id.</summary>
    public DictionaryEx<int, long> Attrs { get; } = new(0);

    public override void ResetData() => Attrs.Clear();
}
