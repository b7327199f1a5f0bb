using System.Diagnostics;

namespace Kestrune.Client;

/// <summary>What the game loads once, before anybody can log in: tables, skills, and the views that are kept.</summary>
public static class GameLoader
{
    public const string ConfigKey = "ConfigPackake/ConfigPackage";

    /// <summary>Where on the way from 0 to 1 each piece is done; the kept views take the rest.</summary>
    private const float PackRead = 0.1f, TablesFilled = 0.5f, SkillsRead = 0.6f;

    private const int TableSteps = 15;

    /// <summary>Tables are filled for this long before the bar is drawn again: a step takes less time than a frame.</summary>
    private static readonly TimeSpan _workOfAFrame = TimeSpan.FromMilliseconds(30);

    /// <summary>All is loaded and the managers are there.</summary>
    public static bool ConfigIsInit { get; internal set; }

    /// <summary>Each piece gives the frame back, so that a bar can move.</summary>
    /// <param name="progress">Hears how far it is, and whether it has come to the views.</param>
    public static IEnumerable<Wait> Load(Action<float, bool> progress)
    {
        // Nobody sets his volume anew because a drive was still waking up.
        for (double end = Time.UnscaledNow + DesktopSdk.Patience; PlayerPrefs.MayComeBack && Time.UnscaledNow < end; PlayerPrefs.Reload())
            yield return Wait.RealSeconds(DesktopSdk.Pause);

        ConfigPack? pack = null;
        LoadAllConfig(read => pack = read);
        while (pack == null) yield return Wait.Frame;

        progress(PackRead, false);
        int tableCount = ConfigMgr.CfgList.Count, stepCount = tableCount / TableSteps;
        var working = Stopwatch.StartNew();
        for (int initedCount = 0; initedCount < tableCount;)
        {
            ConfigMgr.ParseStep(pack, initedCount, stepCount);
            initedCount = Math.Min(initedCount + stepCount, tableCount);
            progress(float.Lerp(PackRead, TablesFilled, (float)initedCount / tableCount), false);
            // Where nobody watches, the frames must not depend on the machine.
            if (Textures.Device.IsVisible && working.Elapsed < _workOfAFrame) continue;
            yield return Wait.Frame;
            working.Restart();
        }
        yield return Wait.Frame;

        bool skillsLoaded = false;
        SkillLogicConfig.Ins.InitAsync(() => skillsLoaded = true);
        while (!skillsLoaded) yield return Wait.Frame;
        progress(SkillsRead, false);

        int preloadNum = 0;
        int preCount = Precache(() => preloadNum++);
        while (preloadNum < preCount)
        {
            progress(float.Lerp(SkillsRead, 1, (float)preloadNum / preCount), true);
            yield return Wait.Frame;
        }
        yield return Wait.Frame;
        // A virus scanner closes a file only for a moment.
        if (!PlayerPrefs.CanRead) PlayerPrefs.Reload();
    }

    /// <summary>Views, item cells and the shop's cells. Returns how often <paramref name="step"/> will be called.</summary>
    internal static int Precache(Action step) =>
        SpriteUtil.PrecacheUIGameObject(step) + SpriteUtil.PrecacheItem(step) + ShopUtil.Ins.PreLoaded(step);

    /// <summary>Makes what needs the tables, and lets the login begin.</summary>
    public static IEnumerable<Wait> Start()
    {
        TimeUtil.InitGameTime();
        MgrControl.InitModule();
        UIRoot.ShowUI<GlobalItemTipUIView>();
        yield return Wait.Frame;

        ConfigIsInit = true;
        LoginMgr.Ins.OnPrecacheComplete();
        SpriteUtil.DrawKeptViews();
    }

    /// <summary>Without its tables the game can't go on, so the player may try again.</summary>
    private static void LoadAllConfig(Action<ConfigPack> done) => Assets.LoadBytes(ConfigKey).Completed += handle =>
    {
        try
        {
            done(ConfigPack.Read(handle.Result ?? throw new FileNotFoundException(ConfigKey)));
        }
        catch (Exception e)
        {
            LogUtil.Error($"{ConfigKey}: {e.Message}");
            UIRoot.ShowTipsBox("提示", "游戏数据加载失败，请重试", OkBoxType.OK, () => LoadAllConfig(done), null, okText: "重试");
        }
    };
}
