using Google.Protobuf;
using Kestrune.Network;
using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>The ranked league as the server last told it. It never pays, grants or advances by itself.</summary>
public sealed class LeagueMgr : BaseMgr<LeagueMgr>
{
    public const int LeagueAdId = AdvertId.League;
    public const int ConstCostDiamondId = ConstantId.LeagueEntryPrices, ConstShopRefreshCost = ConstantId.LeagueRefreshPrices;
    public const int ConstFirstBattleId = ConstantId.LeagueFirstBattles;

    private static readonly string[] rankIcons =
    [
        "UIAssets/Atlas/League[liansai_ico_paiming01]", "UIAssets/Atlas/League[liansai_ico_paiming02]",
        "UIAssets/Atlas/League[liansai_ico_paiming03]", "UIAssets/Atlas/League[liansai_ico_paiming04]",
    ];

    private static readonly string[] treasureChests =
    [
        "UIAssets/Atlas/League[liansai_ico_baoxiang01]", "UIAssets/Atlas/League[liansai_ico_baoxiang02]",
        "UIAssets/Atlas/League[liansai_ico_baoxiang03]",
    ];

    /// <summary>Down, stays, up.</summary>
    private static readonly string[] RankStates =
    [
        "UIAssets/Atlas/League[liansai_bg_jiantou03]", "UIAssets/Atlas/League[liansai_bg_jiantou04]",
        "UIAssets/Atlas/League[liansai_bg_jiantou02]",
    ];

    private List<int> _costDiamond = [], _refreshCostList = [];

    /// <summary>From the level of a message to the id of its division.</summary>
    public IReadOnlyDictionary<int, int> DivisionDic { get; } =
        Enumerable.Range(0, Leagues.Divisions).ToDictionary(level => level, level => Leagues.LowestDivision + level);

    public int LeagueScoreId => ItemId.LeagueScore;
    public int LeagueGearId => ItemId.LeagueGear;
    public int LeagueDiamondId => ItemId.Diamond;
    public int LeagueActivityTypeId => Leagues.StageId;

    /// <summary>Server seconds; 0 until the activity panel has asked.</summary>
    public long LeagueStartTime { get; private set; }

    public long LeagueEndTime { get; private set; }
    public int LeagueDivision { get; private set; }
    public int LeagueGroupId { get; private set; }

    /// <summary>Free fights that are left.</summary>
    public int LeagueTickets { get; private set; }

    /// <summary>The next battle. The season's state sets it back to the division's first; only a ranking tells the true one.</summary>
    public int LeagueBattleId { get; private set; }

    public List<LeaguesPlayer> LeagueRankList { get; private set; } = [];

    /// <summary>The price of the next entry that is paid with diamonds.</summary>
    public int CostDiamond { get; private set; }

    public override void InitData()
    {
        _costDiamond = InitConfigTable.Ins.GetListValue(ConstCostDiamondId, ',');
        _refreshCostList = InitConfigTable.Ins.GetListValue(ConstShopRefreshCost, ',');
    }

    public override void AddEvent()
    {
        Listen(EventID.ROLE_ENTER_GAME, EnterGame);
        Handle(Game.LeaguesActivityInfo, LeagueActivityInfo);
        Handle(Game.LeaguesSeasonState, LeaguesSeasonState);
        Handle(Game.LeaguesSeasonSignup, LeagueSignUp);
        Handle(Game.LeaguesSeasonReward, LeagueSeasonReward);
        Handle(Game.LeaguesSeasonRankDetail, LeagueSeasonRankDetail);
        Handle(Game.LeaguesSeasonEnterFight, LeagueSeasonEnterFight);
        Handle(Game.LeaguesSeasonFightEnd, LeagueSeasonFightEnd);
    }

    public override void ResetData()
    {
        LeagueRankList = [];
        LeagueDivision = LeagueTickets = 0;
    }

    // ---- Questions

    public string GetRankIcon(int rank) => rankIcons[Math.Clamp(rank - 1, 0, rankIcons.Length - 1)];

    public string GetTreasureChest(int rank) => treasureChests[Math.Clamp(rank - 1, 0, treasureChests.Length - 1)];

    /// <param name="state">As <see cref="RankingMatchDivisionConfig.DivisionChange"/>.</param>
    public string GetRankState(int state) => RankStates[Math.Sign(state) + 1];

    public int GetFirstBattleId() => Leagues.FirstBattle(InitConfigTable.Ins, LeagueDivision);

    public int GetDailyShopRefreshCost() =>
        ShopMgr.Ins.GetShopDto(Shops.LeagueDaily) is { } shop ? Leagues.Price(_refreshCostList, shop.RefreshCount) : 0;

    /// <summary>A level that this client does not know is logged and taken for the nearest.</summary>
    public RankingMatchDivisionConfig DivisionOf(int level)
    {
        if (!DivisionDic.ContainsKey(level)) LogUtil.Error($"The league has no level {level}");
        return RankingMatchDivisionConfigTable.Ins.GetConfigItemById(DivisionDic[Math.Clamp(level, 0, Leagues.Divisions - 1)])!;
    }

    // ---- Requests

    public void RequestLeagueActivityInfo() => Send(Game.LeaguesActivityInfo, new C2SLeaguesActivityInfo());
    public void RequestLeagueSeasonState() => Send(Game.LeaguesSeasonState, new C2SLeaguesState());
    public void RequestLeagueSignUp() => Send(Game.LeaguesSeasonSignup, new C2SLeaguesSignUp());
    public void RequestLeagueSeasonReward() => Send(Game.LeaguesSeasonReward, new C2SLeaguesReward());
    public void RequestLeagueRankDetail() => Send(Game.LeaguesSeasonRankDetail, new C2SLeaguesRankDetail());

