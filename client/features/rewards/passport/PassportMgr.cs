/*
 * Keeps the season as the server last told it: level, experience, the bought flag, boxes taken and
 * the rewards by id. EnterGame asks for tasks and season; BattlePassInfoDetail rebuilds the whole
 * state, and the smaller replies change their own part. Handlers store first and raise events
 * afterwards, because windows read the properties again when told. Once the end time has passed,
 * Update keeps asking until a reply brings a later one.
 */
using Google.Protobuf;
using Kestrune.Network;
using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>The running season of the battle pass. Its tasks are quests, which <see cref="QuestMgr"/> keeps.</summary>
public sealed class PassportMgr : BaseMgr<PassportMgr>
{
    public const int PassportNormalType = BattlePassRewardsConfigTable.FreeTrack;
    public const int PassportHigherType = BattlePassRewardsConfigTable.BoughtTrack;
    public const int PassportModelQuestType = QuestSource.Pass, PassChargeId = ChargeConfigTable.BattlePass;

    private const int AskAgainSeconds = 10;

    /// <summary>By a task's <c>IsSenior</c>.</summary>
    public static readonly string[] PassportTaskBg =
        ["UIAssets/Atlas/Passport[tonxingzheng_bg_dikuang001]", "UIAssets/Atlas/Passport[tonxingzheng_bg_dikuang002]"];

    private readonly PassBoxes _boxes = new(ConfigTables.Client);
    /// <summary>
    /// Set by the first season reply. Without it, Update would take the initial EndTime of 0 for a
    /// season that is over.
    /// </summary>
    private bool startTime;
    /// <summary>
    /// Measured on Time.UnscaledNow, not on server time, so it must not be compared with EndTime.
    /// </summary>
    private double _askAgainAt;

    /// <summary>
    /// Level and Type come from the config row and stay fixed; PassportRewarded sets the flag when
    /// the server confirms a claim.
    /// </summary>
    public sealed record RewardItem(int Level, int Type)
    {
        public bool Rewarded { get; set; }
    }

    public int PassportMaxLevel { get; } = BattlePassRewardsConfigTable.Ins.GetMaxLevel();
    public int LevelNeedExp => _boxes.LevelExp;
    public int ExtraMaxGainedCount => _boxes.Most;
    public int ExtraRewardId => _boxes.Item;
    public int PassportExpItemId { get; } = InitConfigTable.Ins.GetIntValue(ConstantId.PassExpItem);

    /// <summary>The season's theme; 0 until the server has told.</summary>
    public int ActivityType { get; private set; }

    public int PassportLevel { get; private set; } = 1;
    public int PassportExp { get; private set; }

    /// <summary>The pass is bought. Only the server says so, never a payment.</summary>
    public bool UnlockHigherPass { get; private set; }

    public Dictionary<int, RewardItem> PassportRewardDic { get; } = [];
    public int GainedExtraBoxes { get; private set; }
    public long EndTime { get; private set; }

    /// <summary>Seconds until the season ends.</summary>
    public long FinishTime => Math.Max(0, EndTime - (long)TimeUtil.ServerTime);

    public bool IsBoxDue => _boxes.IsDue(PassportExp, GainedExtraBoxes);

    public string PriceText => UnlockHigherPass ? "已拥有" : ShopMgrTool.PriceText(PassChargeId);

    public override void AddEvent()
    {
        Listen(EventID.ROLE_ENTER_GAME, EnterGame);
        Handle(Game.BattlepassInfoDetail, BattlePassInfoDetail);
        Handle(Game.BattlepassLevelReward, BattlePassLevelReward);
        Handle(Game.BattlepassBoxReward, BattlePassBoxReward);
        Handle(Game.BattlepassProgressUpdate, BattleProgressUpdate);
    }

    public override void ResetData()
    {
        (ActivityType, PassportLevel, PassportExp, UnlockHigherPass, GainedExtraBoxes) = (0, 1, 0, false, 0);
        (startTime, EndTime, _askAgainAt) = (false, 0, 0);
        PassportRewardDic.Clear();
    }

    /// <summary>Asks for the next season, but seldom: every other request waits in the same queue.</summary>
    public override void Update()
    {
        // Goes on only when a season is known, has ended and the pause is over. A request at 100
        // allows the next at 110.
        if (!startTime || FinishTime > 0 || Time.UnscaledNow < _askAgainAt) return;
        // Moved on before sending, or a request would go out at each update until the reply came.
        _askAgainAt = Time.UnscaledNow + AskAgainSeconds;
        EnterGame();
    }

