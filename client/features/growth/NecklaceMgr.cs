namespace Kestrune.Client;

/// <summary>Necklaces.</summary>
public sealed class NecklaceMgr : BaseMgr<NecklaceMgr>
{
    public override void AddEvent() { }
    public override void RemoveEvent() { }
    public override void ResetData() { }
}
