using System.Text.RegularExpressions;
using Kestrune.Network;
using Kestrune.Tests.Client;
using Kestrune.Tests.Server;

namespace Kestrune.Tests.Whole;

/// <summary>
/// The server drops a request without a rule in silence, and reads one of another shape as if it were right. The client drops
/// what no manager hears.
/// </summary>
public partial class RequestTests : GameTest
{
    /// <summary>The gate answers these by itself.</summary>
    private static readonly string[] OfTheGate = [nameof(C2SNotice), nameof(C2SLogin), nameof(C2SReconnect), nameof(C2SHeartbeat)];

    [Fact]
    public void Every_request_in_the_clients_code_has_its_rule()
    {
        Rulebook rules = Rules();
        Match[] requests =
        [
            .. from file in Directory.EnumerateFiles(Path.Combine(ContentFolder.Sources, "..", "client"), "*.cs",
                SearchOption.AllDirectories)
               from match in Request().Matches(File.ReadAllText(file))
               where !OfTheGate.Contains(match.Groups["shape"].Value)
               select match,
        ];

        Assert.NotEmpty(requests);
        Assert.Empty(requests.Where(request => !HasRule(request.Groups["code"], request.Groups["shape"])).Select(request => request.Value));

        bool HasRule(Group code, Group shape) => rules.Requests.Any(rule =>
            rule.Value.Message.ClrType.Name == shape.Value && (!code.Success || $"{rule.Key}" == code.Value));
    }

    /// <summary>The link would not send it.</summary>
    [Fact]
    public void Every_request_has_its_kind() => Assert.All(Rules().Requests.Keys, request => RequestKinds.Of(request));

    [Fact]
    public void Whatever_the_login_brings_has_its_manager()
    {
        HashSet<Game> asked = [], lost = [];
        void Note(int code, bool isSent)
        {
            if (isSent) asked.Add((Game)code);
            else if (!asked.Contains((Game)code) && !TcpNetworkMgr.Ins.proxy!.Hears(code)) lost.Add((Game)code);
        }
        NetProxy.MessagePassed += Note;
        try { EnterGame(Sample.Week); }
        finally { NetProxy.MessagePassed -= Note; }

        Assert.True(lost.Count == 0, $"no manager hears {string.Join(", ", lost)}: name the one that should in MgrControl.InitModule");
    }

    private static Rulebook Rules()
    {
        ConfigTables tables = TestServer.TablesWith([]);
        return new Rulebook(tables, new GameClock(new TestClock(), tables), new Random(1)).WithAllFeatures();
    }

    /// <summary>A request's type, with the code before it where the two stand together.</summary>
    [GeneratedRegex(@"(Game\.(?<code>\w+),\s*new )?\b(?<shape>C2S\w+)")]
    private static partial Regex Request();
}
