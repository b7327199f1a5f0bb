using MessagePack;

namespace Kestrune.Data;

/// <summary>Layouts of a piece of the mine.</summary>
[MessagePackObject(true)]
public sealed class MiningMapConfig : IConfig
{
    public int TypeId;
    public int IsDefault;
    public List<int> BlockBase;  // 36 cells: 0 dug, 1 earth, 2 stone, 4 temple
    public string? DefaultReward;

    public int GetKey() => TypeId;
}

public sealed class MiningMapConfigTable : BaseConfigTable<MiningMapConfigTable, MiningMapConfig>;
