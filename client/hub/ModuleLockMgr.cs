namespace Kestrune.Client;

/// <summary>Which features are open to the player.</summary>
public sealed class ModuleLockMgr : BaseMgr<ModuleLockMgr>
{
    public override void AddEvent() { }
    public override void RemoveEvent() { }
    public override void ResetData() { }
}
