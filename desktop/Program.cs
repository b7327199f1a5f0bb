using Kestrune.Client;
using Kestrune.Desktop;
using Kestrune.Engine;
using Kestrune.Server;

if (Options.Parse(args) is not { } options)
{
    Console.Error.WriteLine(Options.Help);
    return 2;
}

// The server starts on the side while the window opens and the tables load.
GameServer? server = null;
Task serverReady = options.Server != null ? Task.CompletedTask : Task.Run(() =>
{
    try
    {
        server = GameServer.Start(new GameServerOptions
        {
            AnyPortIfTaken = true,
            DataFolder = options.IsTrial ? null : Path.Combine(options.Data, "server"),
            GmUser = Environment.GetEnvironmentVariable("KESTRUNE_GM_USER"),
            GmPassword = Environment.GetEnvironmentVariable("KESTRUNE_GM_PASSWORD"),
        });
        PeltoSDKMgr.url = server.Url;
    }
    catch (Exception e) { Log.Error($"The local server does not start: {e.Message}"); }
});
if (options.Server != null) PeltoSDKMgr.url = options.Server;

try
{
    PlayerPrefs.Open(options.IsTrial ? null : Path.Combine(options.Data, "settings.json"));
    using var window = new Window("Kestrune");
    Textures.Use(window);
    Audio.Device = window;
    PeltoSDKMgr.Sdk = new DesktopSdk(options.Account, serverReady);
    AppLauncher.Start();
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
    serverReady.Wait();
    server?.Dispose();
}
