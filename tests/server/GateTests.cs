/*
 * Drives a test server over client connections to check login, resuming, acknowledgement, garbage
 * and floods. Connect only opens a connection, while Enter also logs in, so a test that resumes
 * takes Connect and sends the reconnect request itself. Such a test logs in, drops the connection
 * with Vanish and presents the player id and key of the lost login, which ResumeRequest copies.
 * Resume does this over a connection of its own that is closed again when it returns. A result of
 * 0 is a grant, and the tests take any other number as a refusal.
 */
namespace Kestrune.Tests.Server;

public class GateTests
{
    private const string Token = "a token long enough";

    [Fact]
    public async Task The_road_leads_from_the_notice_into_the_game()
    {
        using var server = new TestServer();
        await using var first = await TestClient.Connect(server.Url);
        var notice = await first.Ask<S2CNotice>(Game.GtNoticeData, new C2SNotice());
        var gate = await first.Ask<RespGateAddr>(Game.AuthSelectLoginAddr, new ReqSelectGateAddr { OpenId = Token });
        Assert.Contains("\"popUp\": \"0\"", notice.NoticeDataJson);

        // The address is taken from the gate's answer and not from the test server, so a wrong one
        // in that answer fails here.
        await using var client = await TestClient.Enter(gate.GateLoginUrl);
        Assert.True(client.Account is { Result: 0, NewRole: true, HasOpenId: true });
        Assert.Equal(server.Clock.Now.ToUnixTimeSeconds(), client.Account.ServerTime);

        // The client builds the game when the player info arrives, so everything else has to be there.
        Assert.Equal(Game.GtPlayerInfo, client.Codes.Last());
        Assert.Subset(client.Codes.ToHashSet(),
            new HashSet<Game> { Game.ItemInfoList, Game.HeroInfoList, Game.StageMainProgress, Game.AdModuleInfo });
        Assert.DoesNotContain(Game.PlayerInfoUpdate, client.Codes);
        Assert.Equal(100001, client.Last<S2CHeroList>(Game.HeroInfoList).Dresses);

        var info = client.Last<S2CPlayerInfo>(Game.GtPlayerInfo);
        Assert.Equal("0", info.PlayerInfo.Coin);
        Assert.Equal((1, "10", 10L), (info.AttrsLevel.AtkLevel, info.AttrsLevel.AtkUpCost, info.AttrsLevel.AttrSet.Attack));
    }

    [Fact]
    public async Task A_token_is_an_account()
    {
        using var server = new TestServer();
        await using var client = await TestClient.Enter(server.Url, Token);
        await using var other = await TestClient.Enter(server.Url, "quite another token");
        await using var again = await TestClient.Enter(server.Url, Token);
        await using var none = await TestClient.Connect(server.Url);
        var refused = await none.Ask<S2CLogin>(Game.AuthLoginCheck, new C2SLogin { PlatToken = "" });

        Assert.NotEqual(client.Account.PlayerId, other.Account.PlayerId);
        // The same token finds the same player again, and the second login no longer counts as a
        // new role.
        Assert.Equal((client.Account.PlayerId, false), (again.Account.PlayerId, again.Account.NewRole));
        Assert.NotEqual(0, refused.Result);

        // The newer login ends the older one, which cannot come back.
        await client.UntilClosed();
        Assert.Contains(Game.GtPlayerKickOffline, client.Codes);
        // The key is still the one from the first login, which the login of "again" has made
        // worthless.
        Assert.NotEqual(0, (await Resume(server, client)).ReconnectResult);
    }

    [Fact]
    public async Task A_connection_belongs_to_one_account()
    {
        using var server = new TestServer();
        await using var client = await TestClient.Enter(server.Url);
        // Send does not wait for an answer. The heartbeat after it does, so an answer to the
        // second login would have come in before the codes are counted. The single one found is
        // from Enter.
        await client.Send(Game.AuthLoginCheck, new C2SLogin { PlatToken = "quite another token" });
        await client.Ask<S2CHeartbeat>(Game.GtPlayerHeartbeat, new C2SHeartbeat());
        Assert.Single(client.Codes, Game.AuthLoginCheck);
    }

