namespace Kestrune.Client;

/// <summary>Who is pictured in the league's windows; no key for whom the tables do not know.</summary>
public static class LeagueFigures
{
    public static string Hero(int heroId) => HeroListConfigTable.Ins.Find(heroId)?.HeroUISpine ?? "";

    /// <summary>The last enemy of a battle.</summary>
    public static string Champion(int battleId) =>
        RankingMatchBattleConfigTable.Ins.Find(battleId)?.Waves()[^1][^1] is { } id && RankingMatchEnemyConfigTable.Ins.Find(id) is { } enemy
            ? EnemyConfigTable.Ins.Find(MathUtil.ParseInt(enemy.show))?.Resc ?? ""
            : "";
}
