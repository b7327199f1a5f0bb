namespace Kestrune.Client;

/// <summary>Which entrances are there, and what waits behind them.</summary>
public sealed partial class MainUIView
{
    private const int WheelTurnsId = 9, FreeWheelTurnsId = 23;

    private const int BlessingModule = 2, ClubModule = 3, MailModule = 5, WheelModule = 7, PassportModule = 8, DailyModule = 9,
        BookModule = 10, SevenDayModule = 11, ActivityModule = 12, ShopModule = 54;

    /// <summary>The modules whose entrances stand beside the battle.</summary>
    private static readonly int[] _sideModules =
        [BlessingModule, ClubModule, MailModule, WheelModule, PassportModule, DailyModule, BookModule, SevenDayModule, ActivityModule];

    private static readonly int[] _blessings = [180100, 180200, 180300];

    private static bool IsOpen(int module) => ModuleLockMgr.Ins.IsOpen(module);

    private void RefreshEntrances()
    {
        foreach (int id in _blessings) RefreshBlessingIcon(id, BenedictionMgr.Ins.GetBlessingTime(id) < 1);
        RefreshWheel();
        RefreshCollection();
        RefreshDaily();
        RefreshHeroDiary();
        RefreshPassport();
        RefreshActivity();
        RefreshGameMode();
        RefreshMail();
        RefreshClubLook();
        CheckUnlock();
        _uib.GMBtn.GameObject.SetActive(DebugGMUIView.HasEndpoint);
    }

    private void CheckUnlock()
    {
        foreach (int module in _sideModules) ShowEntrance(module, IsOpen(module) && HasSomething(module));
        for (int i = 0; i < _tabs.Length; i++) _uib.downLock[i].SetActive(!IsOpen(_tabs[i].Module));
        _uib.PlaceBtn.SetActive(PlaceMgr.Ins.ShowIdleBtn);
    }

    /// <summary>What just opened shows at once; whether it has anything is looked at when the screen opens next.</summary>
    private void OnModuleUnlock(int module)
    {
        if (_sideModules.Contains(module)) ShowEntrance(module, true);
        int tab = Array.FindIndex(_tabs, tab => tab.Module == module);
        if (tab >= 0) _uib.downLock[tab].SetActive(false);
        if (module == ShopModule) RefreshFirstCharge();
    }

    private static bool HasSomething(int module) => module switch
    {
        WheelModule => WheelMgr.Ins.RemainCount > 0,
        SevenDayModule => TimeUtil.ServerTime < (HeroDiaryMgr.Ins.DiaryInfo?.CloseTime ?? 0),
        _ => true,
    };

    private void ShowEntrance(int module, bool isOpen)
    {
        switch (module)
        {
            case BlessingModule: _uib.BlessingBtn.SetActive(isOpen); break;
            case ClubModule: ShowPaid(_uib.clubVipBtn, isOpen); break;
            case MailModule: _uib.mailBtn.SetActive(isOpen); break;
            case WheelModule: _uib.WheelBtn.GameObject.SetActive(isOpen); break;
            case PassportModule: ShowPaid(_uib.passportBtn, isOpen); break;
            case DailyModule: _uib.DailyBtn.GameObject.SetActive(isOpen); break;
            case BookModule: _uib.BookBtn.GameObject.SetActive(isOpen); break;
            case SevenDayModule: _uib.SevenDayBtn.GameObject.SetActive(isOpen); break;
            case ActivityModule: _uib.activityBtn.SetActive(isOpen); break;
        }
    }

    // ---- What is sold

    private static void ShowPaid(GameObject button, bool isOpen) => button.SetActive(isOpen && !PlayerMgr.Ins.HideCharge);

    private void OnRoleRefresh()
    {
        if (PlayerMgr.Ins.HideCharge)
        {
            _uib.passportBtn.SetActive(false);
            _uib.clubVipBtn.SetActive(false);
        }
        else
        {
            RefreshClubLook();
        }
    }

    private void RefreshClubLook()
    {
        if (PlayerMgr.Ins.IsMember) SpriteUtil.RevertFromGrayImage(_uib.clubVipBtn, true);
        else SpriteUtil.SetToGrayImage(_uib.clubVipBtn, true);
    }

