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
    public string ScoreReward;  // for all kills; fewer earn their share
    public string GearReward;   // likewise

    public int GetKey() => TypeId;

    /// <summary>The enemies of each wave, one id a head, in the order in which they appear.</summary>
    public List<List<int>> Waves() => [.. Wave.Split(',').Select(wave =>
        PairText.Parse(wave.Replace('|', ',')).SelectMany(entry => Enumerable.Repeat(entry.Id, entry.Count)).ToList())];

    public string? FindFault() => Waves().Any(wave => wave.Count == 0) ? "a wave without enemies would never end"
        : NextId == 0 ? "the last battle of a division names itself as NextId"
        : null;
}

public sealed class RankingMatchBattleConfigTable : BaseConfigTable<RankingMatchBattleConfigTable, RankingMatchBattleConfig>;
