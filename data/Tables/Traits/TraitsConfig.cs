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

public sealed class TraitsConfigTable : BaseConfigTable<TraitsConfigTable, TraitsConfig>;
