namespace Kestrune.Tests.Data;

public class PitGridTests
{
    [Theory]
    [InlineData(ItemId.Bomb, 60, new[] { 60, 48, 54, 66, 72, 55, 61, 67, 62 })]
    [InlineData(ItemId.Bomb, 64, new[] { 64, 62, 63, 57, 69, 52, 58, 70, 76, 59, 65, 71 })]
    [InlineData(ItemId.Bomb, -1, new[] { -1, -3, -2, -8, 4, -13, -7, 5, 11 })]  // above the surface, at the right wall
    [InlineData(ItemId.Drill, 36, new[] { -6, 0, 6, 12, 18, 24, 30, 31 })]
    [InlineData(ItemId.Drill, 2, new[] { -4, 2, 8, 14, 20, 26, 32, 31, 33 })]
    public void A_tool_never_reaches_round_a_wall(int tool, int aim, int[] cells) =>
        Assert.Equal(cells, PitGrid.Range(tool, PitGrid.Start(tool, aim, depth: 5)));

    [Fact]
    public void Light_follows_open_cells_and_ends_on_solid_ones()
    {
        // A shaft at the left wall into a temple, and a closed cave at the right wall.
        Dictionary<int, int> open = new() { [0] = PitGrid.Dug, [6] = PitGrid.Temple, [11] = PitGrid.Dug };

        var lit = PitGrid.Light(depth: 1, cell => cell < 0 ? PitGrid.Dug : open.GetValueOrDefault(cell, PitGrid.Earth));

        Assert.Equal([0, 1, 2, 3, 4, 5, 6, 7, 12], lit.Keys.Where(cell => cell >= 0).Order());
    }
}
