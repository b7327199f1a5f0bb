using MessagePack;

namespace Kestrune.Data;

/// <summary>The quests of the star mine.</summary>
[MessagePackObject(true)]
public sealed class StarQuestConfig : IConfig
{
    public int TypeId;
    [RefersTo<StarQuestConfig>] public int NextId;
    public string QuestDescription;
    public string CompleteId;         // kind of goal
    public string CompleteCondition;  // a star, or 0
    public string CompleteValue;      // target
    [RefersTo<ItemConfig>] public int RewardID;
    public int RewardValue;

    public int GetKey() => TypeId;
}

public sealed class StarQuestConfigTable : BaseConfigTable<StarQuestConfigTable, StarQuestConfig>;
