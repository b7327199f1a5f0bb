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

public sealed class SummonLevelConfigTable : BaseConfigTable<SummonLevelConfigTable, SummonLevelConfig>
{
    private const int Levels = 100;

    /// <summary>The top level has no end. It deals so many items together, again and again.</summary>
    public const int ItemsOfTop = 1000;

    public static int KeyOf(int summonType, int level) => summonType * Levels + level;

    public SummonLevelConfig? GetConfigByLevel(int summonType, int level) => Find(KeyOf(summonType, level));

    /// <summary>0 for a summon that has no top.</summary>
    public int GetMaxLevel(int summonType) =>
        Rows.FirstOrDefault(row => row.TypeId / Levels == summonType && row.summonTime == 0)?.TypeId % Levels ?? 0;
}
