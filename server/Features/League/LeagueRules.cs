/*
 * Moves a player through the league's weekly cycle. SignUp calls Join, which creates the Season
 * with its made-up rivals; on a new day Settle turns a season past its end into a Result and a new
 * division, and keeps the season itself as LastSeason. Collect pays out that Result, and only then
 * may he sign up again. All of this state is in the League part, which the fight rules also
 * change. Rivals' scores follow from the clock, so a ranking is computed whenever it is asked for
 * and not stored.
 */
using Kestrune.Data;
using Kestrune.Protocol;

namespace Kestrune.Server;

/// <summary>
/// The league's seasons: sign-up, ranking and result. A season is a week of the calendar; weeks for which a player did not
/// sign up leave his division alone.
/// </summary>
internal sealed class LeagueRules : Feature
{
    /// <summary>A group's number is only shown.</summary>
    private const int FirstGroup = 100, LastGroup = 999;

    public LeagueRules(Rulebook rules) : base(rules)
    {
        // The current week, reckoned back from its end.
        On<C2SLeaguesActivityInfo>(Game.LeaguesActivityInfo, (_, _) =>
            new S2CLeaguesActivityInfo { LeaguesStartTime = Clock.NextWeek - Season.Seconds, LeaguesEndTime = Clock.NextWeek });
        On<C2SLeaguesState>(Game.LeaguesSeasonState, (player, _) => State(player));
        On<C2SLeaguesRankDetail>(Game.LeaguesSeasonRankDetail, (player, _) => Detail(player));
        On<C2SLeaguesSignUp>(Game.LeaguesSeasonSignup, (player, _) => SignUp(player), refused: _ => new S2CLeaguesSignUp());
        On<C2SLeaguesReward>(Game.LeaguesSeasonReward, (player, _) => Collect(player), refused: _ => new S2CLeaguesReward());
        // Settle is registered ahead of BeginDay, whose pushed detail is meant to show the state
        // after a finished season was closed.
        OnNewDay(Settle);
        OnNewDay(BeginDay);
        // His division may have gone from the tables.
        AtLogin(player => player.Get<League>().Division = Row(player.Get<League>().Division).TypeId);
    }

    /// <summary>
    /// Without a season the group, the stage and the ranking are empty, but division, tickets and
    /// entries are still filled in.
    /// </summary>
    public static S2CLeaguesRankDetail Detail(Player player)
    {
        var league = player.Get<League>();
        return new S2CLeaguesRankDetail
        {
            LeaguesGroupId = league.Season?.Group ?? 0,
            LeaguesLevel = LevelOf(league.Division),
            LeaguesEndTime = player.Clock.NextWeek,
            CompletedStageId = league.Season?.WonBattle ?? 0,
            RankPlayers = { league.Season is { } season ? Ranking(player, season) : [] },
            // An entry that was paid for and never fought out costs nothing more, so no price must be shown for it.
            Tickets = Math.Max(league.Tickets, league.Season?.OpenBattle > 0 ? 1 : 0),
            UsedDiamondTimes = league.DiamondEntries,
        };
    }

    /// <summary>Puts the player into a new group of his division.</summary>
    public static Season Join(Player player, Random chance)
    {
        var league = player.Get<League>();
        // The last day brings a whole day's fights, however late it is.
        double days = Math.Max(1, (player.Clock.NextWeek - player.Clock.Now) / (double)TimeSpan.SecondsPerDay);
        // Days and Pace together tell the rivals what to expect of him: with 216000 seconds left
        // he has 2.5 days, and at a pace of 2 that makes 5 first victories. With an hour left,
        // Days is 1. The upper bound of Next is exclusive, hence the added one for the group.
        return league.Season = new Season
        {
            Group = chance.Next(FirstGroup, LastGroup + 1),
            EndsAt = player.Clock.NextWeek,
            Days = days,
            Rivals = Rival.Draw(chance, LevelOf(league.Division), FirstVictory(player.Tables, league.Division), league.Pace * days,
                player.Tables.Get<HeroListConfigTable>().AllHeroIds),
        };
    }

    /// <summary>What the first victory in a division scores.</summary>
    private static int FirstVictory(ConfigTables tables, int division) => MathUtil.ParseInt(
        tables.Get<RankingMatchBattleConfigTable>().Find(Leagues.FirstBattle(tables.Constants, division))!.ScoreReward);

