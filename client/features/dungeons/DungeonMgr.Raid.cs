/*
 * Carries the raid's messages: entry, the end of each layer, a new event for a layer and the
 * return to an unfinished run. The requests go straight to the server; the replies update the
 * progress shared with the rest of the class and raise HEROSTAGE events. Most replies do not say
 * which stage they mean, so they are taken for curDungeonId and curStageId, set by the entry
 * request or by a resumed run.
 */
using Kestrune.Network;
using Kestrune.Protocol;

namespace Kestrune.Client;

// The messages of the hero raid, which follow its entry as a dungeon.
public sealed partial class DungeonMgr
{
    private void HandleRaid()
    {
        Handle(Game.StageEnterNecklaceDungeon, AckEnterHeroJijie);
        Handle(Game.StageNecklaceDungeonFightEnd, AckHeroJijieLayerFightEnd);
        Handle(Game.StageNecklaceDungeonEventRefresh, AckRefreshJijieLayerEvent);
        Handle(Game.StageNecklaceDungeonReentrance, AckResumeJijieDungeon);
    }

    // ---- Requests

    public void ReqEnterHeroJijie(int dungeonId, int stageId, List<int> heroList)
    {
        NetUtil.Send(Game.StageEnterNecklaceDungeon,
            new C2SEnterNLDungeon { DungeonId = dungeonId, StageId = stageId, HeroTeam = { heroList } });
        (curDungeonId, curStageId) = (dungeonId, stageId);
    }

    /// <param name="forwardState"><see cref="Raid.Won"/>, Lost or Left; only a win names its event.</param>
    public void ReqHeroJijieLayerFightEnd(int stageLayer, int eventId, int forwardState)
    {
        LogUtil.Debug($"req: StageLayer:{stageLayer}");
        LogUtil.Debug($"req: LayerEventId:{eventId}");
        LogUtil.Debug($"req: ForwardState:{forwardState}");
        NetUtil.Send(Game.StageNecklaceDungeonFightEnd,
            new C2SNLDungeonLayerFightEnd { StageLayer = stageLayer, LayerEventId = eventId, ForwardState = forwardState });
    }

    public void ReqRefreshJijieLayerEvent(int stageLayer) =>
        NetUtil.Send(Game.StageNecklaceDungeonEventRefresh, new C2SRefreshNLDungeonLayerEvent { StageLayer = stageLayer });

    /// <summary>Asks for a raid that was not finished.</summary>
    public void ReqResumeJijieDungeon() => NetUtil.Send(Game.StageNecklaceDungeonReentrance, new C2SReentranceNLDungeon());

    // ---- Replies

    private void AckEnterHeroJijie(ByteBuf buffer)
    {
        var reply = NetUtil.Deserialize<S2CEnterNLDungeon>(buffer);
        EventDispatcher.TriggerEvent(EventID.HEROSTAGE_ENTERSUCCESS, reply.InitNecklaceQuality, reply.DungeonEvents.ToList());
        LogUtil.Debug("服务器返回进入英雄集结副本!");
        // The changes below last only if the list has already named this dungeon; otherwise
        // GetDetail hands out a new object that DungeonDic does not hold.
        DungeonDetail raid = GetDetail(curDungeonId);
        // The list with the ticket that an advert has bought may still be on its way.
        raid.RemainKeys = Math.Max(0, raid.RemainKeys - DungeonConfigTable.Ins.GetConfigItemById(curDungeonId)!.TicketCost);
        // Keeps the highest stage entered: going back from the third difficulty to the first
        // leaves the third on record.
        raid.EnteredLastNLStage = Math.Max(raid.EnteredLastNLStage, curStageId);
        EventDispatcher.TriggerEvent(EventID.DUNGEON_LISTUPDATE);
    }

    private void AckHeroJijieLayerFightEnd(ByteBuf buffer)
    {
        var reply = NetUtil.Deserialize<S2CNLDungeonLayerFightEnd>(buffer);
        LogUtil.Debug("服务器返回英雄集结副本战斗结束!");
        if (reply.NecklaceItemId != 0) ReqDungeonList();
        if (reply.StageLayer == Raid.Layers)
        {
            // Must come before MarkPassed, because it compares the level with those already
            // passed. With 2 passed and level 3 just won, 2 is below 3 and the window moves on to
            // level 4, or stays at the last one. Marked first, level 3 would count as old and the
            // choice would not move.
            SelectNewLevel(DungeonConfigTable.Hero, curStageId);
            MarkPassed();
        }
        // Raised after each layer, not only the last, and after the progress above has been
        // updated.
        EventDispatcher.TriggerEvent(EventID.HEROSTAGE_FIGHTENDSUCCESS, reply);
    }

    private void AckRefreshJijieLayerEvent(ByteBuf buffer)
    {
        LogUtil.Debug("服务器返回英雄集结刷新事件");
        // A reply without a new event is passed over, and the layer keeps the one it has.
        if (NetUtil.Deserialize<S2CRefreshNLDungeonLayerEvent>(buffer).LayerNewEvent is { } layer)
            EventDispatcher.TriggerEvent(EventID.HEROSTAGE_REFRESHEVENT, layer);
    }

    private void AckResumeJijieDungeon(ByteBuf buffer)
    {
        var run = NetUtil.Deserialize<S2CReentranceNLDungeon>(buffer);
        LogUtil.Debug("服务器返回英雄集结进度");
        // A stage id of 0 means there is no run to return to. A raid that is already going on must
        // not have its stage replaced either.
        if (run.StageId == 0 || HeroStageGameMode.Current != null) return;
        (curDungeonId, curStageId) = (DungeonConfigTable.Hero, run.StageId);
        // Stage ids count on from the dungeon's id, so the difference is the level: dungeon 500
        // and stage 503 would give 3.
        SelectLevelCache[curDungeonId] = curStageId - curDungeonId;
        UIRoot.ShowTipsBox("提示", "检测到上次副本存在未完成进度，是否继续？", OkBoxType.OK_CANCEL, () => Resume(run), () => Decline(run));
    }

    /// <summary>
    /// Gives the run up by reporting the layer after the chosen events as left: with 4 events
    /// chosen, that is layer 5. The event id is 0, as no fight was won.
    /// </summary>
    private void Decline(S2CReentranceNLDungeon run) =>
        ReqHeroJijieLayerFightEnd(run.SelectedEventIds.Count + 1, 0, Raid.Left);

    private static void Resume(S2CReentranceNLDungeon run)
    {
        UIRoot.GetSingleUI<MainUIView>()?.OpenDungeon();
        // Set before the mode is entered, so that it is there when the mode starts. A fresh entry
        // through StartFight sets it to null instead.
        HeroStageGameMode.resumeInfo = run;
        GameRules.EnterGameMode(GameModeTypes.HeroStage, run.StageId - DungeonConfigTable.Hero, run.StageId);
    }
}
