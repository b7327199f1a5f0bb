/*
 * Turns each unpacked frame into a reply or a call on a session, and offers the same players to
 * callers outside the game connection. Receive takes the lock and Route either answers by itself
 * or passes the request to the connection's session. Login puts a new session in place of the
 * player's old one, while Resume ties a lost session to a new connection. The public methods take
 * the lock; the private ones that touch the sessions or the store rely on their caller holding it.
 */
using System.Reflection;
using Google.Protobuf;
using Kestrune.Data;
using Kestrune.Network;
using Kestrune.Protocol;
using Microsoft.Data.Sqlite;

namespace Kestrune.Server;

/// <summary>
/// Login server and gate in one: knows who is logged in and hands each frame to its session. One lock around everything
/// keeps the rules free of threads.
/// </summary>
internal sealed class Gate(Store store, Rulebook rules, Func<string, string?> accountOf)
{
    public const int KeepLostSessionSeconds = 300;

    private const int MinTokenLength = 16;

    // No null values: the client reads every member as text.
    private readonly string _notice = ReadNotice(rules.Tables);

    private readonly Lock _lock = new();
    /// <summary>
    /// By player id, so a player has one session at most. An entry stays when its connection goes,
    /// which is what makes resuming possible.
    /// </summary>
    private readonly Dictionary<long, Session> _sessions = [];

    /// <summary>False for what no client of ours sends: the connection is then to end.</summary>
    public bool Receive(Connection connection, ReadOnlySpan<byte> frame)
    {
        if (!ServerFrame.TryUnpack(frame, out int number, out int clientNo, out var message) || !Enum.IsDefined((Game)number))
            return false;

        lock (_lock)
        {
            // Connection.Run catches only socket failures and cancellation, so any other exception
            // has to become a false here to end the connection in the usual way.
            try
            {
                Route(connection, (Game)number, clientNo, message);
                return true;
            }
            catch (Exception e)
            {
                if (e is not InvalidProtocolBufferException) LogUtil.Error($"{(Game)number} failed: {e}");
                return false;
            }
        }
    }

    public void Lose(Connection connection)
    {
        // The session only loses its connection and notes the time; it stays in the table for
        // Resume to find.
        lock (_lock) connection.Session?.Detach();
    }

    public long Register(string token)
    {
        lock (_lock) return store.FindOrCreate(Secret.Hash(token), rules.Clock.Now).Id;
    }

    public bool Knows(string token)
    {
        lock (_lock) return store.Knows(Secret.Hash(token));
    }

    public UnclaimedPlayer? FindPlayerOf(string account)
    {
        lock (_lock) return Describe(store.FindPlayerOf(account));
    }

    public UnclaimedPlayer? FindUnclaimed(IEnumerable<string> tokens)
    {
        lock (_lock) return Describe(store.FindUnclaimed([.. tokens.Select(Secret.Hash)]));
    }

    public void ChangeToken(long player, string token)
    {
        lock (_lock) store.ChangeToken(player, Secret.Hash(token));
    }

    /// <summary>
    /// Delivers what was paid for. Only a true report may act for a player who is not here, since that ends the login that he may
    /// have at another program on the same folder.
    /// </summary>
    public bool Deliver(long buyer, string order, string secret)
    {
        // Act takes the same lock again, which its owner may do. Holding it from here keeps the
        // order from changing between the check and the delivery.
        lock (_lock)
            return store.Look<Orders>(buyer)?.Find(order, secret) != null &&
                Act(buyer, player => rules.Payment?.Invoke(player, order, secret));
    }

    /// <summary>Does something for a player outside any request of his; he hears of it if he is in the game.</summary>
    public bool Act(long playerId, Action<Player> act)
    {
        lock (_lock)
        {
            if (!_sessions.TryGetValue(playerId, out var session))
            {
                if (!store.Exists(playerId)) return false;
                // This session is not entered in the table and has no connection: the act is
                // stored, but its frames reach nobody. A player whose link is merely down is still
                // in the table, and gets them when he resumes.
                session = new Session(new Player(playerId, store, rules), rules);
            }
            return session.Act(act);
        }
    }

