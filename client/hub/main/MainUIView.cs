using System.Numerics;

namespace Kestrune.Client;

/// <summary>
/// The main screen, which lies over the battle as long as the player is in the game: his money, his attributes, five tabs, and
/// the ways into all features. What it shows of the battle and of the entrances stands in files beside this one.
/// </summary>
public sealed partial class MainUIView : BaseUI<MainUIBingding>
{
    private const float widthSpeed = 2, SelectedWidth = 1.25f;

    private readonly record struct Tab(string Flag, string LockFlag, int Module, Action Show, Action Hide);

    private readonly Tab[] _tabs;
    private readonly float[] layoutWidth = [1, 1, 1, 1, 1];

    /// <summary>The selected tab, −1 for none.</summary>
    private int curIndex = -1;

    public MainUIView() => _tabs =
    [
        new Tab("hero", "HeroLock", 19, static () => UIRoot.ShowUI<HeroMenuUIView>(), static () => UIRoot.CloseSingleUI<HeroMenuUIView>(true)),
        new Tab("friend", "FriendLock", 32, static () => UIRoot.ShowUI<CompanionUIView>(), static () => UIRoot.CloseSingleUI<CompanionUIView>(true)),
        new Tab("fight", "FightLock", 43, () => _uib.dungeonEntrance.ShowView(), () => _uib.dungeonEntrance.HideView()),
        new Tab("institute", "InstituteLock", 49, () => _uib.gameModeEntrance.ShowView(), () => _uib.gameModeEntrance.HideView()),
        new Tab("shop", "ShopLock", ShopModule, () => UIRoot.ShowUI<ShopUIView>("", _uib.MainUIViewRoot, null!), static () => UIRoot.CloseSingleUI<ShopUIView>(true)),
    ];

    protected override string _resKey => "UIAssets/main/MainUIView";

    public PlayerAttrsView PlayerAttrsView => _uib.playerAttrsView;

    /// <summary>Where rewards fly to.</summary>
    public RectTransform CoinTr() => _uib.playerInfoView.CoinIconTr;
    public RectTransform DiamonTr() => _uib.playerInfoView.DiamonIconTr;
    public RectTransform HeroMenuBtnTr() => _uib.donwItems[0].Rect;

    // ---- Coming and going

    protected override void AddEvent()
    {
        ListenToFlags(FlagButtonEvent);
        Listen(_uib.btnBoss.onClick, (_, _) => EventDispatcher.TriggerEvent(EventID.MAINSTAGE_ENTER_BOSS));
        Opens<WheelUIView>(_uib.WheelBtn);
        Opens<DailyQuestUIView>(_uib.DailyBtn);
        Opens<CollectionUIView>(_uib.BookBtn);
        Opens<HeroDiaryUIView>(_uib.SevenDayBtn);
        Opens<DebugGMUIView>(_uib.GMBtn);

        Listen(EventID.DailyRedPointUpdate, RefreshDaily);
        Listen(EventID.WheelInfoUpdate, RefreshWheel);
        Listen(EventID.CollectionRedPointUpdate, RefreshCollection);
        Listen(EventID.HeroDiaryRedPointUpdate, RefreshHeroDiary);
        Listen(EventID.BATTLE_SPEEDADD_CHANGED, OnSpeedUpChange);
        Listen<int>(EventID.MODULE_UNLOCK, OnModuleUnlock);
        Listen<int, int>(EventID.HERO_DRESS, (_, _) => Deselect(0));
        Listen(EventID.HERO_REDDOT, RefreshTabs);
        Listen(EventID.SKILL_REDDOT, RefreshTabs);
        Listen(EventID.COMPANION_REDDOT, RefreshTabs);
        Listen<GameModeTypes>(EventID.GAMEMODE_CHANGE, OnGameModeChange);
        Listen(EventID.SHOP_REDPOINT_UPDATE, RefreshShop);
        Listen(EventID.BattlePassRedPoint, RefreshPassport);
        Listen(EventID.LeagueRedPointUpdate, RefreshActivity);
        Listen(EventID.BENEDICTION_ATTR_CHANGE, RefreshBlessing);
        Listen(EventID.ResearchRedPointUpdate, RefreshGameMode);
        Listen(EventID.MinePitRedPointUpdate, RefreshGameMode);
        Listen(EventID.ROLE_REFRESH, OnRoleRefresh);
        Listen(EventID.MAIL_LIST, RefreshMail);
        _uib.playerSkillView.Init();
        ForgetLastPlayer();
    }

