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
    public int MaxMiningTime;  // seconds of output that the store holds
    public int ExpPerMining;   // mine experience for each period, when it is gathered
    public int UnlockLevel;    // mine level
    public int MaxLevel;

    public int GetKey() => TypeId;
}

public sealed class StarListConfigTable : BaseConfigTable<StarListConfigTable, StarListConfig>
{
    public const int FirstStar = 360001;

    /// <summary>In a request to gather, for the star.</summary>
    public const int AllStars = -1;

    /// <summary>The order of the map, which is that of the pack.</summary>
    public List<int> StarList { get; } = [];

    protected override void OnAddConfig(StarListConfig config) => StarList.Add(config.TypeId);
}
