using Kestrune.Client;
using Kestrune.Data;
using Kestrune.GamePlay;

namespace Kestrune.Bot;

/// <summary>Fights the league's free battle of each day, through whichever window the season opens, and saves for its hero.</summary>
internal sealed class LeagueHabit : Habit
{
    private int _fights;
    private bool _hasShopped = true;

    public override int? Module => ModuleId.League;

    private static LeagueMgr Mgr => LeagueMgr.Ins;

    public override bool Act(CampaignBot bot)
    {
        if (GameRules.GameMode is not MainGameMode { Phase: StagePhase.RoundGoing }) return false;
        if (UIRoot.GetSingleUI<LeagueBattleRewardUIView>() is { } result) Finish(result);
        else if (!_hasShopped) BuySeasonOffer();
        else if (Mgr.LeagueTickets == 0) return false;
        else if (Shows<LeagueClosingUIView>()) Mgr.RequestLeagueSeasonReward();
        else if (Shows<LeagueReadyUIView>()) Mgr.RequestLeagueSignUp();
        else if (Shows<LeagueUIView>()) Mgr.RequestNextFight(LeagueCost.Ticket, LeagueMgr.LeagueAdId);
        else Mgr.RequestLeagueSeasonState();
        // A window needs a moment to load and to ask for its ranking.
        return false;
    }

    private static bool Shows<T>() where T : UIContainer => UIRoot.GetSingleUI<T>() is { HasLoad: true };

    private void Finish(UIContainer result)
    {
        _fights++;
        result.Close(true);
        ShopMgr.Ins.RequestShopList(Shops.LeagueSeason);
        _hasShopped = false;
    }

    private void BuySeasonOffer()
    {
        _hasShopped = true;
        if (ShopMgr.Ins.GetShopDto(Shops.LeagueSeason)?.Commodities is not [{ Purchased: 0 } offer]) return;
        int price = PairText.Count(RankingMatchSeasonShopConfigTable.Ins.Find(offer.CommodityId)!.Price);
        if (ItemMgr.Ins.GetCount(ItemId.LeagueGear) >= price) ShopMgr.Ins.RequestShopBuy(Shops.LeagueSeason, offer.CommodityId, 1);
    }

    public override string? Report() => _fights == 0 ? null : $"{_fights} fights, {ItemMgr.Ins.GetCount(ItemId.LeagueGear)} gear";
}
