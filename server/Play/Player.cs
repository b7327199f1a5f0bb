using Google.Protobuf;
using Kestrune.Data;
using Kestrune.Protocol;

namespace Kestrune.Server;

/// <summary>
/// A player as the features see one. An act changes him at will; then <see cref="Commit"/> stores all of it in one transaction,
/// or <see cref="Forget"/> drops all of it.
/// </summary>
internal sealed partial class Player(long id, Store store, Rulebook rules)
{
    private readonly PlayerParts _parts = new(id, store);
    private readonly Outbox _beforeReply = new(), _afterReply = new();

    public long Id => id;

    /// <summary>The client has its data and follows every change. Before that it gets everything as a whole.</summary>
    public bool HasEntered { get; set; }

    public Profile Profile => Get<Profile>();

    public ConfigTables Tables => rules.Tables;

    public GameClock Clock => rules.Clock;

    public bool IsNewDay => Profile.LastDay < rules.Clock.Today;

    /// <summary>A feature's part of this player, to be read and changed at will.</summary>
    public T Get<T>() where T : class, IPart, new() => _parts.Get<T>();

    /// <summary>Tells the client something, after the counts and before the lists and the reply.</summary>
    public void Push(Game code, IMessage message) => _beforeReply.Pushes.Add(new Frame(code, message));

    public void PushAfterReply(Game code, IMessage message) => _afterReply.Pushes.Add(new Frame(code, message));

    /// <summary>Sends stated lists as they are at the end of the act, once however often they are asked for.</summary>
    public void Resend(params Game[] lists) => _beforeReply.Lists.UnionWith(lists);

    /// <summary>For a client that reads the reply against its old list. Holds over <see cref="Resend"/>.</summary>
    public void ResendAfterReply(params Game[] lists) => _afterReply.Lists.UnionWith(lists);

    /// <summary>Brings him up to date and has every feature push what he owns.</summary>
    /// <exception cref="UnreadablePartException">The fight cannot do without this part.</exception>
    public void Enter()
    {
        // Without some of its features the game would look as if he had lost them.
        Refusal.Unless(!_parts.AreNewer, Tip.NewerSave);
        Get<Heroes>();
        Get<Campaign>();
        Get<Tally>();
        if (IsNewDay) BeginDay();
        Settle();
        DropPushes();
        Run(rules.Login);
    }

    public void BeginDay()
    {
        bool isNewWeek = GameClock.WeekOf(Profile.LastDay) < rules.Clock.Week;
        Profile.Day = rules.Clock.Today;
        Try(() =>
        {
            Get<Tally>().BeginDay(isNewWeek);
            Report(Goal.DaysPlayed);
        });
        if (isNewWeek) Run(rules.NewWeek);
        Run(rules.NewDay);
    }

    /// <summary>Runs what all features have stated for an occasion.</summary>
    public void Run(IEnumerable<Action<Player>> hooks)
    {
        foreach (var hook in hooks)
            Try(() => hook(this));
    }

    /// <summary>Stores what the act changed and gives all that the client is to hear of it, in order.</summary>
    /// <exception cref="LoginLostException">Another login owns the player now.</exception>
    public List<Frame> Commit(Frame? reply = null)
    {
        if (_parts.HasChanges) Settle();

        _beforeReply.Lists.ExceptWith(_afterReply.Lists);
        List<Frame> told = [.. Empty(_beforeReply)];
        if (reply != null) told.Add(reply);
        told.AddRange(Empty(_afterReply));
        Try(() => told.InsertRange(0, HasEntered ? [.. CountChanges()] : [WholeBag()]));

        _parts.Save();
        Forget();
        return told;
    }

    public void Forget()
    {
        _parts.Forget();
        DropPushes();
    }

    /// <summary>Lets the features follow a change. A quest may open a gate, and what opens may move a quest.</summary>
    private void Settle()
    {
        do Run(rules.Changed);
        while (OpenGates());
    }

    private List<Frame> Empty(Outbox outbox)
    {
        List<Frame> frames = [.. outbox.Pushes];
        foreach (var (code, make) in rules.Lists)
            if (outbox.Lists.Remove(code))
                Try(() => frames.Add(new Frame(code, make(this))));
        return outbox.Lists.Count == 0 ? frames : throw new InvalidOperationException($"no feature lists {outbox.Lists.First()}");
    }

    private void DropPushes()
    {
        _beforeReply.Clear();
        _afterReply.Clear();
    }

    private static void Try(Action step)
    {
        try
        {
            step();
        }
        catch (UnreadablePartException)
        {
            // One feature's damaged part must not lock the player out of all others. The log has named it.
        }
    }

    private sealed class Outbox
    {
        public List<Frame> Pushes { get; } = [];
        public HashSet<Game> Lists { get; } = [];

        public void Clear()
        {
            Pushes.Clear();
            Lists.Clear();
        }
    }
}

/// <summary>A message on its way to the client. A reply bears the number of its request.</summary>
internal sealed record Frame(Game Code, IMessage Message, int ClientNo = 0);
