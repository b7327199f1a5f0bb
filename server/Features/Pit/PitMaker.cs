using Kestrune.Data;

namespace Kestrune.Server;

/// <summary>Makes the pit's segments: a layout, some finds in its ground, and now and then a temple.</summary>
internal sealed class PitMaker(ConfigTables tables, Random chance)
{
    private const int FindsInSegment = 4, SegmentsForATemple = 3, ChestMarker = 101;

    /// <summary>Everybody sees a temple with his first pickaxes.</summary>
    private const int FirstTempleSegment = 1;

    public Pit.Segment Make(int number)
    {
        bool isMouth = number == 0;
        var layout = chance.Pick(tables.Get<MiningMapConfigTable>().Rows.Where(row => (row.IsDefault == 1) == isMouth).ToList());
        List<Pit.Cell> cells = [.. layout.BlockBase.Select(type => new Pit.Cell { Type = type })];
        if (!isMouth)
        {
            if (number == FirstTempleSegment || chance.Next(SegmentsForATemple) == 0) BuildTemple(cells);
            foreach (var cell in cells.Where(cell => !PitGrid.IsOpen(cell.Type)).OrderBy(_ => chance.Next()).Take(FindsInSegment))
                LayFind(cell, inTemple: false);
        }
        return new Pit.Segment { Layout = layout.TypeId, Cells = cells };
    }

    /// <summary>The segment's top row stays whole: the window never sinks so far at once that a treasure is out of sight.</summary>
    private void BuildTemple(List<Pit.Cell> cells)
    {
        var temple = chance.Pick(tables.Get<MiningTempleConfigTable>().Rows);
        (int rows, int columns) = temple.GetSize();
        int corner = chance.Next(1, PitGrid.SegmentRows - rows + 1) * PitGrid.Columns + chance.Next(PitGrid.Columns - columns + 1);
        List<Pit.Cell> hall = [.. PitGrid.Area(corner, rows, columns).Select(index => cells[index])];
        foreach (var cell in hall) cell.Type = PitGrid.Dug;
        (hall[0].Type, hall[0].Temple) = (PitGrid.Temple, temple.TypeId);

        List<Pit.Cell> floor = hall[^columns..];
        foreach (var cell in floor) LayFind(cell, inTemple: true);
        (floor[columns / 2].Marker, floor[columns / 2].Find) = (ChestMarker, temple.TempleReward);
    }

    private void LayFind(Pit.Cell cell, bool inTemple)
    {
        var finds = tables.Get<MiningRewardConfigTable>().Rows.Where(row => (row.IsTemple == 1) == inTemple);
        var find = chance.Pick(finds, row => row.Weight);
        (cell.Marker, cell.Find) = (find.TypeId, find.Reward);
    }
}
