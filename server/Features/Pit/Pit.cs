using System.Text.Json.Nodes;
using Kestrune.Data;
using Kestrune.Protocol;

namespace Kestrune.Server;

/// <summary>A player's pit. Only the segments that reach into his window are kept, however deep he digs.</summary>
internal sealed class Pit : IPart
{
    private const int FirstDepth = 5;

    public static string Key => "Pit";

    public static Action<JsonObject>[] Upgrades => [pit =>
    {
        foreach (var (_, segment) in pit["Segments"]?.AsObject() ?? [])
            foreach (var cell in segment!["Cells"]!.AsArray())
                if ((string?)cell!["Find"] is { } find) cell["Find"] = FinerUnits.RefineReward(find);
    }];

    public int Depth = FirstDepth;
    public int NextPickaxe;  // when one is due; 0 while none is on its way
    public Dictionary<int, Segment> Segments = [];

    /// <summary>None above the surface, and below what has been made.</summary>
    public Cell? CellAt(int index) =>
        index < 0 ? null : Segments.GetValueOrDefault(index / PitGrid.SegmentCells)?.Cells[index % PitGrid.SegmentCells];

    public int TypeAt(int index) => CellAt(index)?.Type ?? PitGrid.Dug;

    /// <summary>
    /// Drops the segments that have left the window and makes those that have entered it. Returns the new ones. What the last
    /// step put out of sight stays for one more, since a find there may just have been tapped.
    /// </summary>
    public List<int> FollowDepth(PitMaker maker)
    {
        int top = Math.Max(0, Depth - PitGrid.RowsAbove), first = top / PitGrid.SegmentRows, last = (Depth + 1) / PitGrid.SegmentRows;
        foreach (int passed in Segments.Keys.Where(number => number < (top - 1) / PitGrid.SegmentRows).ToList()) Segments.Remove(passed);

        List<int> entered = [.. Enumerable.Range(first, last - first + 1).Except(Segments.Keys)];
        foreach (int number in entered) Segments[number] = maker.Make(number);
        return entered;
    }

    /// <summary>Names every cell, so that a layout which is changed later can't set the two ends at odds.</summary>
    public MiningMap ToMessage(int number) => new()
    {
        MapUniqueId = number,
        MiningMapConfId = Segments[number].Layout,
        ReplaceBlocks = { Segments[number].Cells.Select((cell, i) => cell.ToMessage(number * PitGrid.SegmentCells + i)) },
    };

    public sealed class Segment
    {
        public int Layout;
        public List<Cell> Cells = [];
    }

    public sealed class Cell
    {
        public int Type;
        public bool Cracked;
        public int Temple;
        public int Marker;
        public string? Find;  // "item_count,..." that lies here

        public ReplaceBlock ToMessage(int index)
        {
            var block = new ReplaceBlock { BlockIndex = index, BlockType = Type };
            if (Cracked) block.Cracked = true;
            if (Temple != 0) block.TempleConfId = Temple;
            if (Find == null) return block;

            block.RewardConfId = Marker;
            block.RewardItem.Add(ItemText.Parse(Find));
            return block;
        }
    }
}
