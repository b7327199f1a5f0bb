namespace Kestrune.Driver;

/// <summary>A season that has run for two days. The week's player has his free fight left, the top one leads and has not.</summary>
internal sealed class LeagueShare : SampleShare
{
    private const int Seed = 12;

    protected override void Add(Player player, Sample sample)
    {
        var league = player.Get<League>();
        league.Division += sample.Pick(week: 1, top: Leagues.Divisions - 1);
        league.Tickets = sample.Pick(week: 1, top: 0);
        league.Pace = sample.Pick(week: 2, top: 90);

        Season season = LeagueRules.Join(player, new Random(Seed));
        season.Score = sample.Pick(week: 282, top: 12_480);
        season.WonBattle = Leagues.FirstBattle(player.Tables.Get<InitConfigTable>(), league.Division) + sample.Pick(week: 2, top: 19);
        player.Give(ItemId.LeagueGear, sample.Pick(week: 385, top: 12_345_678));
    }
}
