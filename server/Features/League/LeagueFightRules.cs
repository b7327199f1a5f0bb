using Kestrune.Data;
using Kestrune.Protocol;

namespace Kestrune.Server;

/// <summary>Entries into league fights and their reports. A report counts once, for the battle that was paid for.</summary>
internal sealed class LeagueFightRules : Feature
{
    public LeagueFightRules(Rulebook rules) : base(rules)
    {
        On<C2SEnterLeaguesFight>(Game.LeaguesSeasonEnterFight, Enter, refused: _ => new S2CEnterLeaguesFight());
        On<C2SLeaguesFightEnd>(Game.LeaguesSeasonFightEnd, End, refused: _ => new S2CLeaguesFightEnd());
    }

    private RankingMatchBattleConfigTable Battles => Tables.Get<RankingMatchBattleConfigTable>();

    private S2CEnterLeaguesFight Enter(Player player, C2SEnterLeaguesFight request)
    {
        Season season = player.Get<League>().Season ?? throw new Refusal(LeagueTip.SeasonOver);
        int next = Battles.Find(season.WonBattle)?.NextId ?? Leagues.FirstBattle(Constants, player.Get<League>().Division);
        Refusal.Unless(request.StageId == next);
        // A fight that was broken off stays paid for, also over a login and a night.
        if (season.OpenBattle != next) PayEntry(player, (LeagueCost)request.CostType);
        season.OpenBattle = next;
        return new S2CEnterLeaguesFight { Success = true };
    }

    private void PayEntry(Player player, LeagueCost cost)
    {
        var league = player.Get<League>();
        switch (cost)
        {
            case LeagueCost.Ticket:
                Refusal.Unless(league.Tickets > 0, LeagueTip.NoTicket);
                league.Tickets--;
                break;
            case LeagueCost.Diamonds:
                List<int> prices = Constants.GetListValue(ConstantId.LeagueEntryPrices, ',');
                player.Pay(ItemId.Diamond, Leagues.Price(prices, league.DiamondEntries++));
                break;
            case LeagueCost.Advert:
                AdvertRules.Spend(player, AdvertId.League);
                break;
            default:
                throw new Refusal(Tip.Failed);
        }
    }

    private S2CLeaguesFightEnd End(Player player, C2SLeaguesFightEnd report)
    {
        // A fight that the season's end has overtaken is too late for the ranking, but earns its gear.
        var league = player.Get<League>();
        Season season = league.Season ?? league.LastSeason ?? throw new Refusal(LeagueTip.SeasonOver);
        if (season.OpenBattle != 0) Count(player, season, report);
        Refusal.Unless(season.LastFight?.Battle == report.StageId);

        var answer = new S2CLeaguesFightEnd { Success = true };
        if (season.LastFight is not { Score: > 0 } earned) return answer;
        int score = season == league.Season ? earned.Score : 0;
        answer.ShowItems.Add([ShowItem.Of(ItemId.LeagueScore, score), ShowItem.Of(ItemId.LeagueGear, earned.Gear)]);
        return answer;
    }

    private void Count(Player player, Season season, C2SLeaguesFightEnd report)
    {
        var outcome = (LeagueOutcome)report.ForwardState;
        Refusal.Unless(report.StageId == season.OpenBattle && Enum.IsDefined(outcome));
        RankingMatchBattleConfig battle = Battles.Find(report.StageId)!;
        List<List<int>> waves = battle.Waves();
        (int kills, int enemies) = (report.Enemys.Count, waves.Sum(wave => wave.Count));
        Refusal.Unless(CanBeKilledIn(waves, report.Enemys) && (outcome != LeagueOutcome.Win || kills == enemies));

        int Share(string whole) => MathUtil.ParseInt(whole) * kills / enemies;
        season.LastFight = new Season.Earnings(battle.TypeId, Share(battle.ScoreReward), Share(battle.GearReward));
        season.Score += season.LastFight.Score;
        season.OpenBattle = 0;
        if (outcome == LeagueOutcome.Win) season.WonBattle = battle.TypeId;
        player.Give(ItemId.LeagueGear, season.LastFight.Gear);
        player.Report(Goal.LeagueFights);
        // After a fight without a kill the client asks for nothing, and its dot would go on promising the ticket.
        // It goes before the answer: a ranking that came later would close the result's window.
        player.Push(Game.LeaguesSeasonRankDetail, LeagueRules.Detail(player));
    }

    /// <summary>Each kill is of the first wave that still stands. It strikes them from the waves.</summary>
    private static bool CanBeKilledIn(List<List<int>> waves, IEnumerable<int> kills) =>
        kills.All(kill => waves.Find(wave => wave.Count > 0)?.Remove(kill) == true);
}
