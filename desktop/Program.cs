/*
 * Starts the game from its command line and turns the outcome into an exit code: 0 for success, 2
 * for bad arguments, 1 for other handled failures. Arguments, content and system libraries are
 * checked first, before any window or server exists. Then slow work starts on other threads while
 * the window opens, and the launcher runs once the first templates are ready. The options finally
 * decide between a check, a timed start, a screenshot and ordinary play.
 */
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using Kestrune.Client;
using Kestrune.Data;
using Kestrune.Desktop;
using Kestrune.Engine;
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

if (!ContentFolder.IsWhole)
{
    Console.Error.WriteLine($"The game's content is missing from {ContentFolder.Sources}; `./publish DIR` includes it.");
    return 1;
}

if (SystemLibraries.Complaint() is { } complaint)
{
    Console.Error.WriteLine(complaint);
    return 1;
}

// The check opens the gates as a tester does, with a password that nobody else knows.
if (options.Check) GmSettings.Current = new GmSettings("check", RandomNumberGenerator.GetHexString(32));

// What takes long gets ready on the side while the window opens and the tables load.
_ = Task.Run(Fonts.Prepare);
_ = Task.Run(() => Sprites.Library.Find("UIAssets/Login/login_bg")?.Drawing);
SkillLogicConfig.WarmUp();
Task firstTemplates = Task.Run(ReadFirstTemplates);
var keys = new KeyRing(options.IsTrial ? null : options.Data);
// Declared outside the try block, so it is disposed only after the finally block has flushed the
// settings.
using var server = options.Server != null ? null
    : new LocalServer(options.IsTrial ? null : UserFolder.OfServer(options.Data), options.Account, keys);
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
    // GetResult rethrows the task's own exception, not an AggregateException, so an IOException
    // from reading templates still reaches the catch below.
    firstTemplates.GetAwaiter().GetResult();
    PeltoSDKMgr.Sdk = new DesktopSdk(options.Account, keys, options.Elsewhere, server?.Ready);
    AppLauncher.OnAfterSceneLoadRuntime();
    new GameObject("Screenshots").AddComponent<ScreenshotKey>().Window = window;
    if (options.Debug) DebugOverlay.Create();

    if (!Fonts.HaveChinese)
    {
        const string words = "The game is in Chinese,\nand this machine has no font for it.\nOn Debian and Ubuntu:\napt-get install fonts-noto-cjk";
        Console.Error.WriteLine(words.Replace('\n', ' '));
        if (options.IsWatched) window.Tell(words);
        return 1;
    }

    if (options.Check) return SelfCheck.Run(window);
    if (options.TimeStart) return SelfCheck.TimeStart(window);
    if (options.Screenshot == null)
    {
        window.Run();
        return 0;
    }
    // With "--screenshot a.png 5" the loop runs until the unscaled clock reaches 5, and the last
    // state is saved.
    window.Run(() => Time.UnscaledNow < options.Seconds);
    window.SaveScreenshot(options.Screenshot);
    return 0;
}
catch (Exception e) when (e is NoDisplayException or IOException or UnauthorizedAccessException)
{
    Console.Error.WriteLine(e.Message);
    return 1;
}
finally
{
    // Runs for each return inside the try block as well as after a caught failure.
    PlayerPrefs.Flush();
}

static void ReadFirstTemplates()
{
    AppLauncher.Prepare();
    foreach (string key in (string[])["UICoreRes/UIRoot", "UIAssets/Login/LoginUIView", "UIAssets/main/MainUIView"]) Templates.Find(key);
    ReadAhead.Begin(views: typeof(UIContainer));
}

static void EndGame(PosixSignalContext signal)
{
    // Cancelling the signal's default action keeps the process alive. The handler runs outside the
    // window's thread, so quitting is posted to the main loop, which lets the cleanup above run.
    signal.Cancel = true;
    MainLoop.Post(MainLoop.Quit);
}
