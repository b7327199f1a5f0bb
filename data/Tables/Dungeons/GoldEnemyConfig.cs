using MessagePack;

namespace Kestrune.Data;

/// <summary>Enemies of the gold dungeon.</summary>
[MessagePackObject(true)]
public sealed class GoldEnemyConfig : IConfig
{
    public int TypeId;
    public int EnemyType;  // 1 common, else a boss
    public string HP;
    public int MoveSpeed;
    [RefersTo<EnemyConfig>] public int EnemyRescId;  // its look

    public int GetKey() => TypeId;
}

public sealed class GoldEnemyConfigTable : BaseConfigTable<GoldEnemyConfigTable, GoldEnemyConfig>;
