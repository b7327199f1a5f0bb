namespace Kestrune.Client;

/// <summary>Who is pictured in the league's windows; no key for whom the tables do not know.</summary>
public static class LeagueFigures
{
    public static string Hero(int heroId) => HeroListConfigTable.Ins.Find(heroId)?.HeroUISpine ?? "";

    /// <summary>The last enemy of a battle.</summary>
    public static string Champion(int battleId)
    {
        if (RankingMatchBattleConfigTable.Ins.Find(battleId) is not { } battle) return "";
        if (RankingMatchEnemyConfigTable.Ins.Find(battle.Waves()[^1][^1]) is not { } enemy) return "";
        return EnemyConfigTable.Ins.Find(MathUtil.ParseInt(enemy.show))?.Resc ?? "";
    }
}
