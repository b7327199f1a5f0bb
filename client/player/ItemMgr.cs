namespace Kestrune.Client;

/// <summary>How many of each item the player owns.</summary>
public sealed class ItemMgr : BaseMgr<ItemMgr>
{
    public override void AddEvent() { }
    public override void RemoveEvent() { }
    public override void ResetData() { }
}