    private static List<LeaguesPlayer> Ranking(Player player, Season season)
    {
        int now = player.Clock.Now;
        List<LeaguesPlayer> ranking = [.. season.Rivals
            .Select(rival => new LeaguesPlayer { Name = rival.Name, HeroId = rival.HeroId, Score = season.ScoreOf(rival, now) })
            .OrderByDescending(entry => entry.Score)];
        // The rivals are sorted without him, then he is put in at the place that Rank gives, which
        // counts from 1. At rank 3 he goes to index 2.
        ranking.Insert(season.Rank(now) - 1, OwnEntry(player, season.Rank(now), season.Score));
        // Numbered only after he is in, because everyone behind him has moved down by one.
        for (int i = 0; i < ranking.Count; i++) ranking[i].Rank = i + 1;
        return ranking;
    }

    private static LeaguesPlayer OwnEntry(Player player, int rank, int score) => new()
    {
        Rank = rank, Score = score, PlayerId = player.Id, Name = Profile.NameOf(player.Id), HeroId = player.Get<Heroes>().InUse,
    };

    /// <summary>
    /// The client's levels start at 0 for the lowest division.
    /// </summary>
    private static int LevelOf(int division) => division - Leagues.LowestDivision;

    private RankingMatchDivisionConfig Row(int division) => Tables.Get<RankingMatchDivisionConfigTable>().FindOrBelow(division);

    private IEnumerable<ShowItem> Chest(SeasonResult result) =>
        Row(result.Division).Chest(result.Rank).Select(item => ShowItem.Of(item.Id, item.Count));

    private S2CLeaguesState State(Player player)
    {
        var league = player.Get<League>();
        var state = new S2CLeaguesState
        {
            SeasonProgress = (int)(league.Result != null ? SeasonProgress.Over
                : league.Season != null ? SeasonProgress.Running
                : SeasonProgress.NotSignedUp),
            PromotionLevel = LevelOf(league.Division),
        };
        if (league.Result is not { } result) return state;
        // The division in which the season was played. PromotionLevel above is already the one
        // that Settle moved him to.
        state.LastSeasonLevel = LevelOf(Row(result.Division).TypeId);
        state.LastSeasonPlayerInfo = OwnEntry(player, result.Rank, result.Score);
        state.SeasonReward.AddRange(Chest(result));
        return state;
    }

    private S2CLeaguesSignUp SignUp(Player player)
    {
        player.Require(ModuleId.League);
        var league = player.Get<League>();
        Refusal.Unless(league.Season == null, LeagueTip.SignedUp);
        // Settle overwrites Result, so a new season with an old chest still waiting could cost him
        // that chest.
        Refusal.Unless(league.Result == null, LeagueTip.ResultWaits);
        Season season = Join(player, Chance);
        // An entry that the last season's end left unfought is the new one's first.
        if (league.LastSeason?.OpenBattle > 0) season.OpenBattle = Leagues.FirstBattle(Constants, league.Division);
        // Only after its open battle has been carried over, as that is read from here.
        league.LastSeason = null;
        // Tops up to a day's tickets without adding to them: 0 becomes 1, and 1 stays 1.
        league.Tickets = Math.Max(league.Tickets, League.TicketsADay);
        return new S2CLeaguesSignUp { Success = true };
    }

    private S2CLeaguesReward Collect(Player player)
    {
        var league = player.Get<League>();
        Refusal.Unless(league.Result != null, Tip.AlreadyTaken);
        player.Give(Chest(league.Result));
        // Clearing it makes a second request fail with AlreadyTaken and opens the next sign-up.
        league.Result = null;
        return new S2CLeaguesReward { Success = true };
    }

    /// <summary>The place is the one at the season's end, however long ago that was.</summary>
    private void Settle(Player player)
    {
        var league = player.Get<League>();
        // A season that ends at this very second counts as over. Players without one, or in the
        // middle of one, are left as they are.
        if (league.Season is not { } season || Clock.Now < season.EndsAt) return;
        RankingMatchDivisionConfig division = Row(league.Division);
        // Ranked at EndsAt and not now, because the rivals' scores go on growing with the clock.
        league.Result = new SeasonResult(division.TypeId, season.Rank(season.EndsAt), season.Score);
        league.Division = division.DivisionAfter(league.Result.Rank);
        // First victories a day, measured in the division he played in, not the one he has just
        // moved to. A score of 600 over 3 days, with 100 for a first victory, gives 2. Join uses
        // it to set the next rivals.
        league.Pace = (double)season.Score / FirstVictory(Tables, division.TypeId) / season.Days;
        (league.LastSeason, league.Season) = (season, null);
    }

    /// <summary>
    /// Tickets are set, not added, so unused ones do not pile up, and the diamond price starts
    /// again from its first step.
    /// </summary>
    private static void BeginDay(Player player)
    {
        if (!player.IsOpen(ModuleId.League)) return;
        var league = player.Get<League>();
        (league.Tickets, league.DiamondEntries) = (League.TicketsADay, 0);
        player.Push(Game.LeaguesSeasonRankDetail, Detail(player));
    }
}
