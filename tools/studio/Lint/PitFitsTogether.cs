/*
 * Holds two mining tables against the constants of PitGrid: every layout's cells and top row, then
 * every temple's size. One layout can yield two faults, as its tests are independent.
 */
namespace Kestrune.Studio;

/// <summary>The pit's layouts fill their segments and stop a fall, and its temples fit below a segment's top row.</summary>
internal sealed class PitFitsTogether : Check
{
    public override IEnumerable<string> Faults(Content content)
    {
        foreach (MiningMapConfig layout in MiningMapConfigTable.Ins.Rows)
        {
            if (layout.BlockBase.Count != PitGrid.SegmentCells
                || layout.BlockBase.Except([PitGrid.Dug, PitGrid.Earth, PitGrid.Stone]).Any())
                yield return $"MiningMapConfig {layout.TypeId} BlockBase: wants {PitGrid.SegmentCells} cells of 0, 1 or 2";
            // The first PitGrid.Columns cells of BlockBase are the top row; only layouts with
            // IsDefault 0 must be closed there.
            if (layout.IsDefault == 0 && layout.BlockBase.Take(PitGrid.Columns).Any(PitGrid.IsOpen))
                yield return $"MiningMapConfig {layout.TypeId} BlockBase: a hole in the top row lets the window fall through";
        }
        // A temple may be as wide as the segment, but must be at least one row lower.
        foreach (MiningTempleConfig temple in MiningTempleConfigTable.Ins.Rows)
            if (temple.GetSize() is not ( > 0 and < PitGrid.SegmentRows, > 0 and <= PitGrid.Columns))
                yield return $"MiningTempleConfig {temple.TypeId} Temple: {temple.Temple} is no size that fits a segment";
    }
}
