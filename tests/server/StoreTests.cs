/*
 * Checks what the data folder keeps when a server is killed, when two servers share it and when it
 * is read as plain bytes. One test runs the server as a process of its own, because only that can
 * be killed hard; the others use servers inside the test process. Clients log in with the same
 * usual token unless told otherwise, so a second login reaches the same player, even through
 * another server.
 */
using System.Diagnostics;
using System.Net;
using System.Text;
using System.Text.RegularExpressions;

namespace Kestrune.Tests.Server;

public sealed class StoreTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("kestrune").FullName;

    public void Dispose() => Directory.Delete(_folder, true);

    [Fact]
    public async Task What_was_answered_survives_a_hard_kill()
    {
        var (process, url) = StartProcess();
        using (process)
        {
            await using var client = await TestClient.Enter(url);
            Assert.True((await client.Ask<S2CRedeemCode>(Game.PlayerRedeemCode, new C2SRedeemCode { Code = "KESTRUNE" })).Success);
            // Ten upgrades answer with the levels 2 to 11, so 11 is what must be found after the
            // kill.
            for (int level = 2; level < 12; level++)
                Assert.Equal(level, (await client.Ask<S2CAttrLevelUp>(Game.CharacterAttrLevelUp,
                    new C2SAttrLevelUp { AttrKey = "hp" })).NewLevel);
            // A killed process gets no chance to save at its end, so whatever is found later was
            // stored by the time it was answered.
            process.Kill();
            await process.WaitForExitAsync(TestContext.Current.CancellationToken);
        }

        using var server = new TestServer(_folder);
        await using var again = await TestClient.Enter(server.Url);
        Assert.False(again.Account.NewRole);
        Assert.Equal(11, again.Last<S2CPlayerInfo>(Game.GtPlayerInfo).AttrsLevel.HpLevel);
        Assert.False((await again.Ask<S2CRedeemCode>(Game.PlayerRedeemCode, new C2SRedeemCode { Code = "KESTRUNE" })).Success);
    }

    [Fact]
    public async Task Two_servers_on_one_folder_never_overwrite_each_other()
    {
        using var first = new TestServer(_folder);
        using var second = new TestServer(_folder);
        await using var older = await TestClient.Enter(first.Url);
        await using var newer = await TestClient.Enter(second.Url);

        // The login at the second server is the later one, so only its change counts. The first
        // server must refuse the 100 coins and close its client, which leaves exactly 7.
        Assert.True(second.Act(newer, player => player.Give(ItemId.Coin, 7)));
        Assert.False(first.Act(older, player => player.Give(ItemId.Coin, 100)));
        await older.UntilClosed();

        await using var again = await TestClient.Enter(first.Url);
        Assert.Equal("7", again.Last<S2CPlayerInfo>(Game.GtPlayerInfo).PlayerInfo.Coin);
    }

    [Fact]
    public async Task Only_a_true_payment_ends_the_login_at_another_program()
    {
        using var first = new TestServer(_folder);
        using var second = new TestServer(_folder);
        await using var client = await TestClient.Enter(first.Url);
        var order = await client.Order(ChargeConfigTable.ClubMembership);

        Assert.Equal(HttpStatusCode.Conflict, await second.Pay(order.GameOrderId, "no secret"));
        // Succeeds only if the refused payment left this login alone. The coins must also outlast
        // the true payment at the other server, so the last login has to show both.
        Assert.True(first.Act(client, player => player.Give(ItemId.Coin, 7)));
        Assert.Equal(HttpStatusCode.OK, await second.Pay(order.GameOrderId, order.PrepareId));

        await using var again = await TestClient.Enter(first.Url);
        Assert.True(again.Last<S2CPlayerInfo>(Game.GtPlayerInfo).PlayerInfo is { MemberShip: true, Coin: "7" });
    }

    [Fact]
    public async Task Tokens_are_not_stored()
    {
        const string token = "a token that nobody may read";
        // The server is closed before the files are read, so the search covers what it writes at
        // its end too.
        using (var server = new TestServer(_folder))
            await (await TestClient.Enter(server.Url, token)).DisposeAsync();

        // Latin1 gives each byte one character, so a plain token would be found even in the middle
        // of binary data.
        foreach (string file in Directory.GetFiles(_folder))
            Assert.DoesNotContain(token, Encoding.Latin1.GetString(File.ReadAllBytes(file)));
    }

    private (Process Process, string Url) StartProcess()
    {
        string program = typeof(GameServer).Assembly.Location;
        var process = Process.Start(
            new ProcessStartInfo("dotnet", [program, "--port", "0", "--data", _folder]) { RedirectStandardOutput = true })!;
        // Waits for the server's first line, which names the address with the port that the system
        // chose for 0. If the output ends without a line, the address stays empty.
        string line = process.StandardOutput.ReadLine() ?? "";
        return (process, Regex.Match(line, @"ws://[^\s,]+").Value);
    }
}
