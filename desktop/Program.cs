using System.Net.WebSockets;
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using Kestrune.Client;
using Kestrune.Desktop;
using Kestrune.Engine;
using Kestrune.Server;
using Kestrune.Skill.SkillSystem;

if (args is ["--help" or "-h"])
{
    Console.WriteLine(Options.Help);
    return 0;
}

Options options;
try
{
    options = Options.Parse(args);
}
catch (ArgumentException e)
{
    Console.Error.WriteLine($"{e.Message}\n\n{Options.Help}");
    return 2;
}

// The check opens the gates as a tester does, with a password that nobody else knows.
if (options.Check) GmSettings.Current = new GmSettings("check", RandomNumberGenerator.GetHexString(32));

// What takes long gets ready on the side while the window opens and the tables load.
_ = Task.Run(Fonts.Prepare);
_ = Task.Run(() => Sprites.Library.Find("UIAssets/Login/login_bg")?.Drawing);
SkillLogicConfig.WarmUp();
Task firstTemplates = Task.Run(ReadFirstTemplates);
GameServer? server = null;
Task serverReady = options.Server != null ? Task.CompletedTask : Task.Run(StartServer);
if (options.Server != null) PeltoSDKMgr.url = options.Server;

// Whoever ends the program from outside ends it like the player who closes the window.
using var terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, EndGame);
using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, EndGame);

try
{
    PlayerPrefs.Open(options.IsTrial ? null : Path.Combine(options.Data, "settings.json"));
    using var window = new Window("Kestrune");
    Textures.Use(window.DrawDevice);
    Textures.Reserve(hasTime: () => GameLoader.ConfigIsInit && LoginMgr.Ins.HasGameNotice);
    _ = Task.Run(() =>
    {
        if (Sprites.Library.Find("UIAssets/Login/icon")?.Rasterise(1) is { } icon) MainLoop.Post(() => window.SetIcon(icon));
    });
    Audio.Device = window.AudioDevice;
    firstTemplates.Wait();
    PeltoSDKMgr.Sdk = new DesktopSdk(options.Account, serverReady);
    AppLauncher.OnAfterSceneLoadRuntime();
    new GameObject("Screenshots").AddComponent<ScreenshotKey>().Window = window;
    if (options.Debug) DebugOverlay.Create();

    if (options.Check) return SelfCheck.Run(window);
    if (options.TimeStart) return SelfCheck.TimeStart(window);
    if (options.Screenshot == null)
    {
        window.Run();
        return 0;
    }
    window.Run(() => Time.UnscaledNow < options.Seconds);
    window.SaveScreenshot(options.Screenshot);
    return 0;
}
catch (InvalidOperationException e)
{
    Console.Error.WriteLine(e.Message);
    return 1;
}
finally
{
    Task.WaitAny(serverReady);
    server?.Dispose();
}

static void ReadFirstTemplates()
{
    AppLauncher.Prepare();
    foreach (string key in (string[])["UICoreRes/UIRoot", "UIAssets/Login/LoginUIView", "UIAssets/main/MainUIView"]) Templates.Find(key);
    ReadAhead.Begin(views: typeof(UIContainer));
}

// The first connection of a process takes a fifth of a second at either end; this one has that done while the tables load.
static async Task Knock(string url)
{
    using var socket = new ClientWebSocket();
    socket.Options.Proxy = null;
    await socket.ConnectAsync(new Uri(url), CancellationToken.None);
    await socket.CloseAsync(WebSocketCloseStatus.NormalClosure, null, CancellationToken.None);
}

void StartServer()
{
    string folder = Path.Combine(options.Data, "server");
    try
    {
        server = GameServer.Start(new GameServerOptions
        {
            AnyPortIfTaken = true,
            DataFolder = options.IsTrial ? null : folder,
            GmUser = GmSettings.Current?.User,
            GmPassword = GmSettings.Current?.Password,
        });
        PeltoSDKMgr.url = server.Url;
        _ = Knock(server.Url);
        if (server.StoreRepair is { } repair) MainLoop.Post(() => TellOf(repair));
    }
    catch (Exception e)
    {
        Log.Error($"The local server does not start: {e.Message}");
        // Without it nobody can log in, so the player learns why instead of tapping in vain.
        MainLoop.Post(() => UIRoot.ShowTipsBox("启动失败", $"无法打开游戏存档：{folder}", OkBoxType.OK, MainLoop.Quit, null, okText: "退出"));
        throw;
    }
}

static void TellOf(StoreRepair repair)
{
    string text = repair.CopyTime is { } time
        ? $"游戏存档已损坏，已恢复到{time:M月d日 HH:mm}的备份。"
        : "游戏存档已损坏，且没有可用的备份，将重新开始。";
    if (repair.SetAside != null) text += "损坏的文件仍保留在存档目录中。";
    UIRoot.ShowTipsBox("存档提示", text, OkBoxType.OK, null, null);
}

static void EndGame(PosixSignalContext signal)
{
    signal.Cancel = true;
    MainLoop.Post(MainLoop.Quit);
}
