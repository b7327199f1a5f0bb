using MessagePack;

namespace Kestrune.Data;

/// <summary>The 36 attributes: their names and how their values are written.</summary>
[MessagePackObject(true)]
public sealed class AttributeDescConfig : IConfig
{
    public int TypeId;       // attribute id, the field number in the attribute message
    public string attrName;  // the field's name there; messages name attributes by it
    public string cname;
    public int numberType;   // 0 percent, 1 decimal (both stored times 10000), else plain
    public int BigValue;     // 1: outgrows 64 bits in the fight

    public int GetKey() => TypeId;
}

public sealed class AttributeDescConfigTable : BaseConfigTable<AttributeDescConfigTable, AttributeDescConfig>;
