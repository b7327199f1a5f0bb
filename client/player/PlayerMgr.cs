namespace Kestrune.Client;

/// <summary>The player's record, currencies and base attributes.</summary>
public sealed class PlayerMgr : BaseMgr<PlayerMgr>
{
    public override void AddEvent() { }
    public override void RemoveEvent() { }
    public override void ResetData() { }
}
