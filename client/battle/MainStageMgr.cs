namespace Kestrune.Client;

/// <summary>Progress in the main stage and the battle speed.</summary>
public sealed class MainStageMgr : BaseMgr<MainStageMgr>
{
    public override void AddEvent() { }
    public override void RemoveEvent() { }
    public override void ResetData() { }
}
