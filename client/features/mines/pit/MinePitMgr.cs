/*
 * Holds the client's copy of the pit, filled from the server's replies. Entering the game requests
 * the map; the reply handlers write their state before they raise the event that tells of it,
 * because listeners read it back from here. A dig runs from ReqDigBlock, which creates CurDigInfo,
 * through MiningExcavateBlockCallback, which stores the changed cells and the rewards, to
 * DigEffectComplete, which clears it.
 */
using System.Numerics;
using Kestrune.Network;
using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>The digging pit as the server has told it: cells, depth, the next pickaxe and the last dig.</summary>
public sealed class MinePitMgr : BaseMgr<MinePitMgr>
{
    private const int DigPatience = 5;  // seconds

    private readonly Dictionary<int, ReplaceBlock> _blockInfoDic = [];
    /// <summary>
    /// A temple's block is held at its corner only; this set names all the cells the temple covers.
    /// </summary>
    private readonly HashSet<int> _templeIndexList = [];

    /// <summary>The row that has been reached.</summary>
    public int Deep { get; private set; }

    /// <summary>Server time.</summary>
    public long PickaxeAddNextTime { get; private set; }

    /// <summary>The bag is full of pickaxes, so no more come.</summary>
    public bool HasRedPoint { get; private set; }

    /// <summary>
    /// Null between digs and after a refusal. The cells take their rewards from here, so clearing
    /// it too early loses those not shown yet.
    /// </summary>
    public MinePitDigBlockInfo? CurDigInfo { get; private set; }

    public BigInteger MaxPickaxe => GameRules.GetPlayerAttr(AttrId.HoeMaxAdd, withBonus: true);

    public override void AddEvent()
    {
        Listen(EventID.ROLE_ENTER_GAME, ReqMiningMap);
        // CheckRedPoint does nothing until the rules are ready, so item changes before that are
        // made up for here.
        Listen(EventID.GAME_RULES_INITED, CheckRedPoint);
        Listen(EventID.ITEM_CHANGE, ItemUpdateHandler);
        Handle(Game.MiningMapBlocks, S2CMiningMapCallback);
        Handle(Game.MiningExcavateBlock, MiningExcavateBlockCallback);
        Handle(Game.MiningAddHole, S2CAddHoeCallBack);
        Handle(Game.MiningMoveDepth, S2CMoveDepthCallBack);
    }

    public override void ResetData()
    {
        (CurDigInfo, HasRedPoint, Deep, PickaxeAddNextTime) = (null, false, 0, 0);
        _blockInfoDic.Clear();
        _templeIndexList.Clear();
    }

    public ReplaceBlock? GetBlock(int index) => _blockInfoDic.GetValueOrDefault(index);

    /// <summary>What the server has not told counts as open ground.</summary>
    public int GetBlockType(int index) => GetBlock(index)?.BlockType ?? PitGrid.Dug;

    public bool IsTempleBlock(int index) => _templeIndexList.Contains(index);

    /// <summary>
    /// A find can be collected once it lies bare: the cell is held, has at least one reward item
    /// and is open ground. An unknown cell gives false.
    /// </summary>
    public bool CanCollect(int index) => GetBlock(index) is { RewardItem.Count: > 0 } block && PitGrid.IsOpen(block.BlockType);

    public void DigEffectComplete() => CurDigInfo = null;

    // ---- Requests

    public void ReqMiningMap() => NetUtil.Send(Game.MiningMapBlocks, new C2SMiningMap());

    public void ReqAddPickaxe() => NetUtil.Send(Game.MiningAddHole, new C2SAddHoe());

    public void ReqDigBlock(List<int> blockIndex, int itemId)
    {
        Asking.Wait(DigPatience);
        // Set before sending, because the reply puts its rewards into this object.
        CurDigInfo = new MinePitDigBlockInfo(blockIndex, itemId);
        NetUtil.Send(Game.MiningExcavateBlock, new C2SExcavateBlock
        {
            BlockPositions = { blockIndex.Select(index => new BlockPosition { BlockIndex = index }) },
            UsedItem = itemId,
        });
    }

    public void ReqMoveDeep(int depth)
    {
        // The shaft calls this after each check of the light. At depth 12 a lit row 12 sends
        // nothing, and a lit row 13 sends a request.
        if (depth > Deep) NetUtil.Send(Game.MiningMoveDepth, new C2SMoveDepth { MoveDepth = depth });
    }

    // ---- Replies

