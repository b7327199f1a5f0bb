using MessagePack;

namespace Kestrune.Data;

/// <summary>The numbers of the league's enemies.</summary>
[MessagePackObject(true)]
public sealed class RankingMatchEnemyConfig : IConfig
{
    public int TypeId;
    public int EnemyType;  // 2 a boss, else common
    public string? name;
    [RefersTo<RankingMatchDivisionConfig>] public int Division;
    [RefersTo<EnemyConfig>] public string show;  // its look
    public string BossHP;  // health, of common enemies too
    public string Attack;
    public int AtkSpeed;   // attacks a second, times 10000
    public int MoveSpeed;  // steps of the world a second, times 10000; the rear ranks are slower (Formation)

    public int GetKey() => TypeId;

    public bool IsBoss() => EnemyType == 2;
}

public sealed class RankingMatchEnemyConfigTable : BaseConfigTable<RankingMatchEnemyConfigTable, RankingMatchEnemyConfig>;