    private void Route(Connection connection, Game code, int clientNo, ReadOnlySpan<byte> message)
    {
        switch (code)
        {
            case Game.GtNoticeData:
                Reply(new S2CNotice { NoticeDataJson = _notice });
                break;
            case Game.AuthSelectLoginAddr:
                Reply(new RespGateAddr { GateLoginUrl = connection.GateUrl });
                break;
            case Game.AuthLoginCheck when connection.Session == null:
                Reply(Login(connection, C2SLogin.Parser.ParseFrom(message)));
                break;
            case Game.GtPlayerReconnect when connection.Session == null:
                Reply(Resume(connection, C2SReconnect.Parser.ParseFrom(message)));
                // Must follow the reply, so that the client has its new key before the missed
                // frames. After a failed resume there is no session and nothing is sent.
                connection.Session?.SendAgain();
                break;
            case Game.GtPlayerHeartbeat when connection.Session is { } session:
                session.Acknowledge(C2SHeartbeat.Parser.ParseFrom(message).ServerSequenceNO);
                session.Heartbeat();
                Reply(new S2CHeartbeat { ClientSequenceNO = { session.TakeReceived() }, ServerTime = rules.Clock.Now });
                break;
            default:
                // Without a session it is left over from one that could not be resumed.
                connection.Session?.Answer(code, clientNo, message);
                break;
        }

        // These replies carry number 0 and bypass the session's queue, so they are neither
        // acknowledged nor sent again after a resume.
        void Reply(IMessage reply) => connection.Send(ServerFrame.Pack((int)code, 0, clientNo, reply));
    }

    private S2CLogin Login(Connection connection, C2SLogin request)
    {
        int now = rules.Clock.Now;
        if (request.PlatToken.Length < MinTokenLength)
            return new S2CLogin { Result = (int)Tip.LoginInvalid, ServerTime = now, OpenId = "" };

        try
        {
            return Admit(connection, request.PlatToken, now);
        }
        catch (SqliteException e)
        {
            // Caught here so that the client gets a reply with the reason and keeps its
            // connection; in Receive the same exception would end it.
            LogUtil.Error($"a login failed: {e.Message}");
            return new S2CLogin { Result = Session.TipOf(e), ServerTime = now, OpenId = "" };
        }
    }

    private S2CLogin Admit(Connection connection, string token, int now)
    {
        var (id, created, isNew) = store.FindOrCreate(Secret.Hash(token), now, accountOf(token));
        // The old session must leave the table before the new one takes its id, or its client
        // would never be told or disconnected.
        Kick(id);

        var session = new Session(new Player(id, store, rules), rules);
        _sessions[id] = session;
        session.Attach(connection);

        return new S2CLogin
        {
            PlayerId = id,
            Name = Profile.NameOf(id),
            ReconnectKey = session.NewKey(),
            NewRole = isNew,
            ServerTime = now,
            OpenId = id.ToString(),
            CreateTime = created,
        };
    }

    private UnclaimedPlayer? Describe(long? player) => player is not { } id ? null
        : new UnclaimedPlayer(id, Profile.NameOf(id), DateTime.UnixEpoch.AddDays(store.Look<Profile>(id)?.Day ?? 0));

    private S2CReconnect Resume(Connection connection, C2SReconnect request)
    {
        DropLostSessions();
        if (!_sessions.TryGetValue(request.PlayerId, out var session) || !session.Player.HasEntered ||
            !session.Opens(request.ReconnectKey))
            return new S2CReconnect { ReconnectResult = (int)Tip.LoginInvalid };

        // Acknowledging first leaves only the missed frames for SendAgain. Attach then closes any
        // connection that the session still has.
        session.Acknowledge(request.ServerSequenceNO);
        session.Attach(connection);
        return new S2CReconnect { ReconnectKey = session.NewKey(), ClientSequenceNO = { session.TakeReceived() } };
    }

    private void Kick(long playerId)
    {
        DropLostSessions();
        if (!_sessions.Remove(playerId, out var session)) return;
        var kick = new S2CKickPlayer { Reason = (int)Tip.LoggedInElsewhere };
        session.Connection?.Send(ServerFrame.Pack((int)Game.GtPlayerKickOffline, 0, 0, kick));
        // Detach clears the session's connection, so the kick has to be sent before it. Closing
        // still writes out what is already queued.
        session.Detach();
    }

    private void DropLostSessions()
    {
        // At 1000 the limit is 700: a session lost at 699 goes, one lost at 700 stays. Removing
        // entries inside the loop is allowed for a Dictionary.
        int latest = rules.Clock.Now - KeepLostSessionSeconds;
        foreach (var (id, session) in _sessions)
            if (session.Connection == null && session.LostAt < latest)
                _sessions.Remove(id);
    }

    private static string ReadNotice(ConfigTables tables)
    {
        using var stream = Assembly.GetExecutingAssembly().GetManifestResourceStream("notice.json")!;
        return new StreamReader(stream).ReadToEnd().Replace("{codes}", tables.Get<RedeemCodeConfigTable>().Names);
    }
}
