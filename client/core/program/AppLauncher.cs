namespace Kestrune.Client;

/// <summary>Drives the game each frame: the stage, the server's clock, the managers.</summary>
public sealed class AppLauncher : Component
{
    private const string FirstScene = "StartScene", AtlasFolder = "UIAssets/Atlas/";

    /// <summary>For tests and pictures: the fight stands still while all else goes on.</summary>
    internal bool HoldsFight { get; set; }

    /// <summary>
    /// Builds the client, in a window or without one. A program that begins with a scene of its own gets a client that
    /// does nothing.
    /// </summary>
    public static void OnAfterSceneLoadRuntime(string scene = FirstScene)
    {
        if (scene != FirstScene) return;
        Prepare();
        SkillLogicConfig.WarmUp();
        PeltoSDKMgr.Ins.Init();
        new GameObject(nameof(AppLauncher)).AddComponent<AppLauncher>();
        WXAdapter.SystemInfo();
        StageManager.Ins.EnterStage<LoginStage>();
        WXAdapter.SetKeepScreenOn();
        GameIdleMgr.Ins.Initialize();
    }

    /// <summary>
    /// Tells the engine of the client's widgets and files. Tools and tests that show a part of the game need no more.
    /// </summary>
    public static void Prepare()
    {
        NodeTypes.AddAssembly(typeof(AppLauncher).Assembly);
        LogUtil.Debug = Log.Debug;
        LogUtil.Warn = Log.Warn;
        LogUtil.Error = Log.Error;
        Sprites.CompleteKey = RequestAtlas;
        // The server reads the same file, under the name that the build gives it.
        Assets.FileNames[GameLoader.ConfigKey] = "config.pack";
    }

    /// <summary>
    /// Ends the game without a word to anybody, so that the next one in this process starts clean: another test or measure.
    /// </summary>
    public static void Reset()
    {
        MainLoop.Reset();
        GameLoader.ConfigIsInit = DebugGMUIView.UnlockALLModule = false;
        EventDispatcher.Clear();
        MgrControl.Ins.Clear();
        StageManager.Clear();
        GameRules.Reset();
        SpriteUtil.Reset();
    }

    /// <summary>Where to look for a picture that names its atlas in short.</summary>
    public static string RequestAtlas(string key) => key.Contains(AtlasFolder) ? key : AtlasFolder + key;

    protected override void Update()
    {
        // Each on its own: a stage that fails must not stop the clock.
        try { StageManager.Ins.Update(); }
        catch (Exception e) { LogUtil.Error(e); }
        TimeUtil.ServerTimeElapse(Time.RealDeltaTime);
        MgrControl.Ins.OnUpdate();
    }

    protected override void FixedUpdate()
    {
        if (!HoldsFight) StageManager.Ins.FixedUpdate();
    }
}
