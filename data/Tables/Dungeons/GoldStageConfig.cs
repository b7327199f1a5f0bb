using MessagePack;

namespace Kestrune.Data;

/// <summary>Levels of the gold dungeon.</summary>
[MessagePackObject(true)]
public sealed class GoldStageConfig : IConfig
{
    public int TypeId;       // stage id
    [RefersTo<GoldStageConfig>] public int NextStageId;
    public string StageName;
    [RefersTo<GoldEnemyConfig>] public string EnemyList;  // its one enemy
    public int Time;         // seconds
    public string CoinRewardsValue;
    public string SceneRsc;  // template of the place

    public int GetKey() => TypeId;
}

public sealed class GoldStageConfigTable : BaseConfigTable<GoldStageConfigTable, GoldStageConfig>;
