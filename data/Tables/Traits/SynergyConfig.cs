using MessagePack;

namespace Kestrune.Data;

/// <summary>What several traits of one type give together.</summary>
[MessagePackObject(true)]
public sealed class SynergyConfig : IConfig
{
    public int TypeId;
    public string Name;
    public int Type;
    public int level;
    public int Number;         // traits needed
    public int hpPercent;      // this and the next four: per 10000
    public int dodgeRate;
    public int atkPercent;
    public int critDmgPercent;
    public int baseDmgPercent;
    [RefersTo<SkillLevelConfig>] public int SkillId;  // skill and three digits of level, 0 for none
    public string Icon;        // sprite key
    public string IconBg;      // sprite key
    public string EffectDesc;  // with places for the parameters

    public int GetKey() => TypeId;
}

public sealed class SynergyConfigTable : BaseConfigTable<SynergyConfigTable, SynergyConfig>
{
    /// <summary>In the order of the table.</summary>
    public List<int> AllTypes { get; } = [];

    /// <summary>The level that so many traits of a type reach.</summary>
    public SynergyConfig? GetConfigByCount(int type, int count) => Rows.LastOrDefault(row => row.Type == type && row.Number <= count);

    public SynergyConfig? GetConfigByType(int type) => Rows.FirstOrDefault(row => row.Type == type);
    public List<SynergyConfig> GetConfigsByType(int type) => [.. Rows.Where(row => row.Type == type)];

    /// <summary>The levels that traits of these types reach together, in the order of the table.</summary>
    public IEnumerable<SynergyConfig> ReachedBy(IEnumerable<int> types) =>
        AllTypes.Select(type => GetConfigByCount(type, types.Count(held => held == type))).OfType<SynergyConfig>();

    protected override void OnAddConfig(SynergyConfig config)
    {
        if (!AllTypes.Contains(config.Type)) AllTypes.Add(config.Type);
    }

    protected override string? FindFault(List<SynergyConfig> rows) =>
        rows.GroupBy(row => row.Type, row => row.Number).FirstOrDefault(numbers => !numbers.SequenceEqual(numbers.Order())) is { } type
            ? $"the rows of type {type.Key} must stand by rising Number"
            : null;
}
