using Google.Protobuf;

namespace Kestrune.Tests.Server;

/// <summary>Every request there is, in any order, with numbers that no client of ours would send.</summary>
public sealed class HostileClientTests : StrictTest, IDisposable
{
    private const int Rounds = 4, Guesses = 150;

    private readonly Store _store = new(null);
    private readonly TestClock _clock = new();
    private readonly Random _chance = new(1);
    private readonly BarePlayer _player;
    private readonly RequestForger _forger;

    public HostileClientTests()
    {
        _player = new BarePlayer(_store, _clock);
        _forger = new RequestForger(BarePlayer.Tables, _chance);
    }

    public static TheoryData<string> Forms => [.. ValidForms.All.Keys];

    public void Dispose() => _store.Dispose();

    [Theory]
    [InlineData(Sample.New)]
    [InlineData(Sample.Week)]
    [InlineData(Sample.Top)]
    public void No_request_throws_leaves_a_trace_when_refused_or_makes_a_count_negative(Sample sample)
    {
        Become(_player, sample);
        for (int round = 0; round < Rounds; round++)
        {
            _clock.Now += TimeSpan.FromHours(5);
            _player.Act(player => player.Enter());
            _player.Act(player => _player.Rules.Lists.ToList().ForEach(list => _forger.Hear(list.Key, list.Value(player))));
            foreach ((Game code, var rule) in _player.Rules.Requests.OrderBy(_ => _chance.Next()))
            {
                IMessage request = Fitting(code, Enumerable.Range(0, Guesses).Select(_ => _forger.Guess(code, rule.Message)));
                foreach (IMessage message in RequestSpoiler.Spoil(request).Select(spoiled => spoiled.Request).Concat([request, request]))
                    _forger.Hear(code, _player.Ask(code, message).Reply);
            }
        }
    }

    [Theory, MemberData(nameof(Forms))]
    public void A_valid_request_counts_once_and_a_spoiled_one_gains_nothing(string form)
    {
        foreach (Sample sample in Enum.GetValues<Sample>())
        {
            var ready = new BarePlayer(_store, _clock);
            Become(ready, sample);
            ready.Act(player => player.Enter());
            (Game code, IMessage request) = ValidForms.Prepare(form, ready);

            BarePlayer honest = ready.Twin();
            string[] due = honest.Ask(code, request).Changes;
            Assert.True(due is not [], $"{sample}: {request} is not valid");
            Assert.Empty(honest.Ask(code, request).Changes);

            foreach ((IMessage spoiled, bool isAbsurd) in RequestSpoiler.Spoil(request))
            {
                string[] changes = ready.Twin().Ask(code, spoiled).Changes;
                // The rule may have no use for the field, and then does what it would have done anyway.
                Assert.True(!isAbsurd || changes is [] || changes.SequenceEqual(due),
                    $"{sample}: {spoiled} left {changes.Except(due).FirstOrDefault()}");
            }
        }
    }

    private static void Become(BarePlayer who, Sample sample)
    {
        who.Act(player => SampleShare.Prepare(player, sample, guided: false));
        who.Act(player => player.OpenAll());
    }

    /// <summary>The first that would be granted, or any. Spoiled, it gets to the rule's last checks.</summary>
    private IMessage Fitting(Game code, IEnumerable<IMessage> guesses)
    {
        Player player = _player.LogIn().Player;
        return guesses.DistinctBy(guess => guess.ToByteString()).FirstOrDefault(IsGranted) ?? guesses.First();

        bool IsGranted(IMessage guess)
        {
            try { _player.Rules.Requests[code].Decode(guess.ToByteArray()).Answer(player); }
            catch (Refusal) { return false; }
            finally { player.Forget(); }
            return true;
        }
    }
}
