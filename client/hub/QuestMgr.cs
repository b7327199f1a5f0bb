namespace Kestrune.Client;

/// <summary>All quests, whoever shows them.</summary>
public sealed class QuestMgr : BaseMgr<QuestMgr>
{
    public override void AddEvent() { }
    public override void RemoveEvent() { }
    public override void ResetData() { }
}
