using MessagePack;

namespace Kestrune.Data;

/// <summary>The level of the zombie dungeon.</summary>
[MessagePackObject(true)]
public sealed class ZombieStageConfig : IConfig
{
    public int TypeId;       // stage id
    public string name;
    public int EnemyType;    // 1 common, else a boss
    public int Time;         // seconds
    [RefersTo<EnemyConfig>] public int EnemyRescId;  // its look
    public int hpRatio;      // health of each boss level past the last row, per 10000 of the one before
    public int atkRatio;     // the same for the attack
    public string SceneRsc;  // template of the place

    public int GetKey() => TypeId;

    /// <summary>A zombie that stopped growing would let one great blow pass level after level for ages.</summary>
    public string? FindFault() => hpRatio > 10000 ? null : "needs an hpRatio above 10000";
}

public sealed class ZombieStageConfigTable : BaseConfigTable<ZombieStageConfigTable, ZombieStageConfig>;
