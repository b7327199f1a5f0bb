using MessagePack;

namespace Kestrune.Data;

/// <summary>Everything a player can own or receive.</summary>
[MessagePackObject(true)]
public sealed class ItemConfig : IConfig
{
    public int TypeId;        // item id
    public string Name;
    public string? Desc;
    [RefersTo<CategoryConfig>] public int ItemCategory;
    public string? ItemType;  // a label for people
    [RefersTo<GradeConfig>] public int Grade;
    public string Icon;       // sprite key
    public string? Effect;

    public int GetKey() => TypeId;
}

public sealed class ItemConfigTable : BaseConfigTable<ItemConfigTable, ItemConfig>;
