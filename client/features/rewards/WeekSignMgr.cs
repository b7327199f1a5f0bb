namespace Kestrune.Client;

/// <summary>The weekly sign-in.</summary>
public sealed class WeekSignMgr : BaseMgr<WeekSignMgr>
{
    public override void AddEvent() { }
    public override void RemoveEvent() { }
    public override void ResetData() { }
}
