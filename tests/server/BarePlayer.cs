using System.Text.RegularExpressions;
using Google.Protobuf;

namespace Kestrune.Tests.Server;

/// <summary>A player and the rules, without a wire: fast enough for thousands of requests, each held to what all must keep.</summary>
internal sealed partial class BarePlayer
{
    private readonly Store _store;
    private readonly long _id;

    public BarePlayer(Store store, TimeProvider clock) : this(store, new GameClock(clock, Tables)) { }

    private BarePlayer(Store store, GameClock clock)
    {
        _store = store;
        _id = store.FindOrCreate(Secret.Hash(Secret.New()), clock.Now).Id;
        Rules = new Rulebook(Tables, clock, new Random(1)).WithAllFeatures();
    }

    public static ConfigTables Tables => TestServer.TablesWith([]);

    public Rulebook Rules { get; }

    /// <summary>Another player who owns the same. All twins have the same luck.</summary>
    public BarePlayer Twin()
    {
        var twin = new BarePlayer(_store, Rules.Clock);
        Assert.True(_store.Save(twin._id, _store.Open(twin._id, []), Stored()));
        return twin;
    }

    public Session LogIn() => new(new Player(_id, _store, Rules) { HasEntered = true }, Rules);

    public void Act(Action<Player> act) => Assert.True(LogIn().Act(act));

    /// <summary>Fails if a refusal leaves a trace or a count becomes negative. What throws is an error in the log.</summary>
    public Outcome Ask(Game code, IMessage message)
    {
        Request request = Rules.Requests[code].Decode(message.ToByteArray());
        Dictionary<string, string> before = Stored();
        Session session = LogIn();
        IMessage? reply = null;
        bool isGranted = session.Act(() => reply = request.Answer(session.Player), code, refused: request.Refused);

        string[] changes = [.. Stored().Except(before).Select(part => $"{part.Key} {part.Value}")];
        Assert.True(isGranted || changes is [], $"{code} {message} was refused, yet changed {changes.FirstOrDefault()}");
        Assert.All(changes, part => Assert.False(Negative().IsMatch(part), $"{code} {message} left {part}"));
        return new Outcome(reply, changes);
    }

    public Dictionary<string, string> Stored()
    {
        Dictionary<string, string> parts = [];
        _store.Open(_id, parts);
        return parts;
    }

    [GeneratedRegex("""[:,\[]"?-\d+["\],}]""")]
    private static partial Regex Negative();

    /// <param name="Changes">Each part that is stored differently now.</param>
    public sealed record Outcome(IMessage? Reply, string[] Changes);
}
