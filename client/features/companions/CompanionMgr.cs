namespace Kestrune.Client;

/// <summary>Companions and their five places.</summary>
public sealed class CompanionMgr : BaseMgr<CompanionMgr>
{
    public override void AddEvent() { }
    public override void RemoveEvent() { }
    public override void ResetData() { }
}
