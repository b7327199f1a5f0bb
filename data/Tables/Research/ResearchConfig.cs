using MessagePack;

namespace Kestrune.Data;

/// <summary>A level of a research node.</summary>
[MessagePackObject(true)]
public sealed class ResearchConfig : IConfig
{
    public int TypeId;
    [RefersTo<ResearchRescConfig>] public int NodeId;
    public string? FatherID;
    public int Level;
    public int MaxLevel;
    [RefersTo<AttributeDescConfig>] public int AttributeId;
    public int Value;
    public long timeCost;     // seconds
    public string levelCost;  // ore

    public int GetKey() => TypeId;
}

public sealed class ResearchConfigTable : BaseConfigTable<ResearchConfigTable, ResearchConfig>;
