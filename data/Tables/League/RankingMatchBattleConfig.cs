using MessagePack;

namespace Kestrune.Data;

/// <summary>The battles of the league, in a chain.</summary>
[MessagePackObject(true)]
public sealed class RankingMatchBattleConfig : IConfig
{
    public int TypeId;
    [RefersTo<RankingMatchBattleConfig>] public int NextId;
    public int IsActivity;
    public string StageName;
    [RefersTo<RankingMatchDivisionConfig>] public int Division;
    public int level;
    [RefersTo<RankingMatchEnemyConfig>] public string Wave;  // "enemy_count" joined by "|", waves joined by ","
    public string? ScoreReward;
    public string? GearReward;

    public int GetKey() => TypeId;
}

public sealed class RankingMatchBattleConfigTable : BaseConfigTable<RankingMatchBattleConfigTable, RankingMatchBattleConfig>;
