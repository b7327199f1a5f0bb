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

public sealed class CollectionLevelConfigTable : BaseConfigTable<CollectionLevelConfigTable, CollectionLevelConfig>
{
    private readonly Dictionary<int, int> _levelCounts = [];

    public CollectionLevelConfig? GetLevelConfig(int setId, int level) => Find(LevelKey.Of(setId, level));

    /// <summary>The number of its rows, so the levels have to run from 1 without a gap.</summary>
    public int GetMaxLevel(int setId) => _levelCounts.GetValueOrDefault(setId);

    /// <summary>A set follows its weakest member.</summary>
    public bool CanUpgrade(CollectionListConfig set, int level, Func<int, int> levelOfItem) =>
        level < GetMaxLevel(set.TypeId) && set.Members().All(item => levelOfItem(item) > level);

    protected override void OnAddConfig(CollectionLevelConfig config)
    {
        int setId = LevelKey.IdOf(config.TypeId);
        _levelCounts[setId] = GetMaxLevel(setId) + 1;
    }
}
