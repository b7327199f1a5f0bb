/*
 * Holds the newest server entry of each research node and the id of the one being researched.
 * ReqUpgrade and ReqAccelerate only send; the state changes when the replies reach the handlers
 * registered in AddEvent. These store the entries, raise events for the screens, and end with
 * CheckRedPoint, whose event makes the nodes redraw. Levels reached through a reply wait in a
 * queue until a screen takes them with GetShowUpgradeInfo.
 */
using Kestrune.Network;
using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>The levels of the research tree and the one research that runs. It has no timer: the screen asks for the end.</summary>
public sealed class ResearchMgr : BaseMgr<ResearchMgr>
{
    public const int AD_ID = AdvertId.Research;

    private readonly Dictionary<int, ResearchEntry> _researchDic = [];
    private readonly Queue<ResearchEntry> _showUpgradeQueue = [];
    private bool _hasCanUpgrede;
    /// <summary>
    /// Node id of the uncollected research, or 0 for none. Store keeps it in step with the entries.
    /// </summary>
    private int _researchingId;

    /// <summary>What research grants, by attribute id.</summary>
    public DictionaryEx<int, long> Attrs { get; } = new(0);

    /// <summary>
    /// The flag is computed on changes, but the running research is read live, so the dot hides as
    /// soon as one begins.
    /// </summary>
    public bool HasRedPoint => _hasCanUpgrede && !IsResearching;
    public bool IsResearching => _researchingId > 0;

    /// <summary>The research that has begun and not been collected; its time may be up.</summary>
    public ResearchEntry? Researching => GetInfoByNodeId(_researchingId);

    public override void AddEvent()
    {
        Handle(Game.ResearchEntryList, ResearchListUpdate);
        Handle(Game.ResearchEntryLevelUp, ResearchLevelUp);
        Handle(Game.ResearchAccelerate, ResearchAccelerate);
        Listen(EventID.ITEM_CHANGE, ItemUpdateHandler);
    }

    public override void ResetData()
    {
        _researchDic.Clear();
        _showUpgradeQueue.Clear();
        Attrs.Clear();
        (_hasCanUpgrede, _researchingId) = (false, 0);
    }

    public ResearchEntry? GetInfoByNodeId(int nodeId) => _researchDic.GetValueOrDefault(nodeId);

    public int GetLevel(int nodeId) => GetInfoByNodeId(nodeId)?.Level ?? 0;

    /// <summary>Takes the oldest level that was reached and not yet shown.</summary>
    public ResearchEntry? GetShowUpgradeInfo() => _showUpgradeQueue.TryDequeue(out ResearchEntry? entry) ? entry : null;

    public bool CheckNodeListCanUpgrade() => ResearchRescConfigTable.Ins.Rows.Any(CheckItemCanUpgrade);

    public bool CheckItemCanUpgrade(ResearchRescConfig node) => CheckActive(node) && CheckUgrade(node);

    /// <summary>
    /// Passes GetLevel on, so that the table can judge the node by the player's present levels.
    /// </summary>
    public bool CheckActive(ResearchRescConfig node) => ResearchRescConfigTable.Ins.IsActive(node, GetLevel);

    /// <summary>There is a next level, and the ore for it.</summary>
    public bool CheckUgrade(ResearchRescConfig node) =>
        ResearchConfigTable.Ins.GetNextLevel(node, GetLevel(node.TypeId)) is { } next
        && ItemMgr.Ins.GetCount(ItemId.Ore) >= next.Ore();

    public void ReqUpgrade(int nodeId) => NetUtil.Send(Game.ResearchEntryLevelUp, new C2SResearchEntryUp { ResearchNodeId = nodeId });

    /// <summary>
    /// One message serves both speed-ups and the collecting of a research whose time is up; the
    /// advert's id is filled in only for an advert.
    /// </summary>
    public void ReqAccelerate(int nodeId, ResearchSpeedUp way) => NetUtil.Send(Game.ResearchAccelerate, new C2SAccelerateResearch
    {
        ResearchNodeId = nodeId,
        AccelerateType = (int)way,
        AdId = way == ResearchSpeedUp.Advert ? AD_ID : 0,
    });

    private void ResearchListUpdate(ByteBuf buffer)
    {
        var list = NetUtil.Deserialize<S2CResearchEntrys>(buffer);
        AttrUtil.ParseToMap(list.Attrs, Attrs);
        // Cleared first, because a list in which nothing runs has no entry that would reset it.
        // Entries from the list skip the upgrade queue, so levels loaded here are not announced as
        // new.
        _researchingId = 0;
        foreach (ResearchEntry entry in list.ResearchEntrys) Store(entry);
        EventDispatcher.TriggerEvent(EventID.ResearchListUpdate);
        CheckRedPoint();
    }

    private void ResearchLevelUp(ByteBuf buffer)
    {
        var reply = NetUtil.Deserialize<S2CResearchEntryUp>(buffer);
        UpdateAttrs(reply.AddAttrs);
        foreach (ResearchEntry entry in reply.ResearchEntrys) UpdateResearchItem(entry);
        CheckRedPoint();
    }

    private void ResearchAccelerate(ByteBuf buffer)
    {
        var reply = NetUtil.Deserialize<S2CAccelerateResearch>(buffer);
        UpdateAttrs(reply.AddAttrs);
        // Attributes are taken over even when the reply carries no entry; only the node's update
        // and the red dot are skipped.
        if (reply.ResearchEntrys is not { } entry) return;
        UpdateResearchItem(entry);
        CheckRedPoint();
    }

    private void UpdateAttrs(AttrSet? totals)
    {
        AttrUtil.ParseToMap(totals, Attrs);
        EventDispatcher.TriggerEvent(EventID.RESEARCH_ATTR_CHANGE);
    }

    private void UpdateResearchItem(ResearchEntry entry)
    {
        // Must come before Store, which overwrites the old level. With level 2 stored, an entry of
        // level 3 is queued, while one of level 2 that merely starts a research is not.
        if (entry.Level > GetLevel(entry.ResearchNodeId)) _showUpgradeQueue.Enqueue(entry);
        Store(entry);
        EventDispatcher.TriggerEvent(EventID.ResearchItemUpdate, entry);
    }

    private void Store(ResearchEntry entry)
    {
        _researchDic[entry.ResearchNodeId] = entry;
        // Any end time above 0 marks the node as researching, even one in the past, so the
        // research stays until the server sends 0. That 0 frees the slot only for the node that
        // holds it: with 4 running, a finished entry for 7 changes nothing.
        if (entry.ResearchEndTime > 0) _researchingId = entry.ResearchNodeId;
        else if (entry.ResearchNodeId == _researchingId) _researchingId = 0;
    }

    private void ItemUpdateHandler(int itemId, long oldCount, long newCount)
    {
        // Ore is the one item that upgrades cost, so other changes need no pass over the tree.
        if (itemId == ItemId.Ore) CheckRedPoint();
    }

    private void CheckRedPoint()
    {
        // The event is raised even if the flag stays the same, because the research screen redraws
        // its nodes and detail on it.
        _hasCanUpgrede = CheckNodeListCanUpgrade();
        EventDispatcher.TriggerEvent(EventID.ResearchRedPointUpdate);
    }
}
