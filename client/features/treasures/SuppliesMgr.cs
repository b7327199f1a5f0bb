namespace Kestrune.Client;

/// <summary>Supplies.</summary>
public sealed class SuppliesMgr : BaseMgr<SuppliesMgr>
{
    public override void AddEvent() { }
    public override void RemoveEvent() { }
    public override void ResetData() { }
}
