/*
 * Sends the running server what a web page or a foreign program might send, and checks that it is
 * turned away with the right status. The last test uses a proper client that leaves its answers
 * unacknowledged, and checks that it can no longer resume.
 */
using System.Net;
using System.Net.WebSockets;

namespace Kestrune.Tests.Server;

/// <summary>What reaches the port and is not our client.</summary>
public sealed class OutsiderTests : RuleTest
{
    private static CancellationToken Stop => TestContext.Current.CancellationToken;

    [Fact]
    public async Task A_web_page_gets_no_socket()
    {
        // Without CollectHttpResponseDetails the status of a refused connection could not be read
        // afterwards. No proxy may stand between the test and the local port.
        using var socket = new ClientWebSocket { Options = { Proxy = null, CollectHttpResponseDetails = true } };
        socket.Options.SetRequestHeader("Origin", "https://example.org");
        await Assert.ThrowsAsync<WebSocketException>(() => socket.ConnectAsync(new Uri(Server.Url), Stop));
        Assert.Equal(HttpStatusCode.Forbidden, socket.HttpStatusCode);
    }

    [Theory]
    [InlineData("application/x-www-form-urlencoded", null, HttpStatusCode.Conflict)]
    [InlineData("application/x-www-form-urlencoded", "null", HttpStatusCode.Forbidden)]
    [InlineData("application/json", null, HttpStatusCode.BadRequest)]
    [InlineData("multipart/form-data", null, HttpStatusCode.BadRequest)]
    public async Task The_payment_desk_takes_only_forms_and_none_from_a_web_page(string type, string? origin, HttpStatusCode status)
    {
        using var http = new HttpClient(new SocketsHttpHandler { UseProxy = false });
        // A null leaves the header out, while the text "null" is sent as an origin. Browsers send
        // that text for pages whose origin they hide, and it is refused like any other.
        if (origin != null) http.DefaultRequestHeaders.Add("Origin", origin);
        using var body = new StringContent("order=1", null, type);
        Assert.Equal(status, (await http.PostAsync($"{Server.HttpUrl}/pay", body, Stop)).StatusCode);
    }

    [Fact]
    public async Task Large_answers_that_nobody_acknowledges_are_not_kept_for_a_resume()
    {
        await using var client = await Enter();
        // The names alone come to 50 * 60,000 = 3,000,000 characters, and no heartbeat
        // acknowledges an answer.
        for (int i = 0; i < 50; i++)
            await client.Ask<S2CAttrLevelUp>(Game.CharacterAttrLevelUp, new C2SAttrLevelUp { AttrKey = new string('x', 60_000) });

        await using var next = await TestClient.Connect(Server.Url);
        var resume = new C2SReconnect { PlayerId = client.Account.PlayerId, ReconnectKey = client.Account.ReconnectKey };
        Assert.NotEqual(0, (await next.Ask<S2CReconnect>(Game.GtPlayerReconnect, resume)).ReconnectResult);
    }
}
