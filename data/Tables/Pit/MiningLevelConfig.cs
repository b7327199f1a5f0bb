using MessagePack;

namespace Kestrune.Data;

/// <summary>Levels of the star mine.</summary>
[MessagePackObject(true)]
public sealed class MiningLevelConfig : IConfig
{
    public int TypeId;       // mine level
    public int Exp;          // to the next level, 0 at the top
    [RefersTo<ItemConfig>] public int ItemId;  // reward for reaching it
    public int Value;
    public int MiningBonus;  // more plunder, per 10000

    public int GetKey() => TypeId;
}

public sealed class MiningLevelConfigTable : BaseConfigTable<MiningLevelConfigTable, MiningLevelConfig>;
