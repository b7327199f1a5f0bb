using MessagePack;

namespace Kestrune.Data;

/// <summary>The traits that can be rolled.</summary>
[MessagePackObject(true)]
public sealed class TraitsConfig : IConfig
{
    public int TypeId;
    public int AttributeGroup;
    [RefersTo<AttributeDescConfig>] public int AttributeId;
    public int Value;
    public int Weight;  // chance of the grade, per million
    [RefersTo<GradeConfig>] public int GradeId;

    public int GetKey() => TypeId;
}

public sealed class TraitsConfigTable : BaseConfigTable<TraitsConfigTable, TraitsConfig>
{
    /// <summary>How many traits a player has.</summary>
    public const int Holes = 5;

    private readonly OrderedDictionary<int, int> QualityRateDic = [];
    private readonly Dictionary<int, int> PropertyGradeValueDic = [];

    /// <summary>The grades, in the order of the table.</summary>
    public IReadOnlyList<int> AllQualitys => QualityRateDic.Keys;

    /// <summary>The attributes, in the order of the table.</summary>
    public List<int> AllPropertys { get; } = [];

    public static int GetKey(int attrId, int grade) => attrId * 100 + grade;

    public int GetPropertyValue(int attrId, int grade) => PropertyGradeValueDic.GetValueOrDefault(GetKey(attrId, grade));

    /// <summary>The chance of a grade, per million: its first row has it.</summary>
    public int GetQualityRate(int grade) => QualityRateDic.GetValueOrDefault(grade);

    protected override void OnAddConfig(TraitsConfig config)
    {
        QualityRateDic.TryAdd(config.GradeId, config.Weight);
        if (!AllPropertys.Contains(config.AttributeId)) AllPropertys.Add(config.AttributeId);
        PropertyGradeValueDic.Add(GetKey(config.AttributeId, config.GradeId), config.Value);
    }

    protected override string? FindFault(List<TraitsConfig> rows)
    {
        var grades = rows.DistinctBy(row => row.GradeId).ToList();
        int pairs = rows.DistinctBy(row => (row.AttributeId, row.GradeId)).Count();
        if (pairs != rows.Count || pairs != grades.Count * rows.DistinctBy(row => row.AttributeId).Count())
            return "needs one row for each attribute and grade";
        // They are shown as they stand.
        return grades.Sum(row => row.Weight) == 1_000_000 ? null : "the chances of the grades must add up to a million";
    }
}
