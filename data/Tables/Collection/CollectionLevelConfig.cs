using MessagePack;

namespace Kestrune.Data;

/// <summary>Bonus of a set at a level.</summary>
[MessagePackObject(true)]
public sealed class CollectionLevelConfig : IConfig
{
    [RefersTo<CollectionListConfig>(DropDigits = 3)] public int TypeId;  // set and three digits of level
    [RefersTo<AttributeDescConfig>] public int AttributeId;
    public int Value;

    public int GetKey() => TypeId;
}

public sealed class CollectionLevelConfigTable : BaseConfigTable<CollectionLevelConfigTable, CollectionLevelConfig>;