    // ---- Questions

    public bool GetRewardUnlocked(int type) => type == PassportNormalType || UnlockHigherPass;
    /// <summary>
    /// An id the season does not list counts as not received.
    /// </summary>
    public bool GetRewardReceived(int rewardId) => PassportRewardDic.GetValueOrDefault(rewardId)?.Rewarded ?? false;
    public bool GetRewardEnable(int level) => PassportLevel >= level;

    /// <summary>
    /// Needs all three: at level 5, an untaken bought-track reward of level 3 is claimable only
    /// once the pass is bought.
    /// </summary>
    public bool CanClaim(RewardItem reward) => !reward.Rewarded && GetRewardEnable(reward.Level) && GetRewardUnlocked(reward.Type);
    /// <summary>
    /// Tasks not marked Senior are open without the bought pass.
    /// </summary>
    public bool IsLocked(BattlePassTaskConfig task) => task.IsSenior == BattlePassTaskConfigTable.Senior && !UnlockHigherPass;

    /// <summary>
    /// A task with no config row cannot be claimed, because its lock cannot be judged.
    /// </summary>
    public bool CanClaim(QuestDto task) =>
        task.State == QuestState.Claimable && BattlePassTaskConfigTable.Ins.Find(task.Id) is { } row && !IsLocked(row);

    /// <summary>
    /// The element type picks the overload of CanClaim: the one for rewards here, the one for
    /// quests in CheckTask.
    /// </summary>
    public bool CheckReward() => PassportRewardDic.Values.Any(CanClaim) || IsBoxDue;
    public bool CheckTask() => QuestMgr.Ins.PassportQuestDic.Values.Any(CanClaim);

    public BattlePassThemeConfig? Theme => BattlePassThemeConfigTable.Ins.GetConfigByActivity(ActivityType);

    /// <summary>In the season's colours; that of the plain item for a theme that this client does not know.</summary>
    public string ExpIcon => Theme?.ExpImage ?? ItemConfigTable.Ins.GetItemIcon(PassportExpItemId);

    /// <summary>
    /// Depends on ActivityType, so the same level and track can give another reward in another
    /// season.
    /// </summary>
    public BattlePassRewardsConfig? GetReward(int level, int type) =>
        BattlePassRewardsConfigTable.Ins.GetConfigByLevelAndType(level, type, ActivityType);

    /// <summary>The bought reward of a level, if it is a hero.</summary>
    public ItemConfig? GetHeroReward(int level) =>
        PairText.Parse(GetReward(level, PassportHigherType)?.Reward) is [var (id, _), ..]
        && ItemConfigTable.Ins.Find(id) is { ItemCategory: ItemConfigTable.Category_Hero } hero ? hero : null;

    /// <summary>The first hero on the bought track.</summary>
    public (int Level, ItemConfig Hero)? FindBestReward()
    {
        // Walks upward on each call, so the hero of the lowest level wins; null means the track
        // has none.
        for (int level = 1; level <= PassportMaxLevel; level++)
            if (GetHeroReward(level) is { } hero) return (level, hero);
        return null;
    }

    // ---- Requests

    public void RequestBattlePassInfoDetail() => Send(Game.BattlepassInfoDetail, new C2SCBattlepassInfo());
    public void RequestRewarded(int rewardId) => Send(Game.BattlepassLevelReward, new C2SRewardBattlepass { RewardId = rewardId });

    /// <param name="anchor">Where a box that is not due explains itself.</param>
    public void RequestBattlePassBoxReward(Transform anchor)
    {
        if (IsBoxDue) Send(Game.BattlepassBoxReward, new C2SRewardBox());
        else ItemFace.Explain(anchor, ExtraRewardId);
    }

    public void BuyHigherPassport()
    {
        // Stops a second payment once the server has reported the pass as bought. The flag is not
        // set here; it comes with a season or progress reply.
        if (!UnlockHigherPass) ChargeMgr.Ins.StartPay(PassChargeId);
    }

    private void EnterGame()
    {
        // The tasks live in QuestMgr, so a season needs both requests. Update takes the same path
        // when a season ends.
        QuestMgr.Ins.ReqQuestList(PassportModelQuestType);
        RequestBattlePassInfoDetail();
    }

