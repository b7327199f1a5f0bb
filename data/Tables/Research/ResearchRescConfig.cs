using MessagePack;

namespace Kestrune.Data;

/// <summary>What can be researched, and where it stands in the tree.</summary>
[MessagePackObject(true)]
public sealed class ResearchRescConfig : IConfig
{
    public int TypeId;   // node
    [RefersTo<ResearchRescConfig>(JoinedBy = '_')] public string FatherID;  // nodes that come first, joined by "_", 0 for none
    public int RowId;
    public int ColumnId;
    public string Icon;  // sprite key
    public string Name;
    public int MaxLevel;
    [RefersTo<AttributeDescConfig>] public int AttributeId;

    public int GetKey() => TypeId;

    public IEnumerable<int> Fathers() => MathUtil.ParseToIntList(FatherID, '_').Where(id => id != 0);
}

public sealed class ResearchRescConfigTable : BaseConfigTable<ResearchRescConfigTable, ResearchRescConfig>
{
    private List<List<ResearchRescConfig>>? _rcList;

    /// <summary>The rows of the tree. Their numbers only give the order: a gap leaves no empty place.</summary>
    public List<List<ResearchRescConfig>> GetRcList() => _rcList ??= SortList();

    private List<List<ResearchRescConfig>> SortList() =>
        [.. Rows.OrderBy(node => node.RowId).ThenBy(node => node.ColumnId).GroupBy(node => node.RowId).Select(row => row.ToList())];

    /// <summary>Every father of the node has reached its highest level.</summary>
    public bool IsActive(ResearchRescConfig node, Func<int, int> levelOf) =>
        node.Fathers().All(father => levelOf(father) >= GetConfigItemById(father)?.MaxLevel);
}