    private void S2CMiningMapCallback(ByteBuf buffer)
    {
        var reply = NetUtil.Deserialize<S2CMiningMap>(buffer);
        // Read before the segments fill the dictionary, since afterwards the count no longer tells
        // a first map from a later one.
        bool isFirst = _blockInfoDic.Count == 0;
        foreach (MiningMap segment in reply.FixedMiningMaps) UpdateFixMineMap(segment);
        Deep = reply.Depth;
        PickaxeAddNextTime = reply.NextAddHoeTime;

        EventDispatcher.TriggerEvent(EventID.MinePitInfoUpdate);
        if (isFirst) CheckGates();
    }

    private void S2CMoveDepthCallBack(ByteBuf buffer)
    {
        var reply = NetUtil.Deserialize<S2CMoveDepth>(buffer);
        foreach (MiningMap segment in reply.UpdateMiningMaps) UpdateFixMineMap(segment);
        if (reply.UpdateMiningMaps.Count > 0) EventDispatcher.TriggerEvent(EventID.MinePitInfoUpdate);
        // New cells are taken over even if the depth is the same; only a real change of depth is
        // announced and checks the gates.
        if (reply.MoveDepth == Deep) return;

        Deep = reply.MoveDepth;
        EventDispatcher.TriggerEvent(EventID.MinePitDeepUpdate);
        CheckGates();
    }

    private void MiningExcavateBlockCallback(ByteBuf buffer)
    {
        Asking.Answered();
        var reply = NetUtil.Deserialize<S2CExcavateBlock>(buffer);
        if (!reply.Success)
        {
            CurDigInfo = null;
            return;
        }
        // A dug cell must replace the one held, so this overwrites where the layout only adds.
        foreach (ReplaceBlock block in reply.UpdateBlocks) _blockInfoDic[block.BlockIndex] = block;
        // If the dig was cleared in the meantime, the cells still change and only the showing of
        // rewards is dropped.
        foreach (BlockShowReward yield in reply.ShowRewards) CurDigInfo?.AddRewards(yield.BlockIndex, [.. yield.ShowRewards]);
        EventDispatcher.TriggerEvent(EventID.MinePitExcavateBlock);
    }

    private void S2CAddHoeCallBack(ByteBuf buffer)
    {
        PickaxeAddNextTime = NetUtil.Deserialize<S2CAddHoe>(buffer).NextAddHoeTime;
        EventDispatcher.TriggerEvent(EventID.MinePitPickAxeTime);
    }

    /// <summary>The layout fills only cells that are not held yet: it must never close one that was dug.</summary>
    private void UpdateFixMineMap(MiningMap segment)
    {
        foreach (ReplaceBlock block in segment.ReplaceBlocks)
        {
            // The server's own blocks go in first and overwrite, so the layout below finds their
            // places taken.
            _blockInfoDic[block.BlockIndex] = block;
            if (block.BlockType == PitGrid.Temple) MarkTempleIndex(block.BlockIndex, block.TempleConfId);
        }
        List<int> layout = MiningMapConfigTable.Ins.GetConfigItemById(segment.MiningMapConfId)?.BlockBase ?? [];
        foreach ((int place, int type) in layout.Index())
        {
            // Places count from the start of a segment, indexes through the whole pit. If a
            // segment had 60 cells, place 7 of segment 2 would be 2 * 60 + 7 = 127.
            int index = segment.MapUniqueId * PitGrid.SegmentCells + place;
            _blockInfoDic.TryAdd(index, new ReplaceBlock { BlockIndex = index, BlockType = type });
        }
    }

    private void MarkTempleIndex(int corner, int templeId)
    {
        // The pattern does not match null, so a temple missing from the table marks nothing.
        if (MiningTempleConfigTable.Ins.GetConfigItemById(templeId)?.GetSize() is var (rows, columns))
            _templeIndexList.UnionWith(PitGrid.Area(corner, rows, columns));
    }

    private static void CheckGates() => EventDispatcher.TriggerEvent(EventID.MODULE_CHECK_UNLOCK, (int)ConditionTypes.MinePit);

    private void ItemUpdateHandler(int itemId, long oldCount, long newCount)
    {
        if (itemId == ItemId.Pickaxe) CheckRedPoint();
    }

    private void CheckRedPoint()
    {
        // The cap is an attribute of the hero.
        if (!GameRules.HasInit) return;
        HasRedPoint = ItemMgr.Ins.GetCount(ItemId.Pickaxe) >= MaxPickaxe;
        EventDispatcher.TriggerEvent(EventID.MinePitRedPointUpdate);
    }
}
