namespace Kestrune.Client;

/// <summary>Treasures.</summary>
public sealed class TreasureMgr : BaseMgr<TreasureMgr>
{
    public override void AddEvent() { }
    public override void RemoveEvent() { }
    public override void ResetData() { }
}
