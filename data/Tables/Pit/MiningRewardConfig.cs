using MessagePack;

namespace Kestrune.Data;

/// <summary>Marks on cells that hide something.</summary>
[MessagePackObject(true)]
public sealed class MiningRewardConfig : IConfig
{
    public int TypeId;
    public int IsTemple;  // 1: lies on the floor of temples
    public string? Name;
    public string Image;  // sprite key
    [RefersTo<ItemConfig>] public string? Reward;  // "item_count,..."
    public int Weight;    // how often it is found; 0 for the chest, which holds its temple's reward

    public int GetKey() => TypeId;
}

public sealed class MiningRewardConfigTable : BaseConfigTable<MiningRewardConfigTable, MiningRewardConfig>;
