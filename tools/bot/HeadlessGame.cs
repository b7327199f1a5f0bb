using Kestrune.Client;
using Kestrune.Engine;
using Kestrune.Network;
using Kestrune.Server;

namespace Kestrune.Bot;

/// <summary>The whole game without a window: client and server in this process, stepped by hand as fast as the machine can.</summary>
public sealed class HeadlessGame : IDisposable
{
    /// <summary>Five steps of the fight: the screen needs no more updates than that when nobody looks.</summary>
    private const float Frame = 0.1f;

    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(60);

    /// <summary>A reply that takes this many seconds of the game holds it up: the network needs real time, which a player would have.</summary>
    private const double LongestDelay = 0.3;

    /// <summary>What the fight reports and the player buys. All of these are always answered.</summary>
    private static readonly Protocol.Game[] _answered = [Protocol.Game.StageDefeatEnemy, Protocol.Game.StageEndRound, Protocol.Game.CharacterAttrLevelUp];

    private readonly Queue<double> _waiting = new();
    private readonly GameTime _time = new();
    private readonly GameServer _server;

    /// <param name="dataFolder">Where players are kept; without one they are forgotten at the end.</param>
    public HeadlessGame(string? dataFolder = null)
    {
        _server = GameServer.Start(new GameServerOptions { Port = 0, DataFolder = dataFolder, Time = _time });
        PeltoSDKMgr.url = _server.Url;
        AppLauncher.OnAfterSceneLoadRuntime();
    }

    /// <summary>Seconds played.</summary>
    public double Seconds { get; private set; }

    /// <summary>Requests that the server refused. It tells each of them with a tip.</summary>
    public int Refusals { get; private set; }

    public void Dispose() => _server.Dispose();

    public void Step()
    {
        _time.Advance(Frame);
        Seconds += Frame;
        MainLoop.StepUnseen(Frame);
        if (_waiting.TryPeek(out double asked) && Seconds - asked > LongestDelay)
            Wait("an answer", () => !_waiting.TryPeek(out double next) || next > asked);
    }

    /// <summary>Taps on the title until the fight begins.</summary>
    public void Enter()
    {
        Wait("the login screen", () => LoginMgr.Ins.HasGameNotice && TcpNetworkMgr.Ins.IsDisconnect);
        LoginMgr.Ins.StartGame();
        Wait("the main screen", () => UIRoot.GetSingleUI<MainUIView>() is { HasLoad: true });
        Seconds = 0;
        CountRequests();
    }

    private void CountRequests()
    {
        Action<ByteBuf> send = NetUtil.Sender!;
        NetUtil.Sender = message =>
        {
            if (_answered.Contains((Protocol.Game)message.BufType)) _waiting.Enqueue(Seconds);
            send(message);
        };
        foreach (Protocol.Game code in _answered) TcpNetworkMgr.Ins.RegisterMsgEvent(code, _ => _waiting.TryDequeue(out double _));
        TcpNetworkMgr.Ins.RegisterMsgEvent(Protocol.Game.TipsInfo, _ => Refusals++);
    }

    /// <summary>Lets real time pass, and next to none in the game.</summary>
    public void Wait(string what, Func<bool> condition)
    {
        DateTime end = DateTime.UtcNow + Patience;
        while (!condition())
        {
            if (DateTime.UtcNow > end) throw new TimeoutException($"{what} does not come");
            MainLoop.StepUnseen(0.0001f);
            Thread.Yield();
        }
    }
}
