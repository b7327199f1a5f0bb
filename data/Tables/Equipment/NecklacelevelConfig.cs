using MessagePack;

namespace Kestrune.Data;

/// <summary>Bonus of a necklace.</summary>
[MessagePackObject(true)]
public sealed class NecklacelevelConfig : IConfig
{
    public int TypeId;      // 300000 + grade * 1000 + level
    [RefersTo<GradeConfig>] public int grade;
    public int level;       // level and strengthening together
    public int atkPercent;  // per 10000
    public int hpPercent;   // per 10000

    public int GetKey() => TypeId;
}

public sealed class NecklacelevelConfigTable : BaseConfigTable<NecklacelevelConfigTable, NecklacelevelConfig>;
