using MessagePack;

namespace Kestrune.Data;

/// <summary>Tasks of the battle pass.</summary>
[MessagePackObject(true)]
public sealed class BattlePassTaskConfig : IConfig
{
    public int TypeId;
    public string MissionName;
    public string CompleteId;     // kind of goal
    public string? CompleteCondition;
    public string CompleteValue;  // target
    public int MissionType;       // 1 of the day, else of the week
    public int IsSenior;          // 1: only with the bought pass
    public int Exp;
    public string? Condition;
    public int weight;

    public int GetKey() => TypeId;
}

public sealed class BattlePassTaskConfigTable : BaseConfigTable<BattlePassTaskConfigTable, BattlePassTaskConfig>
{
    public const int Daily = 1, Senior = 1;
}
