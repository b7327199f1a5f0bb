using System.Numerics;

namespace Kestrune.Client;

/// <summary>
/// The main screen, which lies over the battle as long as the player is in the game: his money, his attributes, five tabs, and
/// the ways into all features. What it shows of the battle and of the entrances stands in files beside this one.
/// </summary>
public sealed partial class MainUIView : BaseUI<MainUIBingding>
{
    private const float widthSpeed = 2, SelectedWidth = 1.25f;
    private const int HeroTab = 0, CompanionTab = 1, DungeonTab = 2, GameModeTab = 3, ShopTab = 4;

    private readonly float[] layoutWidth = [1, 1, 1, 1, 1];
    private MainEntrance[] _tabs = [], _entrances = [];
    private long _passportTime = -1;

    /// <summary>The selected tab, −1 for none.</summary>
    private int curIndex = -1;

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
        if (entrance.Dots is not { } dots) return;
        foreach (int id in dots.Events) Listen(id, dots.Refresh);
    }

    /// <summary>The instance is kept from login to login and comes back as it was left.</summary>
    private void ForgetLastPlayer()
    {
        for (int i = 0; i < _tabs.Length; i++)
        {
            ShowSelected(i, false);
            _uib.donwItems[i].Grow = layoutWidth[i];
        }
        ShowStageView(false);
        ShowMenus(true);
        _uib.bossFadeGo.SetActive(false);
    }

    protected override void Open(object[] args)
    {
        _uib.adapter.AnchoredPosition = new Vector2(0, WXAdapter.GetSafeAreaTop());
        _uib.playerInfoView.ShowView();
        _uib.playerAttrsView.ShowView();
        _uib.playerSkillView.ShowView();
        _uib.dungeonEntrance.HideView();
        _uib.gameModeEntrance.HideView();
        _uib.gameModeEntrance.Init();
        FlyIconBattle.SetRoot(_uib.flyGold);

        foreach (int id in _blessings) RefreshBlessingIcon(id, BenedictionMgr.Ins.GetBlessingTime(id) < 1);
        foreach (MainEntrance entrance in _entrances) entrance.Dots?.Refresh();
        CheckUnlock();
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
        if (curIndex >= 0) _tabs[curIndex].Tab!.Close();
    }

    protected override void Update()
    {
        float step = Time.DeltaTime * widthSpeed;
        for (int i = 0; i < layoutWidth.Length; i++)
        {
            float width = i == curIndex ? Math.Min(layoutWidth[i] + step, SelectedWidth) : Math.Max(layoutWidth[i] - step, 1);
            if (width == layoutWidth[i]) continue;
            _uib.donwItems[i].Grow = layoutWidth[i] = width;
        }
        ShowPassportTime();
    }

    private void CheckUnlock()
    {
        foreach (MainEntrance entrance in _entrances) entrance.Show();
    }

    private void OnModuleUnlock(int module)
    {
        foreach (MainEntrance entrance in _entrances.Where(entrance => entrance.Module == module)) entrance.Show(justOpened: true);
    }

    /// <summary>Other fights have the screen to themselves.</summary>
    private void OnGameModeChange(GameModeTypes mode)
    {
        bool isMain = mode == GameModeTypes.MainGame;
        ShowMenus(isMain);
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
        else if (Array.Find(_tabs, tab => tab.Tab!.LockFlag == flag) is { } locked)
            UIRoot.ShowUI<FlyTipsUIView>(ModuleLockMgr.Ins.GetModuleLock(locked.Module, out _, out _));
    }

    private void Enter(MainEntrance entrance)
    {
        if (entrance.Tab == null) entrance.Open();
        else SetCurIndex(Array.IndexOf(_tabs, entrance), entrance.Open);
    }

    // ---- Tabs

    /// <summary>Selects a tab and closes the one before; selecting it again closes it.</summary>
    private void SetCurIndex(int index, Action? show)
    {
        int before = curIndex;
        if (before >= 0)
        {
            _tabs[before].Tab!.Close();
            ShowSelected(before, false);
        }
        curIndex = index == before ? -1 : index;
        if (curIndex < 0) return;
        ShowSelected(index, true);
        show?.Invoke();
    }

    private void ShowSelected(int index, bool selected)
    {
        Transform tab = _uib.donwItems[index].Transform;
        tab.GetChild(0).GameObject.SetActive(!selected);
        tab.GetChild(1).GameObject.SetActive(selected);
    }

    private void Deselect(int index)
    {
        if (curIndex == index) SetCurIndex(index, null);
    }

    private void Select(int index, Action? show)
    {
        if (curIndex != index) SetCurIndex(index, show);
    }

    public void ResetMenu() => Deselect(curIndex);

    public void ShowSkillWindow()
    {
        Select(HeroTab, null);
        UIRoot.ShowUI<HeroMenuUIView>("skill");
    }

    public void ShowCompanionWindow()
    {
        Select(CompanionTab, null);
        UIRoot.ShowUI<CompanionUIView>();
    }

    public void ShowHeroWindow()
    {
        if (curIndex == HeroTab) UIRoot.ShowUI<HeroMenuUIView>();
        else Select(HeroTab, _tabs[HeroTab].Open);
    }

    public void OpenShop(string tab, List<int> giftIds) => Select(ShopTab, () => ShowShop(tab, giftIds));
    public void OpenGameModeEntrance() => Select(GameModeTab, _tabs[GameModeTab].Open);
    public void OpenDungeon() => Select(DungeonTab, _tabs[DungeonTab].Open);

    /// <summary>Whether something covers the main screen, for the guide. Panels under which a finished quest waits don't count.</summary>
    public bool IsOverlaps()
    {
        bool questWaits = QuestMgr.Ins.GetMainQuestState() == QuestState.Claimable;
        if (_uib.MainUIViewRoot.ChildCount > 0 || _uib.gameModeEntrance.GameObject.ActiveSelf) return true;
        if (_uib.dungeonEntrance.GameObject.ActiveSelf) return !questWaits;
        return _uib.bossFadeGo.ActiveSelf && questWaits;
    }
}
