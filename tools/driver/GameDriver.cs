using System.Diagnostics;
using System.Numerics;
using Kestrune.GameEvent;
using Kestrune.GamePlay;
using Kestrune.Network;
using Kestrune.Protocol;
using Microsoft.Data.Sqlite;

namespace Kestrune.Driver;

/// <summary>
/// The whole game in this process, for tests, the bot and the studio: the client and its server, on one stepped clock. No
/// frame begins while a message is on its way, so an answer takes as many frames on a busy machine as on an idle one.
/// </summary>
public sealed class GameDriver : ScreenDriver, IDisposable
{
    /// <summary>A Wednesday noon, far from the daily and the weekly reset.</summary>
    private static readonly DateTimeOffset UsualStart = new(2030, 1, 2, 12, 0, 0, TimeSpan.FromHours(8));

    /// <summary>Only something that hangs takes this long.</summary>
    private static readonly TimeSpan RealPatience = TimeSpan.FromMinutes(2);

    /// <summary>Most answers come sooner than the shortest sleep ends.</summary>
    private static readonly TimeSpan UsualAnswer = TimeSpan.FromMilliseconds(2);

    private readonly Random _luck;
    private readonly HashSet<int> _openedModules = [];
    private GameServer _server;
    private string? _folder;
    private INativeSdk _sdk = new DesktopSdk();
    private long _playerId;
    private (Game Request, Mishap How)? _mishap;

    /// <param name="folder">Where players are kept, by the real calendar; without one they are forgotten at the end.</param>
    /// <param name="luck">The seed of all that the server draws.</param>
    /// <param name="ago">With a folder: how long before now it begins, so that days that pass don't lead into the future.</param>
    public GameDriver(string? folder = null, int luck = 1, TimeSpan ago = default)
    {
        Clock = new SteppedClock(folder == null ? UsualStart : DateTimeOffset.UtcNow - ago);
        (_folder, _luck) = (folder, new Random(luck));
        _server = StartServer(port: 0);
        NetProxy.MessagePassed += OnMessage;
    }

    public event Action? AfterFrame;

    /// <summary>The server's clock.</summary>
    public SteppedClock Clock { get; }

    /// <summary>What lies between client and server.</summary>
    public Line Line { get; } = new();

    /// <summary>What this server's GM address accepts. A client has the panel once these are its current settings.</summary>
    public GmSettings Gm { get; } = new("driver", Guid.NewGuid().ToString());

    /// <summary>The ids of the tips that the server has sent, in order; it tells every refusal with one.</summary>
    public List<int> Tips { get; } = [];

    /// <summary>The requests for which the server has a rule.</summary>
    public IEnumerable<Game> KnownRequests => _server.KnownRequests;

    private static ConfigTables Tables => field ??= ConfigTables.Load(ConfigPack.ReadBuilt());

    private static NetProxy? Link => TcpNetworkMgr.IsInited() ? TcpNetworkMgr.Ins.proxy : null;

    public void Dispose()
    {
        NetProxy.MessagePassed -= OnMessage;
        Close();
        _server.Dispose();
    }

    // ---- The server

    /// <summary>Before anybody enters: players are kept in this folder, while the calendar stays the usual one.</summary>
    public void StoreIn(string folder)
    {
        _folder = folder;
        _server.Dispose();
        _server = StartServer(port: 0);
    }

    /// <summary>Another server takes over the address. It knows nothing but what lies in the folder.</summary>
    public void RestartServer()
    {
        if (_folder == null) throw new DriverException("a server without a folder would forget its players");
        _server.Dispose();
        _server = StartServer(_server.Port);
    }

    /// <summary>The next request of this kind fails once. All others go well, unless the link takes them with it.</summary>
    public void FailNext(Game request, Mishap how) => _mishap = (request, how);

    private void OnMessage(int code, bool isSent)
    {
        if (!isSent || _mishap is not var (request, how) || code != (int)request) return;
        _mishap = null;
        if (how != Mishap.FullDisk) Line.Die(bothWays: how == Mishap.LostLink);
        else _server.FailOnce(request, new SqliteException("database or disk is full", StoreFile.Full));
    }

    private GameServer StartServer(int port) => GameServer.Start(new GameServerOptions
    {
        Port = port,
        DataFolder = _folder,
        Tables = Tables,
        Time = Clock,
        Chance = _luck,
        GmUser = Gm.User,
        GmPassword = Gm.Password,
    });

