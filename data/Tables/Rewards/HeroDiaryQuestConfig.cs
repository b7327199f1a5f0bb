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
    public int progress;
    public int DayCount;             // the day, 1 to 7, from which it is open

    public int GetKey() => TypeId;
}

public sealed class HeroDiaryQuestConfigTable : BaseConfigTable<HeroDiaryQuestConfigTable, HeroDiaryQuestConfig>;