    private static void Send(Game code, IMessage request) => MessageLog.Send(nameof(PassportMgr), code, request);

    // ---- Replies

    private void BattlePassInfoDetail(ByteBuf buffer)
    {
        var season = MessageLog.Read<S2CBattlepassInfo>(nameof(PassportMgr), buffer);
        (ActivityType, PassportLevel, PassportExp) = (season.ActivityType, season.Level, season.BattlepassExp);
        (UnlockHigherPass, GainedExtraBoxes) = (season.IsVipBattlePass, season.GainedExtraBoxes);
        (startTime, EndTime) = (true, season.EndTime);
        // Emptied first, or rewards of the season before would stay and count in CheckReward.
        PassportRewardDic.Clear();
        // The listed rewards must go in before the gained ones are marked: PassportRewarded finds
        // only existing entries and would log an error for the rest.
        foreach (int id in season.ShowRewardIds) AddReward(id);
        foreach (int id in season.GainedRewardIds) PassportRewarded(id);
        Announce(EventID.BattlePassInfoDetail);
    }

    private void BattlePassLevelReward(ByteBuf buffer)
    {
        var reply = MessageLog.Read<S2CRewardBattlepass>(nameof(PassportMgr), buffer);
        // Marked before the events below, so that listeners asking GetRewardReceived or CanClaim
        // see it as taken.
        PassportRewarded(reply.RewardId);
        ShowReward(reply.ShowItems);
        // Raised directly and not through Announce, because this event also carries the reward's
        // id.
        EventDispatcher.TriggerEvent(EventID.BattlePassLevelReward, reply.RewardId);
        EventDispatcher.TriggerEvent(EventID.BattlePassRedPoint);
    }

    private void BattlePassBoxReward(ByteBuf buffer)
    {
        var reply = NetUtil.Deserialize<S2CRewardBox>(buffer);
        // A refused box changes no count and raises no event.
        if (!reply.Success) return;
        MessageLog.Write(nameof(PassportMgr), reply);
        // The server's total is taken over instead of adding one, so the count cannot drift from
        // the server's.
        GainedExtraBoxes = reply.GainedExtraBoxes;
        ShowReward(reply.ShowItems);
        Announce(EventID.BattlePassExtraReward);
    }

    private void BattleProgressUpdate(ByteBuf buffer)
    {
        var progress = NetUtil.Deserialize<S2CBattlepassProgress>(buffer);
        (PassportLevel, PassportExp) = (progress.Level, progress.BattlepassExp);
        // The field is optional. Read without the presence check, a message that only reports
        // experience would give false and lock a bought pass again.
        if (progress.HasIsVipBattlePass) UnlockHigherPass = progress.IsVipBattlePass;
        // The same event as for the full season reply, so PassportBuyUIView also refreshes when
        // only the bought flag changes.
        Announce(EventID.BattlePassInfoDetail);
    }

    private void AddReward(int rewardId)
    {
        // An id missing from this client's table is left out without a log entry; if it is also
        // listed as gained, PassportRewarded logs it.
        if (BattlePassRewardsConfigTable.Ins.GetConfigItemById(rewardId) is not { } row) return;
        // TryAdd keeps the first entry, so a repeated id is logged and does not break off the
        // reading of the season.
        if (!PassportRewardDic.TryAdd(rewardId, new RewardItem(row.Level, row.BattlePassType)))
            LogUtil.Error($"The season lists the reward {rewardId} twice");
    }

    private void PassportRewarded(int rewardId)
    {
        // An unknown id is only logged, so the remaining gained rewards are still marked.
        if (PassportRewardDic.TryGetValue(rewardId, out RewardItem? reward)) reward.Rewarded = true;
        else LogUtil.Error($"The season has no reward {rewardId}");
    }

    private static void ShowReward(IEnumerable<ShowItem> items) => RewardMgr.Ins.ShowReceived(items, "获得奖励！");

    /// <summary>
    /// For changes that can also alter what is claimable: the given event goes first, then the one
    /// for the red point.
    /// </summary>
    private static void Announce(int change)
    {
        EventDispatcher.TriggerEvent(change);
        EventDispatcher.TriggerEvent(EventID.BattlePassRedPoint);
    }
}
