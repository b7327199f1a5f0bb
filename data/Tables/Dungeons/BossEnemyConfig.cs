/*
 * Stores the enemies that BossStageConfig.EnemyList names, with fields and key inherited from
 * WaveEnemyConfig.
 */
using MessagePack;

namespace Kestrune.Data;

/// <summary>Enemies of the boss dungeon.</summary>
[MessagePackObject(true)]
public sealed class BossEnemyConfig : WaveEnemyConfig;

public sealed class BossEnemyConfigTable : BaseConfigTable<BossEnemyConfigTable, BossEnemyConfig>;
