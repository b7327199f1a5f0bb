using System.Text.RegularExpressions;
using Google.Protobuf;
using Kestrune.Data;
using Kestrune.Protocol;
using Kestrune.Server;

namespace Kestrune.Tests.Server;

/// <summary>Every request there is, in any order, with numbers that no client of ours would send.</summary>
public sealed partial class HostileClientTests : StrictTest, IDisposable
{
    private const int Rounds = 4, Guesses = 150;

    private readonly Store _store = new(null);
    private readonly TestClock _clock = new();
    private readonly Random _chance = new(1);
    private readonly Rulebook _rules;
    private readonly long _id;
    private readonly RequestForger _forger;

    public HostileClientTests()
    {
        ConfigTables tables = TestServer.TablesWith([]);
        _rules = new Rulebook(tables, new GameClock(_clock, tables), new Random(1)).WithAllFeatures();
        _forger = new RequestForger(tables, _chance);
        _id = _store.FindOrCreate(Secret.Hash("hostile"), _rules.Clock.Now).Id;
    }

    public void Dispose() => _store.Dispose();

    [Theory]
    [InlineData(Sample.New)]
    [InlineData(Sample.Week)]
    [InlineData(Sample.Top)]
    public void No_request_throws_leaves_a_trace_when_refused_or_makes_a_count_negative(Sample sample)
    {
        Act(player => SampleShare.Prepare(player, sample, guided: false));
        Act(player => player.OpenAll());
        for (int round = 0; round < Rounds; round++)
        {
            _clock.Now += TimeSpan.FromHours(5);
            Act(player => player.Enter());
            Act(player => _rules.Lists.ToList().ForEach(list => _forger.Hear(list.Key, list.Value(player))));
            foreach ((Game code, var rule) in _rules.Requests.OrderBy(_ => _chance.Next()))
            {
                IMessage request = Fitting(code, Enumerable.Range(0, Guesses).Select(_ => _forger.Guess(code, rule.Message)));
                foreach (IMessage twisted in _forger.Twists(request)) Ask(code, twisted);
                Ask(code, request);
                Ask(code, request);
            }
        }
    }

    /// <summary>The first that would be granted, or any. Twisted, it gets to the rule's last checks.</summary>
    private IMessage Fitting(Game code, IEnumerable<IMessage> guesses)
    {
        Player player = LogIn().Player;
        return guesses.DistinctBy(guess => guess.ToByteString()).FirstOrDefault(IsGranted) ?? guesses.First();

        bool IsGranted(IMessage guess)
        {
            try { _rules.Requests[code].Decode(guess.ToByteArray()).Answer(player); }
            catch (Refusal) { return false; }
            finally { player.Forget(); }
            return true;
        }
    }

    private void Ask(Game code, IMessage message)
    {
        Request request = _rules.Requests[code].Decode(message.ToByteArray());
        Dictionary<string, string> before = Stored();
        Session session = LogIn();
        bool isGranted = session.Act(() => _forger.Hear(code, request.Answer(session.Player)), code, refused: request.Refused);

        string[] changed = [.. Stored().Except(before).Select(part => $"{part.Key} {part.Value}")];
        Assert.True(isGranted || changed is [], $"{code} {message} was refused, yet changed {changed.FirstOrDefault()}");
        Assert.All(changed, part => Assert.False(Negative().IsMatch(part), $"{code} {message} left {part}"));
    }

    private Session LogIn() => new(new Player(_id, _store, _rules) { HasEntered = true }, _rules);

    private void Act(Action<Player> act)
    {
        Session session = LogIn();
        Assert.True(session.Act(() =>
        {
            act(session.Player);
            return null;
        }));
    }

    private Dictionary<string, string> Stored()
    {
        Dictionary<string, string> parts = [];
        _store.Open(_id, parts);
        return parts;
    }

    [GeneratedRegex("""[:,\[]"?-\d+["\],}]""")]
    private static partial Regex Negative();
}
