namespace Kestrune.Client;

/// <summary>Dungeons and their progress.</summary>
public sealed class DungeonMgr : BaseMgr<DungeonMgr>
{
    public override void AddEvent() { }
    public override void RemoveEvent() { }
    public override void ResetData() { }
}
