/*
 * Separates the enemies that SuppliestageConfig.EnemyList names from the boss dungeon's, though
 * both inherit WaveEnemyConfig's fields.
 */
using MessagePack;

namespace Kestrune.Data;

/// <summary>Enemies of the supplies dungeon.</summary>
[MessagePackObject(true)]
public sealed class SuppliesEnemyConfig : WaveEnemyConfig;

public sealed class SuppliesEnemyConfigTable : BaseConfigTable<SuppliesEnemyConfigTable, SuppliesEnemyConfig>;
