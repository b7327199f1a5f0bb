using Kestrune.Client;
using Kestrune.Data;
using Kestrune.GameEvent;
using Kestrune.GamePlay;
using Kestrune.Protocol;

namespace Kestrune.Bot;

/// <summary>
/// Joins every season and fights for the day's ticket, for adverts, and once for diamonds. Spends the gear that the season's
/// offer leaves.
/// </summary>
internal sealed class LeagueHabit : Habit
{
    /// <summary>About the price of the next season's offer.</summary>
    private const int GearKept = 450;

    /// <summary>The price of a day's first extra fight.</summary>
    private const int MostDiamonds = 100;

    private int _fights;

    public override int? Module => ModuleId.League;

    private static LeagueMgr Mgr => LeagueMgr.Ins;

    public override bool Act(CampaignBot bot)
    {
        if (GameRules.GameMode is not MainGameMode { Phase: StagePhase.RoundGoing }) return false;
        if (Mgr.LeagueTickets == 0) return FightAgain(bot);
        if (!SavesForSeasonOffer(bot)) BuyDailyGoods(bot);
        Fight(bot, LeagueCost.Ticket);
        return true;
    }

    private bool FightAgain(CampaignBot bot)
    {
        if (bot.Adverts.Watch(LeagueMgr.LeagueAdId, () => Fight(bot, LeagueCost.Advert))) return true;
        if (Mgr.CostDiamond > MostDiamonds || !PlayerMgr.Ins.EnoughDiamond(Mgr.CostDiamond)) return false;
        Fight(bot, LeagueCost.Diamonds);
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
        // The ranking tells what is left of the tickets, and the next price.
        Mgr.RequestLeagueRankDetail();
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

    private static bool SavesForSeasonOffer(CampaignBot bot) => Unsold(bot, Shops.LeagueSeason) is [var offer]
        && !Buy(bot, Shops.LeagueSeason, offer, RankingMatchSeasonShopConfigTable.Ins.Find(offer)!.Price, kept: 0);

    /// <summary>With gear to spare he also has a look at new goods, as long as that is free.</summary>
    private static void BuyDailyGoods(CampaignBot bot)
    {
        foreach (int goods in Unsold(bot, Shops.LeagueDaily))
            Buy(bot, Shops.LeagueDaily, goods, RankingMatchShopItemConfigTable.Ins.Find(goods)!.Price, GearKept);
        if (ItemMgr.Ins.GetCount(ItemId.LeagueGear) <= GearKept || Mgr.GetDailyShopRefreshCost() > 0) return;
        ShopMgr.Ins.RequestRefreshShop(Shops.LeagueDaily);
        BuyDailyGoods(bot);
    }

    private static List<int> Unsold(CampaignBot bot, int shop)
    {
        ShopMgr.Ins.RequestShopList(shop);
        bot.Game.AwaitAnswers();
        return [.. ShopMgr.Ins.GetShopDto(shop)!.Commodities.Where(goods => goods.Purchased == 0).Select(goods => goods.CommodityId)];
    }

    private static bool Buy(CampaignBot bot, int shop, int goods, string price, int kept)
    {
        if (ItemMgr.Ins.GetCount(ItemId.LeagueGear) < PairText.Count(price) + kept) return false;
        ShopMgr.Ins.RequestShopBuy(shop, goods, 1);
        bot.Game.AwaitAnswers();
        return true;
    }

    public override string? Report() => _fights == 0 ? null
        : $"{_fights} fights; battle {Mgr.LeagueBattleId}, {ItemMgr.Ins.GetCount(ItemId.LeagueGear)} gear";

    public override Promise AfterMonth() =>
        new("the lowest division is left behind", Mgr.LeagueDivision > Leagues.LowestDivision, $"battle {Mgr.LeagueBattleId}");
}