    [Fact]
    public async Task A_resumed_connection_gets_what_it_missed_and_nothing_twice()
    {
        using var server = new TestServer();
        await using var lost = await TestClient.Enter(server.Url);
        // These are the numbers that the client reports as received. Frames without a positive
        // number are left out.
        int[] seen = [.. lost.Received.Select(buffer => buffer.BufServerNo).Where(number => number > 0)];
        lost.Vanish();
        // The coins are given while the client is away, so their update has to be kept for the
        // resume.
        server.Act(lost, player => player.Give(ItemId.Coin, 5));

        await using var client = await TestClient.Connect(server.Url);
        var resumed = await client.Ask<S2CReconnect>(Game.GtPlayerReconnect, ResumeRequest(lost, seen));
        Assert.Equal(0, resumed.ReconnectResult);
        Assert.NotEqual(lost.Account.ReconnectKey, resumed.ReconnectKey);
        Assert.Equal("5", (await client.Next<S2CUpdatePlayer>(Game.PlayerInfoUpdate)).PlayerInfo.Coin);
        // The exact list shows that no frame of the login came a second time, since the request
        // named them as seen.
        Assert.Equal([Game.GtPlayerReconnect, Game.PlayerInfoUpdate], client.Codes);
    }

    [Fact]
    public async Task A_key_is_good_until_the_client_shows_that_it_has_the_next()
    {
        using var server = new TestServer();
        await using var lost = await TestClient.Enter(server.Url);
        lost.Vanish();
        // Twice the answer is lost; or somebody has overheard the key.
        string[] unseen = [(await Resume(server, lost)).ReconnectKey, (await Resume(server, lost)).ReconnectKey];
        // The third resume still uses the key of the login. It is granted because no client has
        // yet sent anything on a connection resumed with a later key.
        await using var client = await TestClient.Connect(server.Url);
        var resumed = await client.Ask<S2CReconnect>(Game.GtPlayerReconnect, ResumeRequest(lost));
        // This first request after the resume proves that the client holds the new key. From here
        // on the older ones are refused.
        await client.Ask<S2CHeartbeat>(Game.GtPlayerHeartbeat, new C2SHeartbeat());

        foreach (string key in (string[])["", lost.Account.ReconnectKey, .. unseen])
            Assert.NotEqual(0, (await Resume(server, lost, key)).ReconnectResult);
        // The refused attempts must not have cost the resumed client its connection.
        await client.Ask<S2CHeartbeat>(Game.GtPlayerHeartbeat, new C2SHeartbeat());
        // The newest key works even while the connection that received it is still open.
        Assert.Equal(0, (await Resume(server, lost, resumed.ReconnectKey)).ReconnectResult);
    }

    [Fact]
    public async Task No_key_brings_back_a_login_that_another_has_ended()
    {
        using var server = new TestServer();
        await using var lost = await TestClient.Enter(server.Url);
        lost.Vanish();
        // This resume is granted, which leaves two keys that might still be accepted: the login's
        // and this one.
        string unseen = (await Resume(server, lost)).ReconnectKey;
        // Both Enter calls use the default token, so this is a newer login to the same account.
        await using var next = await TestClient.Enter(server.Url);
        foreach (string key in (string[])["", lost.Account.ReconnectKey, unseen])
            Assert.NotEqual(0, (await Resume(server, lost, key)).ReconnectResult);
        // The newer login must still be served after the refused attempts.
        await next.Ask<S2CHeartbeat>(Game.GtPlayerHeartbeat, new C2SHeartbeat());
    }

