using Kestrune.Tests.Server;

namespace Kestrune.Tests.Data;

public class StarYieldTests
{
    [Theory]
    [InlineData(41, 0f)]
    [InlineData(40, 0f)]
    [InlineData(39, 50f)]
    [InlineData(38, 66.66f)]  // cut, not rounded
    [InlineData(8, 96.96f)]
    [InlineData(1, 97f)]
    public void Loss_below_the_suitable_level(int heroLevel, float percent) =>
        Assert.Equal(percent, StarYield.Loss(new StarListConfig { MiningLevel = 40 }, heroLevel));

    /// <summary>Whole coins are paid, so a star must yield enough of them for the smallest bonus to show.</summary>
    [Fact]
    public void Each_level_of_the_mine_and_of_a_star_adds_to_every_yield()
    {
        ConfigTables tables = BarePlayer.Tables;
        var levels = tables.Get<MiningLevelConfigTable>().Rows;
        var stars = tables.Get<StarLevelConfigTable>().Rows.Where(row => row.StarLevel > 0).GroupBy(row => row.StarId).ToList();
        Assert.NotEmpty(stars);
        Assert.All(stars, star =>
        {
            Assert.Distinct(levels.Select(level => StarYield.Speed(star.First(), level, isOwnType: false, loss: 0)));
            Assert.Distinct(star.Select(row => StarYield.Speed(row, levels[0], isOwnType: false, loss: 0)));
        });
        // Even a hero who is far too weak earns his promised share.
        Assert.Equal(3, StarYield.Speed(stars[0].First(), levels[0], isOwnType: false, loss: 97));
    }
}
