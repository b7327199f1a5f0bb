using MessagePack;

namespace Kestrune.Data;

/// <summary>What several equal armours become.</summary>
[MessagePackObject(true)]
public sealed class ArmorCombineConfig : ICombineConfig
{
    [RefersTo<ItemConfig>] public int TypeId;  // armour
    [RefersTo<ItemConfig>] public int NextID;  // the next better one, 0 for the best
    public int Cost;  // armours used up

    public int GetKey() => TypeId;
    public (int NextId, int Cost) GetMerge() => (NextID, Cost);
}

public sealed class ArmorCombineConfigTable : BaseConfigTable<ArmorCombineConfigTable, ArmorCombineConfig>;
