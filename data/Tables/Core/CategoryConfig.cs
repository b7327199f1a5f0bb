using MessagePack;

namespace Kestrune.Data;

/// <summary>Kinds of items.</summary>
[MessagePackObject(true)]
public sealed class CategoryConfig : IConfig
{
    public int TypeId;
    public string Name;
    public string Icon;  // sprite key of the badge, "0" for none

    public int GetKey() => TypeId;
}

public sealed class CategoryConfigTable : BaseConfigTable<CategoryConfigTable, CategoryConfig>
{
    public string GetCategoryIcon(int categoryId) => Find(categoryId)?.Icon ?? "";
}