    // ---- Coming and going

    /// <summary>Starts the program and walks from the title into the fight.</summary>
    /// <param name="guided">Whether the tutorial is still to come.</param>
    public void Enter(Sample sample = Sample.New, bool guided = false, INativeSdk? sdk = null)
    {
        _sdk = sdk ?? _sdk;
        Close();
        ShowTitle();
        Prepare(sample, guided);
        LogIn();
    }

    /// <summary>Logs out, and in as somebody who has never played on this machine. The program keeps running.</summary>
    public void ChangePlayer(Sample sample)
    {
        // What was to fail and was never asked for must not fail him.
        _mishap = null;
        PeltoSDKMgr.Sdk = _sdk = new DesktopSdk($"after {_playerId}");
        LogOut();
        _openedModules.Clear();
        Prepare(sample, guided: false);
        LogIn();
    }

    public void LogOutAndIn()
    {
        LogOut();
        LogIn();
    }

    /// <summary>Ends the client as if its window was closed. The server stays, and so does what the machine remembers.</summary>
    public void Close()
    {
        Link?.Disconnect(false);
        // Or what he did last might reach the server after his return.
        Await("the server has seen him go", IsQuiet);
        AppLauncher.Reset();
    }

    /// <summary>Closes the program, and comes back as the same player after some time.</summary>
    public void Restart(TimeSpan away = default)
    {
        Close();
        Clock.Advance(away);
        ShowTitle();
        LogIn();
    }

    /// <summary>Walks from the title into the fight.</summary>
    public void LogIn()
    {
        UIRoot.CloseSingleUI<NoticeUIView>(true);
        LoginMgr.Ins.StartGame();
        Until("the main screen opens", () => GameRules.HasInit && Sight.IsOpen<MainUIView>());
        Until("the field is uncovered", () => !Sight.IsOpen<LoadingFadeUIView>() && !Sight.IsOpen<BattleLevelFadeUIView>());
        // Long waits would bring the lock screen.
        GameIdleMgr.DestroyIns();
    }

    private void ShowTitle()
    {
        PeltoSDKMgr.url = _server.Url;
        PeltoSDKMgr.Sdk = _sdk;
        AppLauncher.OnAfterSceneLoadRuntime();
        AwaitTitle();
        TcpNetworkMgr.Ins.RegisterMsgEvent(Game.TipsInfo, buffer => Tips.Add(NetUtil.Deserialize<S2CTips>(buffer).TipsId));
        EventDispatcher.AddEventListener(EventID.ROLE_ENTER_GAME, () => Unlock(_openedModules));
    }

    private void LogOut()
    {
        LoginMgr.Ins.Logout();
        PeltoSDKMgr.Ins.Init();
        AwaitTitle();
    }

    /// <summary>The SDK may wait for another thread, so no time passes.</summary>
    public void AwaitTitle() => Await("the title can be tapped", () =>
    {
        Frame(0);
        return GameLoader.ConfigIsInit && LoginMgr.Ins.HasGameNotice && TcpNetworkMgr.Ins.IsDisconnect;
    });

    private void Prepare(Sample sample, bool guided)
    {
        _playerId = _server.Register(PeltoSDKMgr.Ins.Token);
        Clock.Advance(sample.Age());
        Change(player => SampleShare.Prepare(player, sample, guided));
        if (sample != Sample.New) _openedModules.UnionWith(ModuleConfigTable.Ins.Rows.Select(module => module.TypeId));
    }

    // ---- The tutorial

    /// <summary>Plays until the guide asks for a tap, and gives it; false if the group has ended instead.</summary>
    public bool TapGuide()
    {
        GuideMgr guide = GuideMgr.Ins;
        Until("the guide asks for a tap or ends", () => !guide.IsGuiding || guide.GuideController.AwaitedTap != null);
        if (guide.GuideController.AwaitedTap is not { } at) return false;
        PointerInput.Press(at);
        PointerInput.Release(at);
        Settle();
        return true;
    }

    /// <summary>Taps through the running group and those that follow it at once.</summary>
    public void FollowGuide()
    {
        const int mostTaps = 200;
        for (int taps = 0; GuideMgr.Ins.IsGuiding; taps++)
        {
            if (taps == mostTaps) throw new DriverException($"the guide does not get past step {GuideMgr.Ins.CurGuideId}");
            if (!TapGuide()) Settle();
        }
    }

    // ---- What a player can't do for himself

