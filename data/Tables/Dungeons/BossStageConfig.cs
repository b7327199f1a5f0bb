using MessagePack;

namespace Kestrune.Data;

/// <summary>Levels of the boss dungeon.</summary>
[MessagePackObject(true)]
public sealed class BossStageConfig : IConfig
{
    public int TypeId;       // stage id
    [RefersTo<BossStageConfig>] public int NextStageId;
    public string StageName;
    [RefersTo<BossEnemyConfig>] public string EnemyList;  // "enemy_count,...", waves joined by "|"
    public int Time;         // seconds
    public int DiamondRewardsValue;
    public string SceneRsc;  // template of the place

    public int GetKey() => TypeId;
}

public sealed class BossStageConfigTable : BaseConfigTable<BossStageConfigTable, BossStageConfig>;
