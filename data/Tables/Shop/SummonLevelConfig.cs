using MessagePack;

namespace Kestrune.Data;

/// <summary>Levels of a summon: the more is drawn, the better the chances.</summary>
[MessagePackObject(true)]
public sealed class SummonLevelConfig : IConfig
{
    [RefersTo<SummonTypeConfig>(DropDigits = 2)] public int TypeId;  // summon and two digits of level
    public int summonTime;  // draws to the next level, 0 at the top
    [RefersTo<GradeConfig>] public string Weight;  // "grade_chance,...", per million

    public int GetKey() => TypeId;
}

public sealed class SummonLevelConfigTable : BaseConfigTable<SummonLevelConfigTable, SummonLevelConfig>;
