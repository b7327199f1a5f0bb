using Kestrune.Client;
using Kestrune.Data;
using Kestrune.GameEvent;
using Kestrune.GamePlay;
using Kestrune.Protocol;

namespace Kestrune.Bot;

/// <summary>Joins every season, fights for its ticket and its adverts, and saves the gear for the season's offer.</summary>
internal sealed class LeagueHabit : Habit
{
    private int _fights;

    public override int? Module => ModuleId.League;

    private static LeagueMgr Mgr => LeagueMgr.Ins;

    public override bool Act(CampaignBot bot)
    {
        if (GameRules.GameMode is not MainGameMode { Phase: StagePhase.RoundGoing }) return false;
        if (Mgr.LeagueTickets == 0) return bot.Adverts.Watch(LeagueMgr.LeagueAdId, () => Fight(bot, LeagueCost.Advert));
        BuySeasonOffer(bot);
        Fight(bot, LeagueCost.Ticket);
        return true;
    }

    private void Fight(CampaignBot bot, LeagueCost cost)
    {
        SeasonProgress progress = AskProgress(bot);
        if (progress == SeasonProgress.Over) Mgr.RequestLeagueSeasonReward();
        if (progress != SeasonProgress.Running) Mgr.RequestLeagueSignUp();
        Mgr.RequestLeagueRankDetail();
        bot.Game.AwaitAnswers();
        Mgr.RequestNextFight(cost, LeagueMgr.LeagueAdId);
        bot.Game.AwaitAnswers();
        LeagueGameMode.EnterIf(accepted: true);
        _fights++;
    }

    /// <summary>The window that the answer opens is closed, or it would take every step a second time.</summary>
    private static SeasonProgress AskProgress(CampaignBot bot)
    {
        var progress = SeasonProgress.Running;
        Action<S2CLeaguesState> hear = state => progress = (SeasonProgress)state.SeasonProgress;
        EventDispatcher.AddEventListener(EventID.LeagueSeasonState, hear);
        Mgr.RequestLeagueSeasonState();
        bot.Game.AwaitAnswers();
        EventDispatcher.RemoveEventListener(EventID.LeagueSeasonState, hear);
        UIRoot.CloseSingleUI<LeagueClosingUIView>(true);
        UIRoot.CloseSingleUI<LeagueReadyUIView>(true);
        UIRoot.CloseSingleUI<LeagueUIView>(true);
        return progress;
    }

    private static void BuySeasonOffer(CampaignBot bot)
    {
        ShopMgr.Ins.RequestShopList(Shops.LeagueSeason);
        bot.Game.AwaitAnswers();
        if (ShopMgr.Ins.GetShopDto(Shops.LeagueSeason)?.Commodities is not [{ Purchased: 0 } offer]) return;
        int price = PairText.Count(RankingMatchSeasonShopConfigTable.Ins.Find(offer.CommodityId)!.Price);
        if (ItemMgr.Ins.GetCount(ItemId.LeagueGear) >= price) ShopMgr.Ins.RequestShopBuy(Shops.LeagueSeason, offer.CommodityId, 1);
    }

    public override string? Report() => _fights == 0 ? null
        : $"{_fights} fights; battle {Mgr.LeagueBattleId}, {ItemMgr.Ins.GetCount(ItemId.LeagueGear)} gear";

    public override Promise AfterMonth() =>
        new("the league's lowest division is left behind", Mgr.LeagueDivision > Leagues.LowestDivision, $"battle {Mgr.LeagueBattleId}");
}
