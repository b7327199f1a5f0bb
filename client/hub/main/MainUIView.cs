namespace Kestrune.Client;

/// <summary>
/// The main screen, which lies over the battle as long as the player is in the game: his money, his attributes, five tabs, and
/// the ways into all features. Its tabs, its entrances and what it shows of the battle stand in files beside this one.
/// </summary>
public sealed partial class MainUIView : BaseUI<MainUIBingding>
{
    /// <summary>All ways into features, the tabs first.</summary>
    private MainEntrance[] _entrances = [];

    protected override string _resKey => "UIAssets/main/MainUIView";

    public PlayerAttrsView PlayerAttrsView => _uib.playerAttrsView;

    /// <summary>Where rewards fly to.</summary>
    public RectTransform CoinTr() => _uib.playerInfoView.CoinIconTr;
    public RectTransform DiamonTr() => _uib.playerInfoView.DiamonIconTr;
    public RectTransform HeroMenuBtnTr() => _uib.donwItems[HeroTab].Rect;

    // ---- Coming and going

    protected override void AddEvent()
    {
        _tabs = MakeTabs();
        _entrances = [.. _tabs, .. MakeSideEntrances()];
        foreach (MainEntrance entrance in _entrances) Follow(entrance);

        ListenToFlags(FlagButtonEvent);
        Listen(_uib.btnBoss.onClick, (_, _) => EventDispatcher.TriggerEvent(EventID.MAINSTAGE_ENTER_BOSS));
        Listen(EventID.WheelInfoUpdate, SwayWheel);
        Listen(EventID.ROLE_REFRESH, RefreshClubLook);
        Listen(EventID.BATTLE_SPEEDADD_CHANGED, OnSpeedUpChange);
        Listen<int>(EventID.MODULE_UNLOCK, OnModuleUnlock);
        Listen<int, int>(EventID.HERO_DRESS, (_, _) => Deselect(HeroTab));
        Listen<GameModeTypes>(EventID.GAMEMODE_CHANGE, OnGameModeChange);
        _uib.passportEndTimeText.Follow(static () => PassportMgr.Ins.FinishTime);
        _uib.playerSkillView.Init();
        ForgetLastPlayer();
    }

    protected override void RemoveEvent()
    {
        base.RemoveEvent();
        _uib.gameModeEntrance.RemoveEvent();
    }

    private void Follow(MainEntrance entrance)
    {
        foreach (int id in entrance.ShowEvents) Listen(id, () => entrance.Show());
        foreach (int id in entrance.Dots?.Events ?? []) Listen(id, entrance.RefreshDots);
    }

    /// <summary>The instance is kept from login to login and comes back as it was left.</summary>
    private void ForgetLastPlayer()
    {
        ResetTabs();
        ShowStageView(false);
        ShowMenus(true);
        _uib.bossFadeGo.SetActive(false);
    }

    protected override void Open(object[] args)
    {
        // The quest bar lies on the top bar, whichever of the two came first.
        transform!.SiblingIndex = 0;
        WXAdapter.KeepClear(_uib.adapter);
        _uib.playerInfoView.ShowView();
        _uib.playerAttrsView.ShowView();
        _uib.playerSkillView.ShowView();
        _uib.dungeonEntrance.HideView();
        _uib.gameModeEntrance.HideView();
        _uib.gameModeEntrance.Init();
        FlyIconBattle.SetRoot(_uib.flyGold);

        foreach (int id in _blessings) RefreshBlessingIcon(id, BenedictionMgr.Ins.GetBlessingTime(id) < 1);
        CheckUnlock();
        RefreshDots();
        SwayWheel();
        RefreshClubLook();
        OnSpeedUpChange();

        DungeonMgr.Ins.ReqResumeJijieDungeon();
        MailMgr.Ins.ReqMailList();
    }

    public override void Close(bool isDestroy)
    {
        bool wasThere = transform != null;
        base.Close(isDestroy);
        if (!wasThere) return;
        _uib.playerInfoView.HideView();
        _uib.playerAttrsView.HideView();
        _uib.playerSkillView.HideView();
        _uib.dungeonEntrance.HideView();
        _uib.gameModeEntrance.HideView();
        CloseSelectedTab();
    }

    protected override void Update() => AnimateTabWidths();

    // ---- What is open

    private void CheckUnlock()
    {
        foreach (MainEntrance entrance in _entrances) entrance.Show();
    }

    private void OnModuleUnlock(int module)
    {
        foreach (MainEntrance entrance in _entrances)
            if (entrance.Module == module) entrance.Show(justOpened: true);
        // A tab also speaks for the modules behind it.
        RefreshDots();
    }

    private void RefreshDots()
    {
        foreach (MainEntrance entrance in _entrances) entrance.RefreshDots();
    }

    /// <summary>Other fights have the screen to themselves.</summary>
    private void OnGameModeChange(GameModeTypes mode)
    {
        bool isMain = mode == GameModeTypes.MainGame;
        ShowMenus(isMain);
        _uib.sideFightNote.SetActive(!isMain);
        // The way out of a dungeon lies on its panel, and he may have left that while the entry was on its way.
        if (GameRules.GameMode is DungeonGameMode or HeroStageGameMode) OpenDungeon();
        // A page that he has opened meanwhile would hide the league's fight, with no tab to close it. The dungeons' does not.
        else if (!isMain && curIndex != DungeonTab) ResetMenu();
        if (isMain) UIRoot.ShowUI<MainQuestUIView>();
        else UIRoot.CloseSingleUI<MainQuestUIView>(false);
    }

    private void ShowMenus(bool show)
    {
        _uib.LeftBtnRoot.SetActive(show);
        _uib.RightBtnRoot.SetActive(show);
        _uib.menuRoot.SetActive(show);
    }

    // ---- Buttons

    private void FlagButtonEvent(string flag, GameObject button)
    {
        if (flag == "SpeedUp") OnSpeedUpClick();
        else if (flag == "OpenPersonal") UIRoot.ShowUI<PersonalUIView>();
        else if (Array.Find(_entrances, entrance => entrance.Flag == flag) is { } entrance) Enter(entrance);
        else if (Array.Find(_tabs, tab => tab.Tab!.LockFlag == flag) is { } locked) TellWhatOpens(locked.Module);
    }

    private static void TellWhatOpens(int module) => Asking.Tell(ModuleLockMgr.Ins.TipOf(module));

    private void Enter(MainEntrance entrance)
    {
        if (entrance.Tab == null) entrance.Open();
        else SetCurIndex(Array.IndexOf(_tabs, entrance), entrance.Open);
    }

    // ---- For the guide

    /// <summary>Whether something covers the main screen. The dungeons don't count while a finished quest waits.</summary>
    public bool IsOverlaps()
    {
        bool questWaits = QuestMgr.Ins.GetMainQuestState() == QuestState.Claimable;
        if (_uib.MainUIViewRoot.ChildCount > 0 || _uib.gameModeEntrance.GameObject.ActiveSelf) return true;
        if (_uib.dungeonEntrance.GameObject.ActiveSelf) return !questWaits;
        return _uib.bossFadeGo.ActiveSelf && questWaits;
    }
}