    private void RefreshFirstCharge()
    {
        int state = ShopMgr.Ins.IsFirstPay;
        ShowPaid(_uib.firstChargeBtn, IsOpen(ShopModule) && state != 2);
        _uib.firstChargeRedPoint.SetActive(state == 1);
    }

    // ---- Dots: a red one for what can be had now, else one for what an advert brings

    private static void ShowDots(GameObject red, GameObject advert, bool isRed, bool isAdvert)
    {
        red.SetActive(isRed);
        advert.SetActive(isAdvert && !isRed);
    }

    /// <summary>The bottom menu's dots.</summary>
    private void RefreshTabs()
    {
        _uib.MainDownReddot[0].SetActive(HeroMgr.Ins.HasTotalReddot());
        _uib.MainDownReddot[1].SetActive(CompanionMgr.Ins.HasCompanionReddot());
        RefreshShop();
    }

    private void RefreshShop()
    {
        RefreshFirstCharge();
        SummonMgr.Ins.CheckSummonRedPoint(out bool red, out bool advert);
        ShowDots(_uib.shopRedPoint, _uib.shopAdPoint, ShopMgr.Ins.CheckNonceShopRedPoint() || red, advert);
    }

    private void RefreshGameMode() => _uib.gameModeRedPoint.SetActive(ResearchMgr.Ins.HasRedPoint || MinePitMgr.Ins.HasRedPoint);
    private void RefreshDaily() => _uib.dailyQuestRedPoint.SetActive(QuestMgr.Ins.dailyFinishCount > 0);
    private void RefreshHeroDiary() => _uib.SevenDayRedPoint.SetActive(QuestMgr.Ins.heroFnishCount >= 1 || HeroDiaryMgr.Ins.HasRepoint);
    private void RefreshCollection() => _uib.BookBtnRedPoint.SetActive(CollectionMgr.Ins.CanUpgradeNum > 0);
    private void RefreshPassport() => _uib.passportRedPoint.SetActive(PassportMgr.Ins.CheckReward() || PassportMgr.Ins.CheckTask());
    private void RefreshActivity() => _uib.activityRedPoint.SetActive(LeagueMgr.Ins.LeagueTickets > 0);

    private void RefreshMail()
    {
        bool any = MailMgr.Ins.HasMailReddot(out bool advert);
        ShowDots(_uib.mailRedPoint, _uib.mailAdPoint, any && !advert, any);
    }

    private void RefreshWheel()
    {
        int left = WheelMgr.Ins.RemainCount;
        bool canTurn = TimeUtil.ServerTime > WheelMgr.Ins.NextTime;
        bool isFree = AdMgr.Ins.IsRemoveAd || InitConfigTable.Ins.GetIntValue(WheelTurnsId) - left < InitConfigTable.Ins.GetIntValue(FreeWheelTurnsId);
        _uib.WheelBtn.GameObject.SetActive(left >= 1 && IsOpen(WheelModule));
        if (left < 1) return;
        if (canTurn) _uib.WheelActor.Play();
        else _uib.WheelActor.Pause();
        ShowDots(_uib.WheelRedPoint, _uib.WheelAdPoint, canTurn && isFree, canTurn);
    }

    private void RefreshBlessing()
    {
        BenedictionMgr.Ins.CheckBlessingRedPoint(out bool red, out bool advert);
        ShowDots(_uib.BenedictionRedPoint, _uib.BenedictionAdPoint, red, advert);
    }

    /// <param name="over">The blessing has run out.</param>
    public void RefreshBlessingIcon(int id, bool over)
    {
        RefreshBlessing();
        int icon = Array.IndexOf(_blessings, id);
        if (icon >= 0) _uib.BlessingIconShow[icon].Look = over ? Look.Greyed : Look.Plain;
    }

    /// <summary>The idle reward can be collected.</summary>
    public void ShowIdleButton(bool show) => _uib.PlaceBtn.SetActive(show);

    private long _passportTime = -1;

    private void ShowPassportTime()
    {
        long left = PassportMgr.Ins.FinishTime;
        if (left == _passportTime) return;
        _passportTime = left;
        _uib.passportEndTimeText.Content = TimeUtil.ToTimeFormatNoDay(left);
    }
}
