namespace Kestrune.Client;

/// <summary>The ways that the guide goes for the player. A step names one as "kind_view".</summary>
public static class GuideOperations
{
    private const float ResetSeconds = 0.2f, OpenSeconds = 0.5f;

    /// <summary>Each answers with the seconds that it takes.</summary>
    private static readonly Dictionary<string, Func<MainUIView, float>> _operations = new()
    {
        ["1_DungeonLoseUIView"] = _ => Now(Show<DungeonLoseUIView>()),
        ["1_LeagueTipUIView"] = _ => Now(Show<LeagueTipUIView>()),
        ["2_dungeonEntrance"] = main => Now(main.OpenDungeon),
        ["2_GameModeEntrance"] = main => Now(main.OpenGameModeEntrance),
        ["2_SkillUIView"] = main => Now(main.ShowSkillWindow),
        ["2_CompanionUIView"] = main => Now(main.ShowCompanionWindow),
        ["2_HeroUIView"] = main => Now(main.ShowHeroWindow),
        ["2_BaowuMainUI"] = main => Through(main.OpenGameModeEntrance, Show<BaowuMainUIView>()),
        ["3"] = Reset,
        ["4_BaowuMainUIView"] = main => Unless<BaowuMainUIView>(main.OpenGameModeEntrance, Show<BaowuMainUIView>()),
        ["4_HeroDetailUIView"] = main => Unless<HeroDetailUIView>(main.ShowHeroWindow, Show<HeroDetailUIView>()),
        ["4_StarInfoUIView"] = main =>
            Unless<StarInfoUIView>(main.OpenGameModeEntrance, Show<StarMMainUIView>(StarMineMgr.FirstStarId)),
        ["4_StarMMainUIView"] = main => Unless<StarMMainUIView>(main.OpenGameModeEntrance, Show<StarMMainUIView>(0)),
    };

    public static bool Knows(string flag) => _operations.ContainsKey(flag);

    /// <summary>Answers with the seconds after which the guide can go on.</summary>
    public static float GuideOperation(string flag) =>
        _operations.TryGetValue(flag, out var operation) && UIRoot.GetSingleUI<MainUIView>() is { HasLoad: true } main
            ? operation(main)
            : OpenSeconds;

    /// <param name="kept">Views that stay besides the main screen.</param>
    public static void CloseAllUi(params string[] kept) => UIRoot.CloseSingleUI(
        [nameof(MainUIView), nameof(MainQuestUIView), nameof(GuideUIView), nameof(GlobalItemTipUIView), .. kept]);

    private static float Reset(MainUIView main)
    {
        main.ResetMenu();
        CloseAllUi();
        return ResetSeconds;
    }

    private static Action Show<T>(params object[] args) where T : UIContainer, new() => () => UIRoot.ShowUI<T>(args);

    private static float Now(Action open)
    {
        open();
        return OpenSeconds;
    }

    /// <summary>The player sees the panel from which he will open the window himself next time.</summary>
    private static float Through(Action openPanel, Action openWindow)
    {
        GlobalMonoMgr.Ins.Invoke(openWindow, OpenSeconds);
        return Now(openPanel) + OpenSeconds;
    }

    private static float Unless<TOpen>(Action openPanel, Action openWindow) where TOpen : UIContainer
    {
        if (UIRoot.GetSingleUI<TOpen>()?.transform != null) return OpenSeconds;
        CloseAllUi();
        return Through(openPanel, openWindow);
    }
}
