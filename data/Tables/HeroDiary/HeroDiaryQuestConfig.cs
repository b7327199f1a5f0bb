using MessagePack;

namespace Kestrune.Data;

/// <summary>Quests of the seven-day event.</summary>
[MessagePackObject(true)]
public sealed class HeroDiaryQuestConfig : IConfig
{
    public int TypeId;
    public string QuestDescription;  // goal, with [V0] for the target and [P0] for the progress
    public string CompleteId;        // kind of goal
    public string? CompleteCondition;
    public string CompleteValue;     // target
    [RefersTo<ItemConfig>] public string Reward;  // "item_count"
    public int ResetType;
    public int progress;             // what its claim adds towards the milestones
    public int DayCount;             // the day, 1 to 7, from which it is open

    public int GetKey() => TypeId;

    public string? FindFault() => DayCount is < 1 or > HeroDiaryQuestConfigTable.Days ? "DayCount: the event has no such day" : null;
}

public sealed class HeroDiaryQuestConfigTable : BaseConfigTable<HeroDiaryQuestConfigTable, HeroDiaryQuestConfig>
{
    public const int Days = 7;

    public IReadOnlyList<HeroDiaryQuestConfig> GetAllConfig() => Rows;
}