    public void Give(int itemId, BigInteger count) => Act(player => player.Give(itemId, count));

    /// <summary>Opens a gate whatever it waits for; it stays open over a restart.</summary>
    public void OpenModule(params int[] ids)
    {
        _openedModules.UnionWith(ids);
        Act(player => Array.ForEach(ids, player.Open));
        foreach (int id in Unlock(ids)) EventDispatcher.TriggerEvent(EventID.MODULE_UNLOCK, id);
        Settle();
    }

    /// <summary>Goes on to a main quest and has it done: its reward waits.</summary>
    public void FinishMainQuest(int id)
    {
        Change(player =>
        {
            var line = player.Get<QuestLog>().Of(QuestSource.Main);
            line.Clear();
            line[id] = new QuestEntry { State = QuestState.Claimable, Progress = 1 };
        });
        Restart();
    }

    /// <summary>Moves the server's clock on, without a fight in between, and plays until the client has heard of it.</summary>
    public void Pass(TimeSpan time)
    {
        // A heartbeat that is being answered would bring the new time, and nothing of what that changes.
        Await("the server answers", IsQuiet);
        Clock.Advance(time);
        long then = Clock.GetUtcNow().ToUnixTimeSeconds();
        Until("a heartbeat tells the time", () => TimeUtil.ServerTime >= then);
        Settle();
    }

    /// <summary>Stops the fight where it is, so that no coins come in and no defeat covers the screen. A restart lets it go, too.</summary>
    public void HoldFight(bool isHeld = true) => SceneTree.Find(nameof(AppLauncher))!.GetComponent<AppLauncher>()!.HoldsFight = isHeld;

    /// <summary>Changes the player on the server. The client hears of counts, and of whatever the act pushes.</summary>
    internal void Act(Action<Player> act)
    {
        Change(act);
        Settle();
    }

    /// <summary>What the server knows of him; no time passes.</summary>
    internal T Read<T>(Func<Player, T> question)
    {
        T answer = default!;
        Change(player => answer = question(player));
        return answer;
    }

    private void Change(Action<Player> act)
    {
        Exception? failure = null;
        bool isDone = _server.Act(_playerId, player =>
        {
            try { act(player); }
            catch (Exception e)
            {
                failure = e;
                throw;
            }
        });
        if (!isDone) throw new DriverException($"the server did not change the player: {failure}");
    }

    /// <summary>Returns those that were locked.</summary>
    private static List<int> Unlock(IEnumerable<int> ids)
    {
        List<int> locked = [.. ids.Where(id => !ModuleLockMgr.Ins.IsOpen(id))];
        foreach (int id in locked) ModuleLockMgr.Ins.GetModuleLockDic()[id].UnLock = true;
        return locked;
    }

    // ---- Frames

    public override void Frame(float seconds)
    {
        BeginFrame(seconds);
        base.Frame(seconds);
        Line.Follow(Link?.Socket);
        AfterFrame?.Invoke();
    }

    /// <summary>The server's share of a frame, for whoever steps the client's himself.</summary>
    public void BeginFrame(float seconds)
    {
        Await("the server answers", IsQuiet);
        Clock.Advance(TimeSpan.FromSeconds(seconds));
        Line.Pass(seconds);
    }

    public override void Settle()
    {
        Frame(FrameSeconds);
        AwaitAnswers();
        base.Settle();
    }

    /// <summary>Requests leave one after the other, and the fight's reports may be first.</summary>
    public void AwaitAnswers()
    {
        Until("all requests have left", () => Link is not { HasWaitingRequests: true } || TcpNetworkMgr.Ins.IsDisconnect);
        Frame(0);
    }

    /// <summary>Whether each end has all that the other has sent, and knows of every opening and end.</summary>
    private bool IsQuiet()
    {
        if (Http.Pending > 0) return false;
        Connection[] ends = [.. _server.Connections];
        if (Link?.Socket is not { HasEnded: false } socket) return ends is [];
        return socket.IsInUse && ends is [var end] && end.Handled == socket.Sent && end.Sent == socket.Received;
    }

    private static void Await(string what, Func<bool> condition)
    {
        long start = Stopwatch.GetTimestamp();
        while (!condition())
        {
            TimeSpan waited = Stopwatch.GetElapsedTime(start);
            if (waited > RealPatience) throw new DriverException($"it never happened that {what}");
            if (waited > UsualAnswer) Thread.Sleep(1);
            else Thread.Yield();
        }
    }
}
