using MessagePack;

namespace Kestrune.Data;

/// <summary>What several equal weapons become.</summary>
[MessagePackObject(true)]
public sealed class WeapnonCombineConfig : ICombineConfig
{
    [RefersTo<ItemConfig>] public int TypeId;  // weapon
    [RefersTo<ItemConfig>] public int NextID;  // the next better one, 0 for the best
    public int Cost;  // weapons used up

    public int GetKey() => TypeId;
    public (int NextId, int Cost) GetMerge() => (NextID, Cost);
}

public sealed class WeaponCombineConfigTable : BaseConfigTable<WeaponCombineConfigTable, WeapnonCombineConfig>;
