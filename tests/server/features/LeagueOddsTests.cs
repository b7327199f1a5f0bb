namespace Kestrune.Tests.Server;

/// <summary>What a week of play is worth in the league, over many groups of each division.</summary>
public class LeagueOddsTests : RuleTest
{
    private const int Groups = 300, Platinum = 3, King = 4;

    /// <param name="signUp">Days after the week began.</param>
    /// <param name="up">The share of groups that he leaves for the next division.</param>
    [Theory]
    [InlineData(0, 7, 0, Platinum, 1, 0)]    // a free win each day climbs out of every division
    [InlineData(2.3, 5, 0, 0, 0.9, 0)]       // and so does a new player who joins on a Wednesday
    [InlineData(6.6, 1, 0, King, 0, 0)]      // one win on Sunday evening keeps the place
    [InlineData(0, 1, 0, King, 0, 0)]        // as on any other day
    [InlineData(0, 0, 1, King, 0, 1)]
    public async Task Who_wins_daily_climbs_and_who_stays_away_does_not(
        double signUp, int wins, int lowest, int highest, double up, double down)
    {
        await using var client = await EnterOpen(ModuleId.League);
        Server.Clock.Now = DateTimeOffset.FromUnixTimeSeconds(Held(client, player => player.Clock.NextWeek)) + TimeSpan.FromDays(signUp);
        for (int level = lowest; level <= highest; level++)
        {
            List<int> changes = Held(client, player => Season(player, Leagues.LowestDivision + level, wins));
            double Share(int change) => (double)changes.Count(it => it == change) / Groups;
            Assert.True(up == 0 ? Share(1) == 0 : Share(1) >= up, $"{Share(1):P0} of level {level} climb");
            Assert.True(Share(-1) == down, $"{Share(-1):P0} of level {level} sink");
        }
    }

    /// <summary>How each group moves a player who won so many battles of its division.</summary>
    private static List<int> Season(Player player, int division, int wins)
    {
        player.Get<League>().Division = division;
        var battles = player.Tables.Get<RankingMatchBattleConfigTable>();
        int battle = Leagues.FirstBattle(player.Tables.Constants, division), score = 0;
        for (int i = 0; i < wins; i++, battle = battles.Find(battle)!.NextId) score += int.Parse(battles.Find(battle)!.ScoreReward);
        return [.. Enumerable.Range(0, Groups).Select(seed =>
        {
            Season season = LeagueRules.Join(player, new Random(seed));
            season.Score = score;
            return player.Tables.Get<RankingMatchDivisionConfigTable>().Find(division)!.DivisionChange[season.Rank(season.EndsAt) - 1];
        })];
    }
}
