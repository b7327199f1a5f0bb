/*
 * Puts the player's pit at the sample's depth, has it follow that depth with a maker of fixed
 * seed, and opens a winding path through the rows just above.
 */
namespace Kestrune.Driver;

/// <summary>A winding shaft that is dug down to the depth row, and tools to go on with.</summary>
internal sealed class PitShare : SampleShare
{
    private const int Seed = 4;

    private static readonly int[] Winding = [2, 2, 3, 3, 3, 4, 3, 2, 1, 1];

    protected override void Add(Player player, Sample sample)
    {
        var pit = player.Get<Pit>();
        pit.Depth = sample.Pick(week: 326, top: 12_345);
        pit.FollowDepth(new PitMaker(player.Tables, new Random(Seed)));
        for (int row = pit.Depth - PitGrid.RowsAbove; row < pit.Depth; row++)
        {
            // Opening the next row's column too makes neighbouring rows share one: row 324 opens 3
            // and 4, row 325 opens 4 and 3.
            Open(pit, row, Winding[row % Winding.Length]);
            Open(pit, row, Winding[(row + 1) % Winding.Length]);
        }

        player.Give(ItemId.Pickaxe, sample.Pick(week: 18, top: 999));
        player.Give(ItemId.Bomb, sample.Pick(week: 4, top: 999));
        player.Give(ItemId.Drill, sample.Pick(week: 2, top: 999));
    }

    private static void Open(Pit pit, int row, int column)
    {
        var cell = pit.CellAt(row * PitGrid.Columns + column)!;
        // Cells that are open already keep their type.
        if (!PitGrid.IsOpen(cell.Type)) cell.Type = PitGrid.Dug;
    }
}
