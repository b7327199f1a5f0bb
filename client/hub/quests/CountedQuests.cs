using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>The quests of one list by id, and how many of them can be claimed.</summary>
internal sealed class CountedQuests
{
    public Dictionary<int, QuestDto> ById { get; } = [];
    public int Claimable { get; private set; }

    /// <summary>Quests that the list no longer names stay, but are not counted.</summary>
    public void MergeList(IList<QuestDto> quests)
    {
        foreach (QuestDto quest in quests) ById[quest.Id] = quest;
        Claimable = quests.Sum(Counts);
    }

    public void MergeUpdate(QuestDto quest)
    {
        Claimable += Counts(quest) - Counts(ById.GetValueOrDefault(quest.Id));
        ById[quest.Id] = quest;
    }

    public void Clear()
    {
        ById.Clear();
        Claimable = 0;
    }

    private static int Counts(QuestDto? quest) => quest?.State == QuestState.Claimable ? 1 : 0;
}
