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
    private readonly CancellationTokenSource _stop = new();
    private readonly ConcurrentDictionary<Connection, bool> _connections = [];
    private WebApplication? _web;

    private GameServer(GameServerOptions options)
    {
        _options = options;
        var tables = options.Tables ?? ConfigTables.Load(ConfigPack.ReadBuilt());
        _rules = new Rulebook(tables, new GameClock(options.Time, tables), options.Chance).WithAllFeatures();
        _store = new Store(options.DataFolder);
        _gate = new Gate(_store, _rules);
    }

    /// <summary>The port it really listens on.</summary>
    public int Port { get; private set; }

    /// <summary>Where a client logs in.</summary>
    public string Url => Address(_options.Address);

    /// <summary>For the player to be told; none when the store was found sound.</summary>
    public StoreRepair? StoreRepair => _store.Repair;

    /// <exception cref="IOException">The port is in use, or the store cannot be written.</exception>
    public static GameServer Start(GameServerOptions options)
    {
        var server = new GameServer(options);
        try
        {
            server.Listen(options.Port);
        }
        catch (IOException e) when (options.AnyPortIfTaken && e.InnerException is AddressInUseException)
        {
            server.Listen(0);
        }
        catch
        {
            server.Dispose();
            throw;
        }
        return server;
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

    /// <summary>Changes a player from outside, as a play test does; the client hears of it as of any other change.</summary>
    internal bool Act(long playerId, Action<Player> act) => _gate.Act(playerId, act);

    /// <summary>The player of a token, so that he can be prepared before his first login.</summary>
    internal long Register(string token) => _gate.Register(token);

    /// <summary>For who steps a client together with its server. One is listed until its session knows of its end.</summary>
    internal IEnumerable<Connection> Connections => _connections.Keys;

    internal IEnumerable<Game> KnownRequests => _rules.Requests.Keys;

    private bool HasGm => !string.IsNullOrEmpty(_options.GmUser) && !string.IsNullOrEmpty(_options.GmPassword);

    private string Address(IPAddress ip) => $"ws://{new IPEndPoint(ip, Port)}{GamePath}";

    private void Listen(int port)
    {
        var builder = WebApplication.CreateEmptyBuilder(new WebApplicationOptions());
        builder.WebHost.UseKestrelCore().ConfigureKestrel(kestrel =>
        {
            kestrel.AddServerHeader = false;
            kestrel.Listen(_options.Address, port);
            if (port == GameServerOptions.DefaultPort && HasGm && IsFree(GmPort)) kestrel.Listen(_options.Address, GmPort);
        });

        var web = builder.Build();
        web.UseWebSockets(new WebSocketOptions { KeepAliveInterval = PingInterval, KeepAliveTimeout = PingTimeout });
        web.Run(Serve);
        Task.Run(() => web.StartAsync()).GetAwaiter().GetResult();
        _web = web;
        Port = new Uri(web.Urls.First()).Port;
    }

    private Task Serve(HttpContext context)
    {
        // Only browsers name an origin, and no web page is ours: any that is open on this machine could reach the port.
        if (context.Request.Headers.Origin.Count > 0) return Answer(context, StatusCodes.Status403Forbidden);

        string path = context.Request.Path;
        if (path == GamePath && context.WebSockets.IsWebSocketRequest) return Play(context);
        if (path == PayPath && HttpMethods.IsPost(context.Request.Method)) return ReportPayment(context);
        if (path == GmPath && HasGm) return RunGm(context);
        return Answer(context, StatusCodes.Status404NotFound);
    }

    private static Task Answer(HttpContext context, int status)
    {
        context.Response.StatusCode = status;
        return Task.CompletedTask;
    }

    /// <summary>
    /// The payment service's report that an order was paid: its number and the secret that came with it. The desktop's own
    /// stand-in for that service runs on this machine, so nobody else is believed.
    /// </summary>
    private async Task ReportPayment(HttpContext context)
    {
        if (await ReadForm(context.Request) is not { } form)
        {
            context.Response.StatusCode = StatusCodes.Status400BadRequest;
            return;
        }

        string order = form["order"].ToString();
        bool delivered = IPAddress.IsLoopback(context.Connection.RemoteIpAddress!) &&
            long.TryParse(order.Split('-')[0], out long player) &&
            _gate.Act(player, player => _rules.Payment?.Invoke(player, order, form["prepare"].ToString()));
        context.Response.StatusCode = delivered ? StatusCodes.Status200OK : StatusCodes.Status409Conflict;
    }

    /// <summary>None for a body that is no form.</summary>
    private static async Task<IFormCollection?> ReadForm(HttpRequest request)
    {
        try
        {
            return request.HasFormContentType ? await request.ReadFormAsync() : null;
        }
        catch (Exception e) when (e is InvalidDataException or IOException or NotSupportedException)
        {
            return null;
        }
    }

    private Task RunGm(HttpContext context)
    {
        var query = context.Request.Query;
        bool known = Secret.Matches(_options.GmUser, query["username"]) & Secret.Matches(_options.GmPassword, query["passwd"]);
        if (!known) return Answer(context, StatusCodes.Status403Forbidden);

        bool done = long.TryParse(query["account"], out long player) &&
            _rules.GmActs.TryGetValue(query["act"].ToString(), out var act) &&
            _gate.Act(player, player => RunGm(act, player, query));
        return Answer(context, done ? StatusCodes.Status200OK : StatusCodes.Status400BadRequest);
    }

    private static void RunGm(GmAct act, Player player, IQueryCollection query)
    {
        try
        {
            act(player, name => query[name]);
        }
        catch (Exception e) when (e is FormatException or OverflowException)
        {
            throw new Refusal(Tip.Failed);
        }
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

    private static bool IsFree(int port)
    {
        using var probe = new Socket(AddressFamily.InterNetwork, SocketType.Stream, ProtocolType.Tcp);
        try
        {
            probe.Bind(new IPEndPoint(IPAddress.Loopback, port));
            return true;
        }
        catch (SocketException)
        {
            return false;
        }
    }
}
