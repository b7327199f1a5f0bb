using MessagePack;

namespace Kestrune.Data;

/// <summary>Layouts of a piece of the mine.</summary>
[MessagePackObject(true)]
public sealed class MiningMapConfig : IConfig
{
    public int TypeId;
    public int IsDefault;        // 1: the layout with which every pit begins
    public List<int> BlockBase;  // 36 cells: 0 dug, 1 earth, 2 stone
    [RefersTo<ItemConfig>] public string? DefaultReward;  // "item_count,..." that plain earth pays; stone pays twice as much

    public int GetKey() => TypeId;
}

public sealed class MiningMapConfigTable : BaseConfigTable<MiningMapConfigTable, MiningMapConfig>;
