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
}

public sealed class ResearchRescConfigTable : BaseConfigTable<ResearchRescConfigTable, ResearchRescConfig>;