    public void RequestLeagueEnterFight(int stageId, int heroId, int costType, int adId) => Send(Game.LeaguesSeasonEnterFight,
        new C2SEnterLeaguesFight { StageId = stageId, HeroId = heroId, CostType = costType, AdId = adId });

    /// <summary>Asks for the next battle, with the hero who fights now.</summary>
    public void RequestNextFight(LeagueCost cost, int adId) =>
        RequestLeagueEnterFight(LeagueBattleId, GameRules.player!.heroEntity!.configId, (int)cost, adId);

    public void RequestLeagueFightEnd(int stageId, List<int> enemies, int state) =>
        Send(Game.LeaguesSeasonFightEnd, new C2SLeaguesFightEnd { StageId = stageId, Enemys = { enemies }, ForwardState = state });

    /// <summary>The tickets come with the ranking, and the main screen's dot needs them.</summary>
    private void EnterGame() => RequestLeagueRankDetail();

    private static void Send(Game code, IMessage request) => MessageLog.Send(nameof(LeagueMgr), code, request);

    // ---- Replies

    private void LeagueActivityInfo(ByteBuf buffer)
    {
        var reply = Read<S2CLeaguesActivityInfo>(buffer);
        (LeagueStartTime, LeagueEndTime) = (reply.LeaguesStartTime, reply.LeaguesEndTime);
        EventDispatcher.TriggerEvent(EventID.LeagueActivityInfo);
        RefreshDot();
    }

    private void LeaguesSeasonState(ByteBuf buffer)
    {
        var state = Read<S2CLeaguesState>(buffer);
        LeagueDivision = DivisionOf(state.PromotionLevel).TypeId;
        LeagueBattleId = GetFirstBattleId();
        EventDispatcher.TriggerEvent(EventID.LeagueSeasonState, state);
        // A season that began after the activity panel asked has an end that the clocks do not know yet.
        if (LeagueEndTime <= TimeUtil.ServerTime) RequestLeagueActivityInfo();
        LeagueState(state);
        RefreshDot();
    }

    /// <summary>The window that asked for the state may be gone before the answer comes.</summary>
    private static void LeagueState(S2CLeaguesState state)
    {
        switch ((SeasonProgress)state.SeasonProgress)
        {
            case SeasonProgress.NotSignedUp: UIRoot.ShowUI<LeagueReadyUIView>(); break;
            case SeasonProgress.Running: UIRoot.ShowUI<LeagueUIView>(); break;
            case SeasonProgress.Over: UIRoot.ShowUI<LeagueClosingUIView>(state); break;
        }
    }

    /// <summary>It leads into the first fight, whether its window still waits for this or not.</summary>
    private void LeagueSignUp(ByteBuf buffer)
    {
        bool success = Read<S2CLeaguesSignUp>(buffer).Success;
        EventDispatcher.TriggerEvent(EventID.LeagueSignUp, success);
        if (success) RequestNextFight(LeagueCost.Ticket, adId: 0);
        RefreshDot();
    }

    private void LeagueSeasonReward(ByteBuf buffer)
    {
        EventDispatcher.TriggerEvent(EventID.LeagueSeasonReward, Read<S2CLeaguesReward>(buffer).Success);
        RefreshDot();
    }

    private void LeagueSeasonRankDetail(ByteBuf buffer)
    {
        var detail = Read<S2CLeaguesRankDetail>(buffer);
        LeagueDivision = DivisionOf(detail.LeaguesLevel).TypeId;
        LeagueBattleId = BattleAfter(detail.CompletedStageId);
        LeagueRankList = [.. detail.RankPlayers];
        (LeagueGroupId, LeagueTickets) = (detail.LeaguesGroupId, detail.Tickets);
        CostDiamond = Leagues.Price(_costDiamond, detail.UsedDiamondTimes);
        // Each day brings a ranking, and Monday's the new season: a clock that runs must not stop at the old one's end.
        if (LeagueEndTime != 0 && detail.LeaguesEndTime > LeagueEndTime) RequestLeagueActivityInfo();
        EventDispatcher.TriggerEvent(EventID.LeagueSeasonRankDetail);
        RefreshDot();
    }

    /// <summary>A battle that this client does not know is logged and counts as none.</summary>
    private int BattleAfter(int completed) =>
        completed != 0 && RankingMatchBattleConfigTable.Ins.GetConfigItemById(completed) is { } battle
            ? battle.NextId
            : GetFirstBattleId();

    /// <summary>The entry is spent, whether its window still waits for this or not.</summary>
    private void LeagueSeasonEnterFight(ByteBuf buffer)
    {
        bool success = Read<S2CEnterLeaguesFight>(buffer).Success;
        EventDispatcher.TriggerEvent(EventID.LeagueSeasonEnterFight, success);
        if (GameRules.GameMode is MainGameMode) LeagueGameMode.EnterIf(success);
    }

    private void LeagueSeasonFightEnd(ByteBuf buffer)
    {
        var reply = Read<S2CLeaguesFightEnd>(buffer);
        EventDispatcher.TriggerEvent(EventID.LeagueSeasonFightEnd, reply);
        if (reply.ShowItems.Count > 0) UIRoot.ShowUI<LeagueBattleRewardUIView>(reply.ShowItems.ToList());
        RefreshDot();
    }

    private static void RefreshDot() => EventDispatcher.TriggerEvent(EventID.LeagueRedPointUpdate);

    private static T Read<T>(ByteBuf buffer) where T : IMessage<T>, new() => MessageLog.Read<T>("LeagueMge", buffer);
}
