using System.Net;

namespace Kestrune.Tests.Server;

public class GmRulesTests : RuleTest
{
    [Theory]
    [InlineData("act=addMoney&coin=99999999999999999999999", HttpStatusCode.OK)]
    [InlineData("act=addItem&items=90003_5|90004_1", HttpStatusCode.OK)]
    [InlineData("act=addItem&items=5_5", HttpStatusCode.BadRequest)]
    [InlineData("act=addItem&items=x", HttpStatusCode.BadRequest)]
    [InlineData("act=finishGuide&id=100,101", HttpStatusCode.OK)]
    [InlineData("act=nothing", HttpStatusCode.BadRequest)]
    [InlineData("act=addMoney&coin=1&passwd=wrong", HttpStatusCode.Forbidden)]
    public async Task Gm_acts(string act, HttpStatusCode status)
    {
        await using var client = await Enter();
        using var http = new HttpClient(new SocketsHttpHandler { UseProxy = false });
        string login = act.Contains("passwd") ? "username=tester" : "username=tester&passwd=secret";

        var response = await http.GetAsync($"{Server.HttpUrl}/gm?{login}&account={client.Account.OpenId}&{act}",
            TestContext.Current.CancellationToken);
        Assert.Equal(status, response.StatusCode);
        if (status != HttpStatusCode.OK) return;

        if (act.Contains("coin"))
            Assert.Equal("99999999999999999999999", (await client.Next<S2CUpdatePlayer>(Game.PlayerInfoUpdate)).PlayerInfo.Coin);
        else if (act.Contains("Guide")) Assert.Equal([100, 101], (await client.Next<S2CGuideList>(Game.GuideInfoList)).FinishIds);
        else
            Assert.Equal([90003, 90004],
                (await client.Next<S2CUpdateItem>(Game.ItemCommonUpdate)).UpdateItems.Select(item => item.ItemConfigId));
    }
}
