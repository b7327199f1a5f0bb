using MessagePack;

namespace Kestrune.Data;

/// <summary>Levels of the supplies dungeon.</summary>
[MessagePackObject(true)]
public sealed class SuppliestageConfig : IConfig
{
    public int TypeId;       // stage id
    [RefersTo<SuppliestageConfig>] public int NextStageId;
    public string StageName;
    [RefersTo<SuppliesEnemyConfig>] public string EnemyList;  // "enemy_count,...", waves joined by "|"
    public int Time;         // seconds
    public string CanRewardsValue;
    public string SceneRsc;  // template of the place

    public int GetKey() => TypeId;
}

public sealed class SuppliestageConfigTable : BaseConfigTable<SuppliestageConfigTable, SuppliestageConfig>;
