using Google.Protobuf;
using Kestrune.Data;
using Kestrune.Network;
using Kestrune.Protocol;
using Microsoft.Data.Sqlite;

namespace Kestrune.Server;

/// <summary>
/// One login. It outlives its connection for a while: frames are numbered and kept until the client has acknowledged them,
/// so that a resumed connection gets exactly what it missed.
/// </summary>
internal sealed class Session(Player player, Rulebook rules)
{
    public const int MaxUnacknowledgedBytes = 2 * 1024 * 1024;
    private const int MaxUnacknowledged = 20_000;

    private readonly SequenceNo _numbers = new();
    private readonly Queue<(int Number, byte[] Frame)> _unacknowledged = new();
    private readonly List<int> _received = [];
    private readonly RecentNumbers _settled = new();
    private int _unacknowledgedBytes;

    /// <summary>
    /// The secrets with which a new connection takes this session over; none when nobody may. The client has the last one, unless
    /// that went down with a link.
    /// </summary>
    private readonly List<string> _keys = [];

    public Player Player => player;

    public Connection? Connection { get; private set; }

    /// <summary>When the connection was lost.</summary>
    public int LostAt { get; private set; }

    public void Attach(Connection connection)
    {
        Detach();
        connection.Session = this;
        Connection = connection;
    }

    /// <summary>Closes the connection, if there still is one.</summary>
    public void Detach()
    {
        if (Connection is not { } connection) return;
        connection.Session = null;
        connection.Close();
        Connection = null;
        LostAt = rules.Clock.Now;
    }

    /// <summary>Makes the key with which the client can come back from the connection that it has now.</summary>
    public string NewKey()
    {
        _keys.Add(Secret.New());
        return _keys[^1];
    }

    public bool Opens(string key) => _keys.Exists(known => Secret.Matches(known, key));

    /// <summary>Forgets the frames that the client says it has.</summary>
    public void Acknowledge(ICollection<int> numbers)
    {
        if (numbers.Count == 0) return;
        var known = numbers.ToHashSet();
        for (int i = _unacknowledged.Count; i > 0; i--)
            if (_unacknowledged.Dequeue() is var sent && !known.Contains(sent.Number))
                _unacknowledged.Enqueue(sent);
        _unacknowledgedBytes = _unacknowledged.Sum(sent => sent.Frame.Length);
    }

    public void SendAgain()
    {
        foreach (var (_, frame) in _unacknowledged)
            Connection?.Send(frame);
    }

    /// <summary>The numbers of the requests that have arrived since the last call.</summary>
    public IEnumerable<int> TakeReceived()
    {
        int[] numbers = [.. _received];
        _received.Clear();
        return numbers;
    }

    public void Heartbeat()
    {
        // Who sends one has the last key. The others are of use only to somebody who has overheard them.
        if (_keys.Count > 1) _keys.RemoveRange(0, _keys.Count - 1);
        if (!player.HasEntered) return;
        StartDay();
        Act(_ => player.Run(rules.Heartbeat));
    }

    /// <exception cref="InvalidProtocolBufferException">The message does not decode.</exception>
    public void Answer(Game code, int clientNo, ReadOnlySpan<byte> message)
    {
        if (clientNo > 0 && _received.Count < SequenceNo.IDMAX) _received.Add(clientNo);
        // Asked again after a loss that took only the answer, which is kept and sent again.
        if (_settled.Contains(clientNo)) return;
        if (!rules.Requests.TryGetValue(code, out var rule))
        {
            LogUtil.Warn($"no rule answers {code}");
            return;
        }

        var request = rule.Decode(message);
        if (code == Game.GtPlayerInfo)
        {
            Enter(request, clientNo);
        }
        else if (player.HasEntered)
        {
            StartDay();
            Act(() => request.Answer(player), code, clientNo, request.Refused);
        }
    }

    /// <summary>
    /// Runs an act. It is stored as a whole before anything of it is sent; one that is refused or fails changes nothing, and
    /// the player sees why.
    /// </summary>
    /// <param name="refused">Makes the reply to a refused request, where the client waits for one.</param>
    public bool Act(Func<IMessage?> act, Game code = default, int clientNo = 0, Func<IMessage?>? refused = null)
    {
        try
        {
            var reply = act();
            foreach (var frame in player.Commit(reply == null ? null : new Frame(code, reply, clientNo)))
                Send(frame.Code, frame.Message, frame.ClientNo);
            _settled.Add(clientNo);
            return true;
        }
        catch (Exception e)
        {
            player.Forget();
            if (e is LoginLostException)
            {
                _keys.Clear();
                Detach();
                return false;
            }

            if (e is SqliteException) LogUtil.Error($"an act could not be stored: {e.Message}");
            else if (e is not (Refusal or UnreadablePartException)) LogUtil.Error(e);
            if (code == default) return false;  // nobody asked, so nobody is told
            byte result = e is SqliteException ? ServerFrame.NotStored : (byte)0;
            if (result == 0) _settled.Add(clientNo);
            Send(Game.TipsInfo, new S2CTips { TipsId = TipOf(e) }, clientNo, result);
            if (refused?.Invoke() is { } reply) Send(code, reply, clientNo, result);
            return false;
        }
    }

    /// <summary>Runs an act that nobody asked for, and that has no reply.</summary>
    public bool Act(Action<Player> act) => Act(() =>
    {
        act(player);
        return null;
    });

    /// <summary>Everything the player owns goes out before the answer: the client builds the whole game from it.</summary>
    private void Enter(Request request, int clientNo)
    {
        player.HasEntered = false;
        player.HasEntered = Act(() =>
        {
            player.Enter();
            return request.Answer(player);
        }, Game.GtPlayerInfo, clientNo);
    }

    /// <summary>What the player is told of it.</summary>
    public static int TipOf(Exception failure) => failure switch
    {
        Refusal refusal => refusal.TipId,
        SqliteException { SqliteErrorCode: StoreFile.Full } => (int)Tip.DiskFull,
        UnreadablePartException => (int)Tip.Unreadable,
        _ => (int)Tip.Failed,
    };

    private void StartDay()
    {
        if (player.IsNewDay) Act(_ => player.BeginDay());
    }

    private void Send(Game code, IMessage message, int clientNo = 0, byte result = 0)
    {
        int number = _numbers.GetNew();
        byte[] frame = ServerFrame.Pack((int)code, number, clientNo, message, result);
        _unacknowledged.Enqueue((number, frame));
        _unacknowledgedBytes += frame.Length;
        Connection?.Send(frame);

        // Only a client without heartbeats gets here. It is not to fill the memory, nor to resume with a gap.
        while (_unacknowledged.Count > MaxUnacknowledged || _unacknowledgedBytes > MaxUnacknowledgedBytes)
        {
            _unacknowledgedBytes -= _unacknowledged.Dequeue().Frame.Length;
            _keys.Clear();
        }
    }
}
