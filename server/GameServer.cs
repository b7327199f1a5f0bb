using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using Kestrune.Data;
using Kestrune.Protocol;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;

namespace Kestrune.Server;

/// <summary>
/// The local game server: login server, gate, payment desk and GM address in one process, started alone or inside the program
/// that plays.
/// </summary>
public sealed class GameServer : IDisposable
{
    private const string GamePath = "/kestrune";
    private const string PayPath = "/pay";
    private const string GmPath = "/gm";
    private const int GmPort = 8003;

    private static readonly TimeSpan PingInterval = TimeSpan.FromSeconds(15), PingTimeout = TimeSpan.FromSeconds(45);

    private readonly GameServerOptions _options;
    private readonly Store _store;
    private readonly Rulebook _rules;
    private readonly Gate _gate;
    private readonly PaymentDesk _payments;
    private readonly GmDesk? _gm;
    private readonly CancellationTokenSource _stop = new();
    private readonly ConcurrentDictionary<Connection, bool> _connections = [];
    private WebApplication? _web;

    private GameServer(GameServerOptions options, ConfigTables tables, Store store)
    {
        _options = options;
        _store = store;
        var time = OnwardTime.From(store.Highest<Profile>(nameof(Profile.Day), OnwardTime.LastDay), options.Time, tables);
        _rules = new Rulebook(tables, new GameClock(time, tables), options.Chance).WithAllFeatures();
        _gate = new Gate(store, _rules, options.AccountOf);
        _payments = new PaymentDesk(_gate);
        _gm = options is { GmUser: { Length: > 0 } user, GmPassword: { Length: > 0 } password }
            ? new GmDesk(_gate, _rules, user, password) : null;
    }

    /// <summary>The port it really listens on.</summary>
    public int Port { get; private set; }

    /// <summary>Where a client logs in.</summary>
    public string Url => Address(_options.Address);

    /// <summary>For the player to be told; none when the store was found sound.</summary>
    public StoreRepair? StoreRepair => _store.Repair;

    /// <exception cref="IOException">The address cannot be listened on, or the store cannot be written.</exception>
    /// <exception cref="WrongClockException">The machine's date is too far ahead.</exception>
    public static GameServer Start(GameServerOptions options)
    {
        var tables = options.Tables ?? ConfigTables.Load(ConfigPack.ReadBuilt());
        var store = new Store(options.DataFolder);
        try
        {
            var server = new GameServer(options, tables, store);
            server.Listen();
            return server;
        }
        catch
        {
            store.Dispose();
            throw;
        }
    }

    public void Dispose()
    {
        if (_stop.IsCancellationRequested) return;
        _stop.Cancel();
        if (_web is { } web)
            Task.Run(async () =>
            {
                await web.StopAsync();
                await web.DisposeAsync();
            }).Wait();
        _store.Dispose();
    }

    /// <summary>Whether the token opens a player. Another one would begin anew.</summary>
    public bool Knows(string token) => _gate.Knows(token);

    /// <summary>The player of an account of this program (<see cref="GameServerOptions.AccountOf"/>), the one who came most often.</summary>
    public UnclaimedPlayer? FindPlayerOf(string account) => _gate.FindPlayerOf(account);

    /// <summary>One whom none of the tokens opens, among those of earlier versions, which did not store whose account he is.</summary>
    public UnclaimedPlayer? FindUnclaimed(IEnumerable<string> tokens) => _gate.FindUnclaimed(tokens);

    /// <summary>Only for the owner of the players' folder: from now on this token opens the player, and no other.</summary>
    public void ChangeToken(long player, string token) => _gate.ChangeToken(player, token);

    /// <summary>Changes a player from outside, as a play test does; the client hears of it as of any other change.</summary>
    internal bool Act(long playerId, Action<Player> act) => _gate.Act(playerId, act);

    /// <summary>The player of a token, so that he can be prepared before his first login.</summary>
    internal long Register(string token) => _gate.Register(token);

    /// <summary>For who steps a client together with its server. One is listed until its session knows of its end.</summary>
    internal IEnumerable<Connection> Connections => _connections.Keys;

    /// <summary>The next request of this kind meets a failure where it would be stored.</summary>
    internal void FailOnce(Game request, Exception failure)
    {
        var (message, decode) = _rules.Requests[request];
        _rules.Requests[request] = (message, bytes =>
        {
            _rules.Requests[request] = (message, decode);
            return decode(bytes) with { Answer = _ => throw failure };
        }
        );
    }

    internal IEnumerable<Game> KnownRequests => _rules.Requests.Keys;

    private string Address(IPAddress ip) => $"ws://{new IPEndPoint(ip, Port)}{GamePath}";

    private void Listen()
    {
        try
        {
            Listen(_options.Port);
        }
        catch (IOException e) when (_options.AnyPortIfTaken && e.InnerException is AddressInUseException)
        {
            Listen(0);
        }
        catch (SocketException e)
        {
            throw new IOException($"Cannot listen on {new IPEndPoint(_options.Address, _options.Port)}: {e.Message}", e);
        }
    }

    private void Listen(int port)
    {
        var builder = WebApplication.CreateEmptyBuilder(new WebApplicationOptions());
        builder.WebHost.UseKestrelCore().ConfigureKestrel(kestrel =>
        {
            kestrel.AddServerHeader = false;
            kestrel.Listen(_options.Address, port);
            if (port == GameServerOptions.DefaultPort && _gm != null && IsFree(GmPort)) kestrel.Listen(_options.Address, GmPort);
        });

        var web = builder.Build();
        web.UseWebSockets(new WebSocketOptions { KeepAliveInterval = PingInterval, KeepAliveTimeout = PingTimeout });
        web.Run(Serve);
        Task.Run(() => web.StartAsync()).GetAwaiter().GetResult();
        _web = web;
        Port = new Uri(web.Urls.First()).Port;
    }

    private async Task Serve(HttpContext context)
    {
        var (request, response) = (context.Request, context.Response);
        string path = request.Path;

        // Only browsers name an origin, and no web page is ours: any that is open on this machine could reach the port.
        if (request.Headers.Origin.Count > 0) response.StatusCode = StatusCodes.Status403Forbidden;
        else if (path == GamePath && context.WebSockets.IsWebSocketRequest) await Play(context);
        else if (path == PayPath && HttpMethods.IsPost(request.Method)) response.StatusCode = await _payments.Answer(request);
        else if (path == GmPath && _gm != null) response.StatusCode = _gm.Answer(request.Query);
        else response.StatusCode = StatusCodes.Status404NotFound;
    }

    private async Task Play(HttpContext context)
    {
        using var socket = await context.WebSockets.AcceptWebSocketAsync();
        var connection = new Connection(socket, Address(context.Connection.LocalIpAddress!), _options.FramesPerSecond, _options.Time);
        _connections[connection] = true;
        try
        {
            await connection.Run(frame => _gate.Receive(connection, frame), _stop.Token);
        }
        finally
        {
            _gate.Lose(connection);
            _connections.TryRemove(connection, out _);
        }
    }

    private bool IsFree(int port)
    {
        using var probe = new Socket(_options.Address.AddressFamily, SocketType.Stream, ProtocolType.Tcp);
        try
        {
            probe.Bind(new IPEndPoint(_options.Address, port));
            return true;
        }
        catch (SocketException)
        {
            return false;
        }
    }
}
