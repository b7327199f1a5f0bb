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
}
