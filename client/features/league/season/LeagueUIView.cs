/*
 * Shows the ranking of the player's league group and starts the next fight for a ticket, diamonds
 * or an advert. Open only asks for the ranking; RefreshRankUi runs on each LeagueSeasonRankDetail
 * event and fills the board, or reacts to a missing group. The three start buttons meet in
 * RequestEnterFight, where _busy lets one request through at a time. The LeagueSeasonEnterFight
 * event then closes the window or frees the buttons.
 */
using Kestrune.Protocol;

namespace Kestrune.Client;

public sealed class LeagueUIBingding : BaseUIBinding
{
    public RectTransform window = null!;
    public GameObject standing = null!, board = null!, waiting = null!, noGroup = null!;
    public IconImage leagueIcon = null!;
    public Text title = null!, leagueName = null!, leagueId = null!, leagueTicketsTxt = null!, ownPlace = null!;
    public FigureImage[] winners = null!;
    public FigureImage nextChampion = null!;
    public ScrollViewNevigation ranking = null!;
    public LeagueItem LeagueRankItems = null!;
    public FlagButton leagueBtn = null!, diamondBtn = null!, adBtn = null!;
}

/// <summary>The ranking of the player's group, and the three ways into the next fight.</summary>
public sealed class LeagueUIView : BaseUI<LeagueUIBingding>
{
    private readonly BusyFlag _busy = new();

    protected override string _resKey => "UIAssets/League/LeagueUIView";

    private static LeagueMgr Mgr => LeagueMgr.Ins;

    /// <summary>Until the ranking has come the next battle is not known, so no start button shows.</summary>
    protected override void Open(object[] args)
    {
        ShowBoard(false);
        Curtain.Cover(_uib.standing);
        Curtain.Cover(_uib.board);
        Mgr.RequestLeagueRankDetail();
        Enter(_uib.window);
    }

    protected override void AddEvent()
    {
        ListenToFlags(OnButton);
        Listen(EventID.LeagueSeasonRankDetail, RefreshRankUi);
        Listen<bool>(EventID.LeagueSeasonEnterFight, EnterFight);
    }

    private void ShowBoard(bool show)
    {
        _uib.standing.SetActive(show);
        _uib.board.SetActive(show);
        _uib.waiting.SetActive(!show);
        // Cleared in either case; only RefreshRankUi turns it on, after an answer without a full
        // group.
        _uib.noGroup.SetActive(false);
    }

    private void RefreshRankUi()
    {
        // A ranking that does not have exactly GroupSize entries is not drawn. If the board was
        // already up, the window closes and asks for the season's state; otherwise it stays and
        // shows noGroup.
        if (Mgr.LeagueRankList.Count != Leagues.GroupSize)
        {
            LogUtil.Debug("League rank 数量不符合！");
            if (_uib.board.ActiveSelf) GiveWayToResult();
            // The season has ended on the way to this window: there is nothing to wait for.
            else _uib.noGroup.SetActive(true);
            _uib.waiting.SetActive(false);
            return;
        }
        // Must be read before ShowBoard(true), after which the board is active in any case.
        bool isFirst = !_uib.board.ActiveSelf;
        ShowBoard(true);
        RankingMatchDivisionConfig division = RankingMatchDivisionConfigTable.Ins.GetConfigItemById(Mgr.LeagueDivision)!;
        _uib.leagueIcon.SetIconKey(division.DivisionImage);
        _uib.leagueName.Content = $"{division.Division}联赛";
        _uib.leagueId.Content = $"#{Mgr.LeagueGroupId}";
        // Zip ends with the shorter side, so the pictures get the first entries of the list, one
        // each.
        foreach ((FigureImage figure, LeaguesPlayer winner) in _uib.winners.Zip(Mgr.LeagueRankList))
            figure.Figure = LeagueFigures.Hero(winner.HeroId);
        LeagueItem? own = null;
        _uib.LeagueRankItems.ShowRows(Mgr.LeagueRankList, (row, entry) =>
        {
            row.Refresh(entry, division);
            // The list rolls to his own row at once.
            if (isFirst) Curtain.Cover(row.GameObject);
            // IsOwn depends on the entry that Refresh has just stored, so it is asked afterwards.
            if (row.IsOwn) own = row;
        });
        // A ranking without the player leaves the previous text and scroll position alone.
        if (own != null) ShowOwnPlace(own);
        ShowEntry();
    }

