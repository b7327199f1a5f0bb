namespace Kestrune.Client;

/// <summary>Summons.</summary>
public sealed class SummonMgr : BaseMgr<SummonMgr>
{
    public override void AddEvent() { }
    public override void RemoveEvent() { }
    public override void ResetData() { }
}
