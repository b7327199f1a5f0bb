namespace Kestrune.Client;

/// <summary>All quests, whoever shows them.</summary>
public sealed class QuestMgr : BaseMgr<QuestMgr>
{
    /// <summary>None until the first has come.</summary>
    public Protocol.QuestDto? mainQuest { get; private set; }

    /// <summary>Daily quests and those of the hero diary whose rewards wait.</summary>
    public int dailyFinishCount { get; private set; }
    public int heroFnishCount { get; private set; }

    public int GetMainQuestState() => mainQuest?.State ?? 1;

    public override void ResetData() { }
}