    /// <summary>The instance is kept from login to login and comes back as it was left.</summary>
    private void ForgetLastPlayer()
    {
        for (int i = 0; i < _tabs.Length; i++) ShowSelected(i, false);
        ShowStageView(false);
        _uib.bossFadeGo.SetActive(false);
    }

    private void Opens<T>(FlagButton button) where T : UIContainer, new() => Listen(button.onClick, static (_, _) => UIRoot.ShowUI<T>());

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

        RefreshEntrances();
        OnSpeedUpChange();
        RefreshTabs();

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
        if (curIndex >= 0) _tabs[curIndex].Hide();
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

    /// <summary>Other fights have the screen to themselves.</summary>
    private void OnGameModeChange(GameModeTypes mode)
    {
        bool isMain = mode == GameModeTypes.MainGame;
        _uib.LeftBtnRoot.SetActive(isMain);
        _uib.RightBtnRoot.SetActive(isMain);
        _uib.menuRoot.SetActive(isMain);
        if (isMain) UIRoot.ShowUI<MainQuestUIView>();
        else UIRoot.CloseSingleUI<MainQuestUIView>(false);
    }

    // ---- Buttons

    private void FlagButtonEvent(string flag, GameObject button)
    {
        for (int i = 0; i < _tabs.Length; i++)
        {
            if (flag == _tabs[i].Flag) SetCurIndex(i, _tabs[i].Show);
            else if (flag == _tabs[i].LockFlag) UIRoot.ShowUI<FlyTipsUIView>(ModuleLockMgr.Ins.GetModuleLock(_tabs[i].Module, out _, out _));
        }
        switch (flag)
        {
            case "SpeedUp": OnSpeedUpClick(); break;
            case "OpenPassport": UIRoot.ShowUI<PassportUIView>(); break;
            case "OpenMail":
                MailMgr.Ins.ReqMailList();
                UIRoot.ShowUI<MailUIView>();
                break;
            case "OpenActivity": UIRoot.ShowUI<ActivityUIView>(); break;
            case "OpenBenediction": UIRoot.ShowUI<BenedictionUIView>(); break;
            case "OpenPersonal": UIRoot.ShowUI<PersonalUIView>(); break;
            case "OpenPlace":
                ShowIdleButton(false);
                PlaceMgr.Ins.RequestChestIdleRewardInfo(1);
                PlaceMgr.Ins.RequestChestIdleRewardGain(0, 0);
                break;
            case "OpenFirstCharge": UIRoot.ShowUI<FirstPayRewardUIView>(); break;
            case "OpenClubVip": UIRoot.ShowUI<ClubVipUIView>(); break;
        }
    }

    // ---- Tabs

    /// <summary>Selects a tab and closes the one before; selecting it again closes it.</summary>
    private void SetCurIndex(int index, Action? show)
    {
        int before = curIndex;
        if (before >= 0)
        {
            _tabs[before].Hide();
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
        Select(0, null);
        UIRoot.ShowUI<HeroMenuUIView>("skill");
    }

    public void ShowCompanionWindow()
    {
        Select(1, null);
        UIRoot.ShowUI<CompanionUIView>();
    }

    public void ShowHeroWindow()
    {
        if (curIndex == 0) UIRoot.ShowUI<HeroMenuUIView>();
        else Select(0, _tabs[0].Show);
    }

    public void OpenShop(string tab, List<int> giftIds) => Select(4, () => UIRoot.ShowUI<ShopUIView>(tab, _uib.MainUIViewRoot, giftIds));
    public void OpenGameModeEntrance() => Select(3, _tabs[3].Show);
    public void OpenDungeon() => Select(2, _tabs[2].Show);

    /// <summary>Whether something covers the main screen, for the guide. Panels under which a finished quest waits don't count.</summary>
    public bool IsOverlaps()
    {
        bool questWaits = QuestMgr.Ins.GetMainQuestState() == 2;
        if (_uib.MainUIViewRoot.ChildCount > 0 || _uib.gameModeEntrance.GameObject.ActiveSelf) return true;
        if (_uib.dungeonEntrance.GameObject.ActiveSelf) return !questWaits;
        return _uib.bossFadeGo.ActiveSelf && questWaits;
    }
}
