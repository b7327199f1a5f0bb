using MessagePack;

namespace Kestrune.Data;

/// <summary>Temples, dug out as a whole.</summary>
[MessagePackObject(true)]
public sealed class MiningTempleConfig : IConfig
{
    public int TypeId;
    public string Temple;  // "rows_columns"
    public string Image;   // sprite key
    [RefersTo<ItemConfig>] public string? TempleReward;  // "item_count,..."

    public int GetKey() => TypeId;
}

public sealed class MiningTempleConfigTable : BaseConfigTable<MiningTempleConfigTable, MiningTempleConfig>;
