using System.Numerics;
using Kestrune.Network;
using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>
/// The dungeons' progress, tickets and records. No reply names its dungeon: it is about <see cref="curDungeonId"/> and
/// <see cref="curStageId"/>, which the requests set.
/// </summary>
public sealed partial class DungeonMgr : BaseMgr<DungeonMgr>
{
    /// <summary>Every settled fight leaves this on the error channel, which no build silences. It is no fault.</summary>
    public const string SettledLine = "副本战斗结算成功!";

    public int curDungeonId, curStageId;

    /// <summary>The raid that is being entered has no fights.</summary>
    public bool isJijieSweep;

    public Dictionary<int, DungeonDetail> DungeonDic { get; } = [];

    /// <summary>The level that each dungeon's window showed last.</summary>
    public Dictionary<int, int> SelectLevelCache { get; } = [];

    public bool CanSweep { get; private set; }

    /// <summary>When the tickets are filled up, in seconds of the server's clock.</summary>
    public int RefreshTime { get; private set; }

    public override void InitData() => ResetData();

    public override void AddEvent()
    {
        Handle(Game.StageDungeonList, AckDungeonList);
        Handle(Game.StageEnterDungeon, AckEnterDungeon);
        Handle(Game.StageDungeonFightEnd, AckEndDungeon);
        Handle(Game.StageSweepDungeon, AckSweepDungeon);
        HandleRaid();
        Listen(EventID.ITEM_CHANGE, OnItemChange);
    }

    public override void ResetData()
    {
        DungeonDic.Clear();
        CanSweep = isJijieSweep = false;
        RefreshTime = curDungeonId = curStageId = 0;
        SelectLevelCache.Clear();
        SelectLevelCache[DungeonConfigTable.Zombie] = 1;
    }

    // ---- Questions

    private static GameModeTypes ModeOf(int dungeonId) => Enum.Parse<GameModeTypes>(DungeonConfigTable.Ins.GetConfigItemById(dungeonId)!.Mode);

    /// <summary>All zeros until the list has named it.</summary>
    public DungeonDetail GetDetail(int dungeonId) => DungeonDic.GetValueOrDefault(dungeonId) ?? new DungeonDetail();

    public int GetPassLevelCount(int dungeonId) => Math.Max(0, GetDetail(dungeonId).CurrentPassedStage - dungeonId);

    public int GetSelectLevel(int dungeonId) => SelectLevelCache.GetValueOrDefault(dungeonId, 1);

    public int GetTicketAdId(int dungeonId) => DungeonConfigTable.Ins.Find(dungeonId)?.Advert ?? 0;

    public AdvertisementDto? GetTicketAdDto(int dungeonId) => AdMgr.Ins.GetAdInfo(GetTicketAdId(dungeonId));

    public int GetTicketAdsLeft(int dungeonId) => AdMgr.Ins.UsesLeft(GetTicketAdId(dungeonId));

    /// <summary>There is a result that a sweep can repeat.</summary>
    public bool HasSweepRecord(int dungeonId) => dungeonId == DungeonConfigTable.Zombie
        ? GetDetail(dungeonId).EverChallengedBoss > 0
        : GetDetail(dungeonId).CurrentPassedStage != 0;

    /// <summary>The best score against the zombie, as it is shown.</summary>
    public string DamageRecordText =>
        AttrUtil.Short(BigInteger.TryParse(DamageRecord, out BigInteger best) ? best : 0);

    private string DamageRecord => GetDetail(DungeonConfigTable.Zombie).DamageRecord;

    /// <summary>After a level's first win the window opens on the next one.</summary>
    public void SelectNewLevel(int dungeonId, int levelId)
    {
        int level = levelId - dungeonId;
        if (GetPassLevelCount(dungeonId) >= level) return;
        SelectLevelCache[dungeonId] = Math.Min(level + 1, DungeonConfigTable.Ins.LevelCount(dungeonId));
    }

    /// <summary>Enters the mode of an accepted entry. A level whose rows cannot be fought is given up.</summary>
    public void StartFight(int dungeonId, int stageId)
    {
        if (dungeonId != DungeonConfigTable.Hero && DungeonStage.Find(ConfigTables.Client, stageId) == null)
        {
            LogUtil.Error($"副本{stageId}的配置有误");
            ReqEndDungeon(dungeonId, stageId, [], false, "", 0);
            return;
        }
        HeroStageGameMode.resumeInfo = null;
        GameRules.EnterGameMode(ModeOf(dungeonId), stageId - dungeonId, stageId);
    }

    // ---- Requests

    public void ReqDungeonList() => NetUtil.Send(Game.StageDungeonList, new C2SDungeonList());

    /// <param name="adId">0 pays with a ticket.</param>
    public void ReqEnterDungeon(int dungeonId, int stageId, int adId)
    {
        (curDungeonId, curStageId) = (dungeonId, stageId);
        HoldTaps();
        NetUtil.Send(Game.StageEnterDungeon, new C2SEnterDungeon { DungeonId = dungeonId, StageId = stageId, AdId = adId });
    }

