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

    /// <summary>He played the week before as he plays this one, so his rivals are as keen as he.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(4)]  // with every advert
    public async Task The_first_place_is_open_until_Sunday(int winsADay)
    {
        await using var client = await EnterOpen(ModuleId.League);
        for (int level = 0; level <= King; level++)
        {
            int division = Leagues.LowestDivision + level;
            int ScoreAfter(int days) => Held(client, player => ScoreOf(player, division, days * winsADay));
            Server.Clock.Now = DateTimeOffset.FromUnixTimeSeconds(Held(client, player => player.Clock.NextWeek));
            Held(client, player =>
            {
                player.Get<League>().Division = division;
                return LeagueRules.Join(player, Random.Shared).Score = ScoreAfter(7);
            });
            Server.Clock.Now += TimeSpan.FromDays(7);
            await client.Ask<S2CLeaguesState>(Game.LeaguesSeasonState, new C2SLeaguesState());

            double Leads(int score, int day = 7) => Held(client, player =>
            {
                player.Get<League>().Division = division;
                return AllGroups(player, score).Count(season => season.Rank(season.EndsAt - (7 - day) * (int)TimeSpan.SecondsPerDay) == 1);
            }) / (double)Groups;
            Assert.InRange(Leads(ScoreAfter(6), day: 6), 0.1, 0.6);
            Assert.InRange(Leads(ScoreAfter(7)), 0.25, 0.75);
            Assert.InRange(Leads(ScoreAfter(6)), 0, 0.05);  // he rests on Sunday
            Assert.InRange(Leads(ScoreAfter(8)), 0.9, 1);   // or fights twice as much
        }
    }

    private static int ScoreOf(Player player, int division, int wins)
    {
        var battles = player.Tables.Get<RankingMatchBattleConfigTable>();
        int battle = Leagues.FirstBattle(player.Tables.Constants, division), score = 0;
        for (int i = 0; i < wins; i++, battle = battles.Find(battle)!.NextId) score += int.Parse(battles.Find(battle)!.ScoreReward);
        return score;
    }

    /// <summary>How each group moves a player who won so many battles of its division.</summary>
    private static List<int> Season(Player player, int division, int wins)
    {
        player.Get<League>().Division = division;
        int score = ScoreOf(player, division, wins);
        return [.. AllGroups(player, score).Select(season =>
            player.Tables.Get<RankingMatchDivisionConfigTable>().Find(division)!.DivisionChange[season.Rank(season.EndsAt) - 1])];
    }

    private static IEnumerable<Season> AllGroups(Player player, int score) => Enumerable.Range(0, Groups).Select(seed =>
    {
        Season season = LeagueRules.Join(player, new Random(seed));
        season.Score = score;
        return season;
    });
}
