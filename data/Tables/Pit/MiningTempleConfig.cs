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

    /// <summary>No cells at all where the text is no size.</summary>
    public (int Rows, int Columns) GetSize() => PairText.Read(Temple) ?? (0, 0);
}

public sealed class MiningTempleConfigTable : BaseConfigTable<MiningTempleConfigTable, MiningTempleConfig>;
