using MessagePack;

namespace Kestrune.Data;

/// <summary>The stars of the star mine.</summary>
[MessagePackObject(true)]
public sealed class StarListConfig : IConfig
{
    [RefersTo<ItemConfig>] public int TypeId;  // star, also its item id
    public string StarName;
    public string StarInro;    // description
    [RefersTo<StarTypeConfig>] public int StarType;
    [RefersTo<ItemConfig>] public int ProduceId;
    [RefersTo<ItemConfig>] public int CostId;  // what upgrades are paid with
    public int MiningLevel;    // hero level from which the star yields all
    public int TimePerMining;  // seconds
    public int MaxMiningTime;
    public int ExpPerMining;
    public int UnlockLevel;    // mine level
    public int MaxLevel;

    public int GetKey() => TypeId;
}

public sealed class StarListConfigTable : BaseConfigTable<StarListConfigTable, StarListConfig>;
