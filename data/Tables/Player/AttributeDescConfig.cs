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

public sealed class AttributeDescConfigTable : BaseConfigTable<AttributeDescConfigTable, AttributeDescConfig>
{
    /// <summary>The id of the attribute with this key, 0 for none.</summary>
    public int GetAttrIdByKeyName(string attrKey) => Find(attrKey)?.TypeId ?? 0;

    public string GetAttrCNNameByKeyName(string attrKey) => Find(attrKey)?.cname ?? "";

    private AttributeDescConfig? Find(string attrKey)
    {
        foreach (var attribute in Rows)
            if (attribute.attrName == attrKey)
                return attribute;
        return null;
    }
}
