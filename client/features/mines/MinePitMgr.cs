namespace Kestrune.Client;

/// <summary>The digging mine.</summary>
public sealed class MinePitMgr : BaseMgr<MinePitMgr>
{
    /// <summary>Rows dug so far.</summary>
    public int Deep { get; private set; }

    public bool HasRedPoint { get; private set; }

    public void ReqAddPickaxe() { }

    public override void ResetData() { }
}
