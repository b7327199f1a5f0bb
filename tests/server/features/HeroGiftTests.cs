using Kestrune.Data;
using Kestrune.Protocol;

namespace Kestrune.Tests.Server;

public class HeroGiftTests : RuleTest
{
    private const int FirstHero = 100001;

    protected override IEnumerable<IConfig> Rows => [new RedeemCodeConfig { TypeId = 1, Code = "TWINS", Items = $"{FirstHero}_2" }];

    [Fact]
    public async Task A_hero_won_again_shows_as_the_stones_he_becomes()
    {
        await using var client = await Enter();
        var shown = Assert.Single((await client.Ask<S2CRedeemCode>(Game.PlayerRedeemCode, new C2SRedeemCode { Code = "TWINS" })).GainItems);
        Assert.Equal((ItemId.GrowthStone, 40), (shown.ItemConfigId, shown.Count));
        Assert.Equal(40, client.Last<S2CUpdateItem>(Game.ItemCommonUpdate).UpdateItems.Single().Count);
    }
}
