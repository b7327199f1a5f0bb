namespace Kestrune.Client;

/// <summary>The seven-day event.</summary>
public sealed class HeroDiaryMgr : BaseMgr<HeroDiaryMgr>
{
    public override void AddEvent() { }
    public override void RemoveEvent() { }
    public override void ResetData() { }
}
