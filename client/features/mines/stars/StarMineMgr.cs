/*
 * Keeps the client's picture of the star mine: a record per star, the mine's level and the window
 * of the speed-up. Requests only send; state changes when a reply arrives, is stored and is then
 * announced by an event, so listeners can read the new values here. Changes to single stars pass
 * through Replace, while AckStarMineInfo stores the whole mine at once. Update watches for the
 * window's end and reports it until the server sends another window.
 */
using Kestrune.Network;
using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>The star mine. Made by the first of its views, not at the start. A star's record is replaced, never changed.</summary>
public sealed class StarMineMgr : BaseMgr<StarMineMgr>
{
    public const int StarMineQuestType = QuestSource.StarMine;
    public const int MineAccelerateAdId = AdvertId.StarMineSpeedUp;
    public const int FirstStarId = StarListConfigTable.FirstStar;

    /// <summary>
    /// The pause between two reports of the same window's end.
    /// </summary>
    private const double FinishRetrySeconds = 5;

    /// <summary>The end of the window that was last reported to the server, and when.</summary>
    private (int StopTime, double At) _finishSent;

    /// <summary>
    /// Star records by star id. Empty until the first AckStarMineInfo, so the questions below
    /// answer 0 before that.
    /// </summary>
    public Dictionary<int, StarDto> StarInfos { get; } = [];
    public int MineLevel { get; private set; } = 1;
    public int MineExp { get; private set; }

    /// <summary>The speed-up's window in server time; without one the stop time is 0.</summary>
    public int AccelerateStartTime { get; private set; }
    public int AccelerateStopTime { get; private set; }

    /// <summary>
    /// Stays true after the end until the server sends a new window or 0. The first test keeps a
    /// missing window from counting as ended.
    /// </summary>
    private bool HasWindowEnded => AccelerateStopTime > 0 && TimeUtil.ServerTime >= AccelerateStopTime;

    public override void AddEvent()
    {
        Handle(Game.StarModuleInfo, AckStarMineInfo);
        Handle(Game.StarUpgrade, AckStarUpgrade);
        Handle(Game.StarSettleHero, AckStarSettleHero);
        Handle(Game.StarUnsettleHero, AckStarUnsettleHero);
        Handle(Game.StarProduceAccelerate, AckStarProduceAccelerate);
        Handle(Game.StarModuleUpgrade, AckStarModuleUpgrade);
        Handle(Game.StarReward, AckStarReward);
    }

    /// <summary>
    /// Returns to the state before any reply. Forgetting the last report lets the next ended window
    /// be reported at once.
    /// </summary>
    public override void ResetData()
    {
        StarInfos.Clear();
        (MineLevel, MineExp, AccelerateStartTime, AccelerateStopTime) = (1, 0, 0, 0);
        _finishSent = default;
    }

    /// <summary>Reports the window's end. Not on every frame: all other requests would queue behind it.</summary>
    public override void Update()
    {
        if (!HasWindowEnded) return;
        // The stop time is part of the test so that a new window's end is not held back by a
        // report of the old one. A report at 100.0 is repeated from 105.0 on if the window still
        // stands.
        if (_finishSent.StopTime == AccelerateStopTime && Time.UnscaledNow - _finishSent.At < FinishRetrySeconds) return;
        _finishSent = (AccelerateStopTime, Time.UnscaledNow);
        ReqStarProduceAccelerateFinish();
    }

    // ---- Questions

    public int GetStarLevel(int starId) => StarInfos.GetValueOrDefault(starId)?.Lv ?? 0;
    /// <summary>
    /// Gives 0 for an empty star as well as for one without a record.
    /// </summary>
    public int GetStarHero(int starId) => StarInfos.GetValueOrDefault(starId)?.HeroId ?? 0;

    /// <summary>Where a hero works; 0 for nowhere.</summary>
    public int GetHeroMineStar(int heroId) => StarInfos.Values.FirstOrDefault(star => star.HeroId == heroId)?.ConfigId ?? 0;

    /// <summary>
    /// Expects a configured star id; an unknown one fails here.
    /// </summary>
    public double GetTimePerMiningByStarId(int starId) => StarListConfigTable.Ins.GetConfigItemById(starId)!.TimePerMining;
    /// <summary>
    /// The start belongs to the window, the stop does not. With 100 to 200 it is true at 199 and
    /// false at 200, just when HasWindowEnded takes over.
    /// </summary>
    public bool IsInAccelerate() => TimeUtil.ServerTime >= AccelerateStartTime && TimeUtil.ServerTime < AccelerateStopTime;

    /// <summary>Past the window's end it re-bases as the server will, so the amount does not dip until that answers.</summary>
    public StarRun GetRun(StarDto star)
    {
        double seconds = GetTimePerMiningByStarId(star.ConfigId);
        // An ended window still counts as fast here, because the record dates from before the
        // server closed it. Rebased then receives the stop time and the normal seconds for the
        // time after.
        double period = StarRun.PeriodOf(seconds, IsInAccelerate() || HasWindowEnded);
        var run = new StarRun(star.ResourceNumber, star.ProduceSpeed, star.StorageMax, star.ProduceStartTime, period);
        return HasWindowEnded ? run.Rebased(AccelerateStopTime, seconds) : run;
    }

    // ---- Requests