    /// <summary>The season has ended while its ranking was shown.</summary>
    private void GiveWayToResult()
    {
        // The shop is opened from this window and may still be up, so it is closed along with it.
        UIRoot.CloseSingleUI<LeagueShopUIView>(true);
        Close(true);
        Mgr.RequestLeagueSeasonState();
    }

    private void ShowOwnPlace(LeagueItem row)
    {
        // Uses the change that Refresh worked out for the row, so the text agrees with the arrow
        // shown there.
        string zone = row.DivisionChange switch { > 0 => "晋级区", 0 => "保持段位", _ => "降级区" };
        _uib.ownPlace.Content = $"我的排名 {row.PlayerInfo.Rank} · {zone}";
        // New rows have no place to scroll to yet.
        LayoutSystem.Update();
        _uib.ranking.Nevigate(row.Rect);
    }

    private void ShowEntry()
    {
        _uib.title.Content = RankingMatchBattleConfigTable.Ins.GetConfigItemById(Mgr.LeagueBattleId)?.StageName ?? "";
        _uib.nextChampion.Figure = LeagueFigures.Champion(Mgr.LeagueBattleId);
        // A ticket hides the other two ways. With none the text reads "0/1", the diamond button
        // shows, and the advert button joins it only if there is data for the advert.
        bool hasTicket = Mgr.LeagueTickets >= 1;
        _uib.leagueBtn.GameObject.SetActive(hasTicket);
        _uib.diamondBtn.GameObject.SetActive(!hasTicket);
        _uib.adBtn.GameObject.SetActive(!hasTicket && AdMgr.Ins.GetAdInfo(LeagueMgr.LeagueAdId) != null);
        _uib.leagueTicketsTxt.Content = $"{Mgr.LeagueTickets}/1";
        _uib.diamondBtn.ShowPrice(Mgr.LeagueDiamondId, Mgr.CostDiamond);
    }

    private void OnButton(string flag, GameObject button)
    {
        switch (flag)
        {
            case "StartLeague": RequestEnterFight(LeagueCost.Ticket); break;
            case "StartDiamond": RequestEnterFight(LeagueCost.Diamonds); break;
            // Checked here as well as in RequestEnterFight, which is only reached after the
            // advert. Without it a player could watch one while another request is running, and
            // get nothing for it.
            case "StartAd" when _busy.State == 0: WatchAdvert(); break;
            case "OpenShop": UIRoot.ShowUI<LeagueShopUIView>(); break;
            case "Hongdian": UIRoot.ShowUI<LeagueTipUIView>(); break;
            case "Close": Shrink(_uib.window); break;
        }
    }

    private void WatchAdvert()
    {
        // The fight is requested from the callback of Watch and not at once. With no uses left the
        // player only gets a notice.
        if (AdMgr.Ins.UsesLeft(LeagueMgr.LeagueAdId) < 1) Asking.Tell("广告次数不足~");
        else AdMgr.Ins.Watch(LeagueMgr.LeagueAdId, () => RequestEnterFight(LeagueCost.Advert));
    }

    private void RequestEnterFight(LeagueCost cost)
    {
        // A tap on a second start button is dropped while the first request is unanswered, so a
        // fight is not paid for twice.
        if (_busy.State != 0) return;
        _busy.State = 1;
        Mgr.RequestNextFight(cost, LeagueMgr.LeagueAdId);
    }

    private void EnterFight(bool success)
    {
        // A success leaves the flag set, as the window goes; a refusal clears it so that the
        // player can try again.
        if (success) Close(true);
        else _busy.State = 0;
    }
}
