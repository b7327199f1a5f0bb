namespace Kestrune.Client;

/// <summary>Drives the game each frame: the stage, the server's clock, the managers.</summary>
public sealed class AppLauncher : Component
{
    private const string AtlasFolder = "UIAssets/Atlas/";

    /// <summary>Builds the client in the window, or without one, that is already there.</summary>
    public static void Start()
    {
        NodeTypes.AddAssembly(typeof(AppLauncher).Assembly);
        LogUtil.Debug = Log.Debug;
        LogUtil.Warn = Log.Warn;
        LogUtil.Error = Log.Error;

        PeltoSDKMgr.Ins.Init();
        new GameObject(nameof(AppLauncher)).AddComponent<AppLauncher>();
        StageManager.Ins.EnterStage<LoginStage>();
        GameIdleMgr.Ins.Initialize();
    }

    /// <summary>The full key of an atlas that a picture names in short.</summary>
    public static string AtlasKey(string key) => key.Contains(AtlasFolder) ? key : AtlasFolder + key;

    protected override void Update()
    {
        // Each on its own: a stage that fails must not stop the clock.
        try { StageManager.Ins.Update(); }
        catch (Exception e) { LogUtil.Error(e); }
        TimeUtil.ServerTimeElapse(Time.RealDeltaTime);
        MgrControl.Ins.OnUpdate();
    }

    protected override void FixedUpdate() => StageManager.Ins.FixedUpdate();
}