    [Fact]
    public async Task An_acknowledged_frame_is_not_sent_again()
    {
        using var server = new TestServer();
        await using var lost = await TestClient.Enter(server.Url);
        // The heartbeat carries the numbers of all frames received so far, which acknowledges
        // them.
        var heartbeat = new C2SHeartbeat { ServerSequenceNO = { lost.Received.Select(buffer => buffer.BufServerNo) } };
        var reply = await lost.Ask<S2CHeartbeat>(Game.GtPlayerHeartbeat, heartbeat);
        Assert.Equal(server.Clock.Now.ToUnixTimeSeconds(), reply.ServerTime);
        lost.Vanish();

        await using var client = await TestClient.Connect(server.Url);
        // The request names no seen frames, so only the earlier heartbeat can keep the login's
        // frames from being sent again.
        await client.Ask<S2CReconnect>(Game.GtPlayerReconnect, ResumeRequest(lost));
        await client.Ask<S2CHeartbeat>(Game.GtPlayerHeartbeat, new C2SHeartbeat());
        Assert.Equal([Game.GtPlayerReconnect, Game.GtPlayerHeartbeat], client.Codes);
    }

    /// <summary>
    /// The text only labels the case in the test results, and the test discards it.
    /// </summary>
    public static TheoryData<string, byte[]> Garbage => new()
    {
        { "too short", [1, 2, 3] },
        { "no such code", [0, 0, 0, 9, 0, 0] },
        { "does not decode", [0, 0, 0x08, 0x35, 0, 1, 0xFF, 0xFF, 0xFF] },
        { "too long", new byte[100_000] },
    };

    [Theory]
    [MemberData(nameof(Garbage))]
    public async Task Garbage_costs_its_sender_the_connection_and_nobody_else(string _, byte[] frame)
    {
        using var server = new TestServer();
        await using var bystander = await TestClient.Enter(server.Url, "a bystander's token");
        await using var client = await TestClient.Enter(server.Url);

        // The frame goes out as it stands, without the packing that Send does for a request.
        await client.SendRaw(frame);
        await client.UntilClosed();
        await bystander.Ask<S2CHeartbeat>(Game.GtPlayerHeartbeat, new C2SHeartbeat());
    }

    [Fact]
    public async Task A_flood_ends_the_connection()
    {
        using var server = new TestServer();
        await using var client = await TestClient.Enter(server.Url);
        // Sending has to fail at some point before 100,000 heartbeats are out. Which exception it
        // is depends on how the closing reaches the client, so any will do.
        await Assert.ThrowsAnyAsync<Exception>(async () =>
        {
            for (int i = 0; i < 100_000; i++)
                await client.Send(Game.GtPlayerHeartbeat, new C2SHeartbeat());
        });
        // The account itself is not shut out: the same token logs in again and finds the same
        // player.
        await using var next = await TestClient.Enter(server.Url);
        Assert.Equal(client.Account.PlayerId, next.Account.PlayerId);
    }

    [Fact]
    public void A_taken_port()
    {
        // Port 0 lets the system choose a free one, so the test does not depend on a fixed number.
        using var first = GameServer.Start(new GameServerOptions { Port = 0 });
        using var second = GameServer.Start(new GameServerOptions { Port = first.Port, AnyPortIfTaken = true });
        Assert.NotEqual(first.Port, second.Port);
        // The first server still holds its port here, and without AnyPortIfTaken the start fails
        // instead of moving to another.
        Assert.Throws<IOException>(() => GameServer.Start(new GameServerOptions { Port = first.Port }));
    }

    private static async Task<S2CReconnect> Resume(TestServer server, TestClient lost, string? key = null)
    {
        await using var client = await TestClient.Connect(server.Url);
        C2SReconnect request = ResumeRequest(lost);
        // Only null falls back to the key of the login. An empty string is sent as it is, which
        // the tests use as a wrong key.
        request.ReconnectKey = key ?? request.ReconnectKey;
        return await client.Ask<S2CReconnect>(Game.GtPlayerReconnect, request);
    }

    /// <summary>
    /// Without numbers in seen the list stays empty, and the request claims that no frame has
    /// arrived.
    /// </summary>
    private static C2SReconnect ResumeRequest(TestClient lost, params int[] seen) => new()
    {
        PlayerId = lost.Account.PlayerId,
        ReconnectKey = lost.Account.ReconnectKey,
        ServerSequenceNO = { seen },
    };
}
