using MessagePack;

namespace Kestrune.Data;

/// <summary>The chain of main quests.</summary>
[MessagePackObject(true)]
public sealed class MainQuestConfig : IConfig
{
    public int TypeId;
    [RefersTo<MainQuestConfig>] public int NextQuestId;
    public string OrderDescription;  // title
    public string QuestDescription;  // goal, with [V0] for the target and [P0] for the progress
    public string CompleteId;        // kind of goal
    public string? CompleteCondition;
    public string CompleteValue;     // targets joined by ","
    [RefersTo<ItemConfig>] public string Reward;  // "item_count"

    public int GetKey() => TypeId;
}

public sealed class MainQuestConfigTable : BaseConfigTable<MainQuestConfigTable, MainQuestConfig>;
