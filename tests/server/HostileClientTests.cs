/*
 * Puts guessed, spoiled and repeated requests to players prepared from each sample, without a
 * network. The first test lets Assail send guesses for every request and collects in _granted the
 * codes for which one was valid; those left over get more guesses, and one that still has none
 * fails the test. The second starts from the valid forms, and compares what an honest request
 * changes with what its spoiled variants change. Twins keep the trials apart, while the store, the
 * clock and the random source are shared by all players of a test.
 */
using Google.Protobuf;

namespace Kestrune.Tests.Server;

/// <summary>Every request there is, in any order, with numbers that no client of ours would send.</summary>
public sealed class HostileClientTests : StrictTest, IDisposable
{
    private const int Rounds = 4, Guesses = 150;

    private readonly Store _store = new(null);
    private readonly TestClock _clock = new();
    private readonly Random _chance = new(1);
    /// <summary>
    /// Filled by IsGranted and from ValidForms. A code in here has had at least one valid request,
    /// so its later checks were reached.
    /// </summary>
    private readonly HashSet<Game> _granted = [];

    public static TheoryData<string> Forms => [.. ValidForms.All.Keys];

    public void Dispose() => _store.Dispose();

    [Fact]
    public void No_request_throws_leaves_a_trace_when_refused_or_makes_a_count_negative()
    {
        BarePlayer week = Entered(Sample.Week);
        Game[] all = [.. week.Rules.Requests.Keys];
        foreach (Sample sample in Enum.GetValues<Sample>()) Assail(Entered(sample), all, Guesses);

        // Of a request that was never valid only the first checks have been tried. It gets more guesses, at untouched players.
        _granted.UnionWith(ValidForms.All.Keys.Select(form => ValidForms.Prepare(form, week.Twin()).Code));
        // Except is evaluated when it is enumerated, and Assail does that once a round. A code
        // that is granted in one round is therefore left out of the next. The others get up to 40
        // * 150 = 6000 guesses a round.
        foreach (Sample sample in Enum.GetValues<Sample>()) Assail(Entered(sample), all.Except(_granted), 40 * Guesses);
        Game[] untried = [.. all.Except(_granted)];
        Assert.True(untried is [], $"no guess was valid, so these need a row in {nameof(ValidForms)}: {string.Join(", ", untried)}");
    }

    [Theory, MemberData(nameof(Forms))]
    public void A_valid_request_counts_once_and_a_spoiled_one_gains_nothing(string form)
    {
        foreach (Sample sample in Enum.GetValues<Sample>())
        {
            BarePlayer ready = Entered(sample);
            (Game code, IMessage request) = ValidForms.Prepare(form, ready);

            BarePlayer honest = ready.Twin();
            // What the honest request changes is the measure for the spoiled ones. It must not be
            // empty, or the comparison below would prove nothing.
            string[] due = honest.Ask(code, request).Changes;
            Assert.True(due is not [], $"{sample}: {request} is not valid");
            // The same request again, on the same twin, must change nothing.
            Assert.Empty(honest.Ask(code, request).Changes);

            foreach ((IMessage spoiled, bool isAbsurd) in RequestSpoiler.Spoil(request))
            {
                // Each spoiled request gets a fresh twin, so none meets what another has changed.
                string[] changes = ready.Twin().Ask(code, spoiled).Changes;
                // The rule may have no use for the field, and then does what it would have done anyway.
                Assert.True(!isAbsurd || changes is [] || changes.SequenceEqual(due),
                    $"{sample}: {spoiled} left {changes.Except(due).FirstOrDefault()}");
            }
        }
    }

    private BarePlayer Entered(Sample sample)
    {
        var who = new BarePlayer(_store, _clock);
        who.Act(player => SampleShare.Prepare(player, sample, guided: false));
        who.Act(player => player.OpenAll());
        who.Act(player => player.Enter());
        return who;
    }

    private void Assail(BarePlayer victim, IEnumerable<Game> codes, int guesses)
    {
        var forger = new RequestForger(BarePlayer.Tables, _chance);
        for (int round = 0; round < Rounds; round++)
        {
            // The clock moves on by 20 hours over the four rounds, so the requests also meet a
            // later state of the player.
            _clock.Now += TimeSpan.FromHours(5);
            victim.Act(player => player.Enter());
            // The forger hears the player's lists first, so that its guesses can draw on what the
            // player really has.
            victim.Act(player => victim.Rules.Lists.ToList().ForEach(list => forger.Hear(list.Key, list.Value(player))));
            foreach (Game code in codes.OrderBy(_ => _chance.Next()))
            {
                var shape = victim.Rules.Requests[code].Message;
                IMessage request = Fitting(victim, code, Enumerable.Range(0, guesses).Select(_ => forger.Guess(code, shape)));
                // The request itself comes last, so the spoiled ones are tried while it may still
                // be granted. Its repeat then meets the state that the first one left.
                foreach (IMessage message in RequestSpoiler.Spoil(request).Select(spoiled => spoiled.Request).Concat([request, request]))
                    forger.Hear(code, victim.Ask(code, message).Reply);
            }
        }
    }

    /// <summary>The first that would be granted, or any. Spoiled, it gets to the rule's last checks.</summary>
    private IMessage Fitting(BarePlayer victim, Game code, IEnumerable<IMessage> guesses)
    {
        Player player = victim.LogIn().Player;
        // The guesses are made lazily: the search stops at the first that is granted. If none is,
        // First starts the sequence again and so draws a new guess.
        return guesses.DistinctBy(guess => guess.ToByteString()).FirstOrDefault(IsGranted) ?? guesses.First();

        bool IsGranted(IMessage guess)
        {
            // Only a Refusal counts as a no; any other exception goes through and fails the test.
            // Forget drops what the guess did in either case, because the next guess is tried on
            // the same player.
            try { victim.Rules.Requests[code].Decode(guess.ToByteArray()).Answer(player); }
            catch (Refusal) { return false; }
            finally { player.Forget(); }
            _granted.Add(code);
            return true;
        }
    }
}