    /// <param name="enemys">The config id of each kill, in order.</param>
    public void ReqEndDungeon(int dungeonId, int stageId, List<int> enemys, bool win, string damageRecord, int bossLevelRecord) =>
        NetUtil.Send(Game.StageDungeonFightEnd, new C2SEndDungeon
        {
            DungeonId = dungeonId, StageId = stageId, Enemys = { enemys }, Win = win,
            DamageRecord = damageRecord, BossLevelRecord = bossLevelRecord,
        });

    public void ReqSweepDungeon(int dungeonId, int sweepCount)
    {
        HoldTaps();
        NetUtil.Send(Game.StageSweepDungeon, new C2SSweepDungeon { DungeonId = dungeonId, SweepTimes = sweepCount });
        curDungeonId = dungeonId;
    }

    /// <summary>A tap before the answer would spend tickets again, or change the dungeon that the answer is taken for.</summary>
    private static void HoldTaps() => Asking.Wait(Asking.LongestStall);

    /// <summary>Tickets come from shops and mails, too.</summary>
    private void OnItemChange(int itemId, long before, long now)
    {
        bool isTicket = DungeonDic.Keys.Any(id => DungeonConfigTable.Ins.Find(id)?.TicketId == itemId);
        if (isTicket && now > before) ReqDungeonList();
    }

    // ---- Replies

    private void AckDungeonList(ByteBuf buffer)
    {
        var list = NetUtil.Deserialize<S2CDungeonList>(buffer);
        foreach (DungeonDetail dungeon in list.Dungeons)
        {
            DungeonDic[dungeon.DungeonId] = dungeon;
            RefreshTime = dungeon.RefreshTime;
        }
        CanSweep = list.CanSweep == 1;
        EventDispatcher.TriggerEvent(EventID.DUNGEON_LISTUPDATE);
    }

    private void AckEnterDungeon(ByteBuf buffer)
    {
        Asking.Answered();
        if (!NetUtil.Deserialize<S2CEnterDungeon>(buffer).Success)
        {
            LogUtil.Debug("请求进入副本失败!!!");
            return;
        }
        // Opened by a tap in the same frame, it would stay over the fight and offer the ticket that has just been spent.
        UIRoot.CloseSingleUI<DungeonSweepUIView>(true);
        // The ticket is spent, whether the window still waits for this or not. A second answer finds the fight running.
        if (GameRules.GameMode is MainGameMode) StartFight(curDungeonId, curStageId);
        EventDispatcher.TriggerEvent(EventID.DUNGEON_ENTERDUNGEON, curDungeonId, curStageId);
        ReqDungeonList();
    }

    private void AckEndDungeon(ByteBuf buffer)
    {
        var reply = NetUtil.Deserialize<S2CEndDungeon>(buffer);
        if (curDungeonId == DungeonConfigTable.Zombie) (GameRules.GameMode as ZombieStageGameMode)?.EnterReward([.. reply.ShowItems]);
        if (!reply.Success)
        {
            LogUtil.Debug("副本战斗结算失败!!!");
            return;
        }
        ReqDungeonList();
        if (curDungeonId != DungeonConfigTable.Zombie && reply.ShowItems.Count > 0)
        {
            SelectNewLevel(curDungeonId, curStageId);
            ShowWin(reply.ShowItems[0]);
        }
        LogUtil.Error(SettledLine + curDungeonId);
        // Only now, or the level would not be a new one above. The list that is on its way has the last word.
        if (curDungeonId != DungeonConfigTable.Zombie) MarkPassed();
    }

    private void MarkPassed()
    {
        DungeonDetail dungeon = GetDetail(curDungeonId);
        dungeon.CurrentPassedStage = Math.Max(dungeon.CurrentPassedStage, curStageId);
    }

    private void AckSweepDungeon(ByteBuf buffer)
    {
        Asking.Answered();
        var reply = NetUtil.Deserialize<S2CSweepDungeon>(buffer);
        if (!reply.Success)
        {
            LogUtil.Error("副本扫荡失败!!");
            return;
        }
        UIRoot.CloseSingleUI<DungeonSweepUIView>(true);
        UIRoot.CloseSingleUI<DungeonUIView>(true);
        ReqDungeonList();
        if (curDungeonId == DungeonConfigTable.Zombie) UIRoot.ShowUI<ZombieRewardUIView>(DamageRecordText, reply.ShowItems.ToList());
        else if (reply.ShowItems.Count > 0) ShowWin(reply.ShowItems[0]);
    }

    private void ShowWin(ShowItem reward) => UIRoot.ShowUI<DungeonWinUIView>(reward, curDungeonId, GetSelectLevel(curDungeonId));
}
