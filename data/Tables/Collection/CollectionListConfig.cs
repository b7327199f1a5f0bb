using MessagePack;

namespace Kestrune.Data;

/// <summary>Sets of items that give a bonus together.</summary>
[MessagePackObject(true)]
public sealed class CollectionListConfig : IConfig
{
    public int TypeId;
    public string Name;
    [RefersTo<ItemConfig>(JoinedBy = '_')] public string ItemId;  // members joined by "_"
    public int type;  // 1 equipment, 2 companions, 3 skills

    public int GetKey() => TypeId;

    public List<int> Members() => MathUtil.ParseToIntList(ItemId, '_');
}

public sealed class CollectionListConfigTable : BaseConfigTable<CollectionListConfigTable, CollectionListConfig>
{
    public List<CollectionListConfig> GetListByType(int type) => [.. Rows.Where(set => set.type == type)];
}
