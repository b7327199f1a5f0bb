using MessagePack;

namespace Kestrune.Data;

/// <summary>The quests of the day.</summary>
[MessagePackObject(true)]
public sealed class DaliyQuestConfig : IConfig
{
    public int TypeId;
    public string QuestDescription;  // goal, with [V0] for the target and [P0] for the progress
    public string CompleteId;        // kind of goal
    public string? CompleteCondition;
    public string CompleteValue;     // targets joined by ","
    [RefersTo<ItemConfig>] public string Reward;  // "item_count"
    public int ResetType;
    public int QuestType;            // 0: the reward is free, else it takes an advert
    [RefersTo<ModuleConfig>] public string? Condition;  // the module with which it appears

    public int GetKey() => TypeId;
}

public sealed class DaliyQuestConfigTable : BaseConfigTable<DaliyQuestConfigTable, DaliyQuestConfig>;
