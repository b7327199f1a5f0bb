using Kestrune.Data;
using Kestrune.Protocol;

namespace Kestrune.Server;

/// <summary>The digging pit: its map, the tools' work and the way down.</summary>
internal sealed class PitRules : Feature
{
    /// <summary>Stone takes two blows, and pays for both.</summary>
    private const int StoneBlows = 2;

    public PitRules(Rulebook rules) : base(rules)
    {
        On<C2SMiningMap>(Game.MiningMapBlocks, Map);
        On<C2SExcavateBlock>(Game.MiningExcavateBlock, Dig, refused: _ => new S2CExcavateBlock());
        On<C2SMoveDepth>(Game.MiningMoveDepth, Descend);
        Reaches(ConditionTypes.MinePit, player => player.Get<Pit>().Depth);
    }

    private PitMaker Maker => new(Tables, Chance);

    private S2CMiningMap Map(Player player, C2SMiningMap request)
    {
        var pit = player.Get<Pit>();
        pit.FollowDepth(Maker);
        return new S2CMiningMap
        {
            FixedMiningMaps = { pit.Segments.Keys.Order().Select(pit.ToMessage) },
            Depth = pit.Depth,
            NextAddHoeTime = PickaxeRules.Refill(player),
        };
    }

    /// <summary>A wrong step gets no tip: the client asks for the same row again whenever it redraws before the answer.</summary>
    private S2CMoveDepth Descend(Player player, C2SMoveDepth request)
    {
        var pit = player.Get<Pit>();
        bool hasWayDown = PitGrid.Row(pit.Depth).Any(index => pit.CellAt(index) is { } cell && PitGrid.IsOpen(cell.Type));
        if (hasWayDown && request.MoveDepth == pit.Depth + 1) pit.Depth++;
        return new S2CMoveDepth { MoveDepth = pit.Depth, UpdateMiningMaps = { pit.FollowDepth(Maker).Select(pit.ToMessage) } };
    }

    private S2CExcavateBlock Dig(Player player, C2SExcavateBlock request)
    {
        player.Require(ModuleId.Pit);
        var pit = player.Get<Pit>();
        int tool = request.UsedItem;
        List<int> named = [.. request.BlockPositions.Select(position => position.BlockIndex)];
        CheckAim(pit, tool, named);
        if (tool != PitGrid.Collect) UseUp(player, tool);

        var reply = new S2CExcavateBlock { Success = true };
        foreach (int index in named)
        {
            if (pit.CellAt(index) is not { } cell || !CanWork(tool, cell)) continue;
            List<ShowItem> yield = tool == PitGrid.Collect ? PickUp(cell) : Strike(pit, index, tool);
            List<ShowItem> given = player.Give(yield.Select(item => WithBonus(player, item)));
            reply.UpdateBlocks.Add(cell.ToMessage(index));
            if (given.Count > 0) reply.ShowRewards.Add(new BlockShowReward { BlockIndex = index, ShowRewards = { given } });
        }
        // A bomb that slipped from the hand over empty ground is given back.
        Refusal.Unless(reply.UpdateBlocks.Count > 0, PitTip.NothingThere);
        return reply;
    }

    private static void CheckAim(Pit pit, int tool, List<int> named)
    {
        Refusal.Unless(tool is PitGrid.Collect or ItemId.Pickaxe or ItemId.Bomb or ItemId.Drill && named.Count > 0);
        Refusal.Unless(PitGrid.Range(tool, named[0]).Intersect(named).Count() == named.Count);
        // The client's window is never deeper than the pit, so no honest aim lies below this.
        int lowestStart = tool == ItemId.Drill ? pit.Depth - PitGrid.DrillRows : pit.Depth + 1;
        Refusal.Unless(PitGrid.RowOf(named[0]) <= lowestStart);
        bool worksInTheDark = tool is ItemId.Bomb or ItemId.Drill;
        Refusal.Unless(worksInTheDark || IsLit(pit, named[0]), PitTip.Dark);
    }

    /// <summary>Also by the light of one row ago: the client may not have heard yet that its window sinks.</summary>
    private static bool IsLit(Pit pit, int cell) =>
        PitGrid.Light(pit.Depth, pit.TypeAt).ContainsKey(cell) || PitGrid.Light(pit.Depth - 1, pit.TypeAt).ContainsKey(cell);

    private static void UseUp(Player player, int tool)
    {
        // Before, so that time with a full bag counts for nothing; after, so that the wait for the next one begins.
        PickaxeRules.RefillAndTell(player);
        player.Pay(tool, 1);
        PickaxeRules.RefillAndTell(player);
        player.Report(Goal.PitToolsUsed);
    }

    private static bool CanWork(int tool, Pit.Cell cell) =>
        tool == PitGrid.Collect ? PitGrid.IsOpen(cell.Type) && cell.Find != null : !PitGrid.IsOpen(cell.Type);

    private static List<ShowItem> PickUp(Pit.Cell cell)
    {
        List<ShowItem> find = ItemText.Parse(cell.Find!);
        (cell.Marker, cell.Find) = (0, null);
        return find;
    }

    /// <summary>
    /// A cell with a find pays nothing itself: the client shows no yield where something is still lying. A drill or a bomb brings the
    /// find up at once, since the window may then sink until that cell is out of reach.
    /// </summary>
    private List<ShowItem> Strike(Pit pit, int index, int tool)
    {
        var cell = pit.CellAt(index)!;
        bool isStone = cell.Type == PitGrid.Stone;
        cell.Cracked = isStone && tool == ItemId.Pickaxe && !cell.Cracked;
        if (cell.Cracked) return [];

        cell.Type = PitGrid.Dug;
        var layout = Tables.Get<MiningMapConfigTable>().FindOrLast(pit.Segments[index / PitGrid.SegmentCells].Layout);
        if (cell.Find != null) return tool == ItemId.Pickaxe ? [] : PickUp(cell);
        if (layout.DefaultReward == null) return [];
        return ItemText.Parse(layout.DefaultReward).Times(isStone ? StoneBlows : 1);
    }

    private static ShowItem WithBonus(Player player, ShowItem item) =>
        item.ItemConfigId == ItemId.Ore ? ShowItem.Of(ItemId.Ore, player.Boosted(item.Amount, AttrId.OreAddPercent)) : item;
}