    public void ReqStarMineInfo() => NetUtil.Send(Game.StarModuleInfo, new C2SStarModuleInfo());
    /// <summary>
    /// Like the other requests it changes nothing here; AckStarUpgrade stores the result.
    /// </summary>
    public void ReqStarUpgrade(int starId) => NetUtil.Send(Game.StarUpgrade, new C2SStarUpgrade { ConfigId = starId });

    public void ReqStarSettleHero(int starId, int heroId) =>
        NetUtil.Send(Game.StarSettleHero, new C2SStarSettleHero { ConfigId = starId, HeroId = heroId });

    public void ReqStarUnsettleHero(int starId) => NetUtil.Send(Game.StarUnsettleHero, new C2SStarUnsettleHero { ConfigId = starId });
    public void ReqStarReward(int starId) => NetUtil.Send(Game.StarReward, new C2SStarReward { ConfigId = starId });
    public void ReqStarProduceAccelerate() => NetUtil.Send(Game.StarProduceAccelerate, new C2SStarProduceAccelerate());

    public void ReqStarProduceAccelerateFinish() =>
        NetUtil.Send(Game.StarProduceAccelerateFinish, new C2SStarProduceAccelerateFinish());

    // ---- Replies

    private void AckStarMineInfo(ByteBuf buffer)
    {
        // Gives each configured star a blank record unless it has one, so stars that the reply
        // leaves out still exist, with no level and no hero.
        foreach (int id in StarListConfigTable.Ins.StarList) StarInfos.TryAdd(id, new StarDto { ConfigId = id });
        var info = NetUtil.Deserialize<S2CStarModuleInfo>(buffer);
        foreach (StarDto star in info.StarDtos)
        {
            StarInfos[star.ConfigId] = star;
            LogUtil.Debug(
                $"AckStarMineInfo, star={star.ConfigId}--,ResourceNumber={star.ResourceNumber}--,StartTime={star.ProduceStartTime}");
        }
        (MineLevel, MineExp) = (info.Lv, info.Exp);
        (AccelerateStartTime, AccelerateStopTime) = (info.AccelerateStartTime, info.AccelerateFinishTime);
        LogUtil.Debug($"AckStarMineInfo, MineLevel={MineLevel}");
        LogUtil.Debug($"AckStarMineInfo, MineExp={MineExp}");
        LogUtil.Debug($"AckStarMineInfo, AccelerateStartTime={AccelerateStartTime}");
        LogUtil.Debug($"AckStarMineInfo, AccelerateStopTime={AccelerateStopTime}");

        // Both events wait until everything is stored, and the window is announced before the
        // stars.
        EventDispatcher.TriggerEvent(EventID.STARMINE_PRODUCE_ACCELERATE, AccelerateStartTime, AccelerateStopTime);
        EventDispatcher.TriggerEvent(EventID.STARMINE_STARINFOLIST);
    }

    private void AckStarUpgrade(ByteBuf buffer)
    {
        // A missing record or one with id 0 is logged and dropped, so nothing is filed under 0.
        if (NetUtil.Deserialize<S2CStarUpgrade>(buffer).StarDto is { ConfigId: > 0 } star) Replace(star);
        else LogUtil.Error("AckStarUpgrade：返回星球信息为空!!!");
    }

    private void AckStarSettleHero(ByteBuf buffer)
    {
        // The reply can hold several records, as when a hero moves from one star to another. They
        // are stored one after the other, so during the first event the mine may show him on both
        // stars or on none.
        foreach (StarDto star in NetUtil.Deserialize<S2CStarSettleHero>(buffer).StarDto) Replace(star);
    }

    private void AckStarUnsettleHero(ByteBuf buffer)
    {
        if (NetUtil.Deserialize<S2CStarUnsettleHero>(buffer).StarDto is { ConfigId: > 0 } star) Replace(star);
    }

    /// <summary>The window itself comes with the whole mine.</summary>
    private static void AckStarProduceAccelerate(ByteBuf buffer) { }

    private void AckStarModuleUpgrade(ByteBuf buffer)
    {
        var push = NetUtil.Deserialize<S2CStarModuleUpgrade>(buffer);
        // Read before it is overwritten: the event carries the old level, and listeners take the
        // new one from MineLevel.
        int before = MineLevel;
        (MineLevel, MineExp) = (push.Lv, push.Exp);
        EventDispatcher.TriggerEvent(EventID.STARMINE_MINEUPGRADE, before, push.Rewards.ToList());
    }

    /// <summary>The emptied stars follow in a message of their own.</summary>
    private static void AckStarReward(ByteBuf buffer)
    {
        var reply = NetUtil.Deserialize<S2CStarReward>(buffer);
        // While this popup is open, StarMMainUIView holds back its level announcements.
        UIRoot.ShowUI<RewardUIView>("收到了奖励", reply.Rewards.ToList(), true, $"{reply.AddedExp}");
    }

    private void Replace(StarDto star)
    {
        // Must be read before the new record is stored, or the comparison below would never find a
        // change.
        int oldHero = GetStarHero(star.ConfigId);
        StarInfos[star.ConfigId] = star;
        if (star.HeroId != oldHero)
            EventDispatcher.TriggerEvent(EventID.STARMINE_STARHEROCHANGE, star.ConfigId, star.HeroId, oldHero);
        // Raised for each replacement, also when the hero stayed; an upgrade with the same hero
        // raises this event alone.
        EventDispatcher.TriggerEvent(EventID.STARMINE_STARINFOCHANGE, star.ConfigId);
    }
}
