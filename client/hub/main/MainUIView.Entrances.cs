/*
 * Builds the tables of entrances that drive the main screen. AddEvent calls MakeTabs and
 * MakeSideEntrances, joins the results in _entrances with the tabs first, and subscribes each
 * entrance to its ShowEvents and its dots' events. From then on an event reruns the conditions
 * given here as delegates, and a tap finds its entrance by Flag and runs Open. MakeTabs must keep
 * the order of the tab constants, because _tabs is indexed with them. The methods further down
 * supply the longer dot rules and the extra looks of single buttons.
 */
namespace Kestrune.Client;

/// <summary>Which entrances there are, and what waits behind them.</summary>
public sealed partial class MainUIView
{
    /// <summary>
    /// The position of an id here is also its index in BlessingIconShow, so both must be reordered
    /// together. Open goes through these ids to set each lamp.
    /// </summary>
    private static readonly int[] _blessings =
        [BlessingListConfigTable.Strength, BlessingListConfigTable.Wealth, BlessingListConfigTable.Wisdom];

    private static readonly Color _unlitLamp = new(150, 142, 165);

    /// <summary>The tabs from left to right.</summary>
    private MainEntrance[] MakeTabs() =>
    [
        new("hero", _uib.donwItems[HeroTab].GameObject, ModuleId.HeroTab, Opens<HeroMenuUIView>)
        {
            // The view runs the closing action when another tab is chosen, when this one is tapped
            // again, and when the main screen closes.
            Tab = new(_uib.downLock[HeroTab], "HeroLock", Closes<HeroMenuUIView>),
            Dots = new(_uib.MainDownReddot[HeroTab], () => HeroMgr.Ins.HasTotalReddot(), PartyEvents),
        },
        new("friend", _uib.donwItems[CompanionTab].GameObject, ModuleId.CompanionTab, Opens<CompanionUIView>)
        {
            Tab = new(_uib.downLock[CompanionTab], "FriendLock", Closes<CompanionUIView>),
            Dots = new(_uib.MainDownReddot[CompanionTab], () => CompanionMgr.Ins.HasCompanionReddot(), PartyEvents),
        },
        new("fight", _uib.donwItems[DungeonTab].GameObject, ModuleId.DungeonTab, _uib.dungeonEntrance.ShowView)
        {
            Tab = new(_uib.downLock[DungeonTab], "FightLock", _uib.dungeonEntrance.HideView),
        },
        new("institute", _uib.donwItems[GameModeTab].GameObject, ModuleId.ActivityTab, _uib.gameModeEntrance.ShowView)
        {
            Tab = new(_uib.downLock[GameModeTab], "InstituteLock", _uib.gameModeEntrance.HideView),
            Dots = new(_uib.gameModeRedPoint, () => GameModeEntrance.ResearchWaits || GameModeEntrance.PitWaits,
                EventID.ResearchRedPointUpdate, EventID.MinePitRedPointUpdate),
        },
        new("shop", _uib.donwItems[ShopTab].GameObject, ModuleId.ShopTab, () => ShowShop("", null))
        {
            Tab = new(_uib.downLock[ShopTab], "ShopLock", Closes<ShopUIView>),
            Dots = new(_uib.shopRedPoint, _uib.shopAdPoint, ShopDots, ShopEvents),
        },
    ];

    /// <summary>Those that stand round the battle.</summary>
    private MainEntrance[] MakeSideEntrances() =>
    [
        new("OpenMail", _uib.mailBtn, ModuleId.Mail, OpenMail)
        {
            Dots = new(_uib.mailRedPoint, _uib.mailAdPoint, MailDots, EventID.MAIL_LIST),
        },
        new("OpenSevenDay", _uib.SevenDayBtn, ModuleId.SevenDays, Opens<HeroDiaryUIView>)
        {
            HasSomething = () => TimeUtil.ServerTime < HeroDiaryMgr.Ins.DiaryInfo.CloseTime,
            ShowEvents = [EventID.HeroDiaryInfoUpdate],
            Dots = new(_uib.SevenDayRedPoint, () => QuestMgr.Ins.heroFnishCount >= 1 || HeroDiaryMgr.Ins.HasRepoint,
                EventID.HeroDiaryRedPointUpdate),
        },
        new("OpenDaily", _uib.DailyBtn, ModuleId.DailyQuests, Opens<DailyQuestUIView>)
        {
            Dots = new(_uib.dailyQuestRedPoint, () => QuestMgr.Ins.dailyFinishCount > 0, EventID.DailyRedPointUpdate),
        },
        new("OpenBook", _uib.BookBtn, ModuleId.Collection, Opens<CollectionUIView>)
        {
            Dots = new(_uib.BookBtnRedPoint, () => CollectionMgr.Ins.CanUpgradeNum > 0, EventID.CollectionRedPointUpdate),
        },
        new("OpenFirstCharge", _uib.firstChargeBtn, ModuleId.ShopTab, Opens<FirstPayRewardUIView>)
        {
            Shows = () => MaySell() && ShopMgr.Ins.IsFirstPay != FirstPayState.Taken,
            ShowEvents = ShopEvents,
            Dots = new(_uib.firstChargeRedPoint, () => ShopMgr.Ins.IsFirstPay == FirstPayState.Claimable, ShopEvents),
        },
        new("OpenClubVip", _uib.clubVipBtn, ModuleId.Club, Opens<ClubVipUIView>)
        {
            Shows = MaySell,
            ShowEvents = [EventID.ROLE_REFRESH],
        },
        new("OpenBenediction", _uib.BlessingBtn, ModuleId.Blessings, Opens<BenedictionUIView>)
        {
            Dots = new(_uib.BenedictionRedPoint, _uib.BenedictionAdPoint, BlessingDots, EventID.BENEDICTION_ATTR_CHANGE),
        },
        new("OpenWheel", _uib.WheelBtn, ModuleId.Wheel, Opens<WheelUIView>)
        {
            HasSomething = () => WheelMgr.Ins.RemainCount > 0,
            ShowEvents = [EventID.WheelInfoUpdate],
            Dots = new(_uib.WheelRedPoint, _uib.WheelAdPoint, WheelDots, EventID.WheelInfoUpdate),
        },
        new("OpenPassport", _uib.passportBtn, ModuleId.Pass, Opens<PassportUIView>)
        {
            Shows = MaySell,
            ShowEvents = [EventID.ROLE_REFRESH],
            Dots = new(_uib.passportRedPoint, () => PassportMgr.Ins.CheckReward() || PassportMgr.Ins.CheckTask(),
                EventID.BattlePassRedPoint),
        },
        new("OpenActivity", _uib.activityBtn, ModuleId.League, Opens<ActivityUIView>)
        {
            Dots = new(_uib.activityRedPoint, () => LeagueMgr.Ins.LeagueTickets > 0, EventID.LeagueRedPointUpdate),
        },
        new("OpenPlace", _uib.PlaceBtn, 0, CollectIdleReward) { Shows = () => PlaceMgr.Ins.ShowIdleBtn },
        new("OpenGM", _uib.GMBtn, 0, Opens<DebugGMUIView>) { Shows = () => DebugGMUIView.HasEndpoint },
    ];

    private static int[] PartyEvents => [EventID.HERO_REDDOT, EventID.SKILL_REDDOT, EventID.COMPANION_REDDOT];
    /// <summary>
    /// Includes the party events, so a change in the hero, skill or companion dots also recomputes
    /// the shop's dots and both the visibility and the dot of the first-charge button.
    /// </summary>
    private static int[] ShopEvents => [EventID.SHOP_REDPOINT_UPDATE, EventID.AD_MODULE_INFO, .. PartyEvents];

    /// <summary>
    /// Entrances hold this as a delegate, so HideCharge is read afresh at each Show. A change
    /// becomes visible when one of the entrance's ShowEvents arrives or the screen opens again.
    /// </summary>
    private static bool MaySell() => !PlayerMgr.Ins.HideCharge;

    // ---- What a tap does

    private static void Opens<T>() where T : UIContainer, new() => UIRoot.ShowUI<T>();
    private static void Closes<T>() where T : UIContainer => UIRoot.CloseSingleUI<T>(true);

    /// <summary>
    /// A tap on the tab passes an empty tab name and null gifts, while OpenShop passes real ones.
    /// The exclamation mark only quiets the compiler, so the shop has to cope with null. The parent
    /// given here is the one whose children IsOverlaps counts as covering the main screen.
    /// </summary>
    private void ShowShop(string tab, List<int>? giftIds) => UIRoot.ShowUI<ShopUIView>(tab, _uib.MainUIViewRoot, giftIds!);

    private static void OpenMail()
    {
        MailMgr.Ins.ReqMailList();
        UIRoot.ShowUI<MailUIView>();
    }

    private void CollectIdleReward()
    {
        // Hidden before the requests go out, so that a second tap cannot send them again. The
        // button returns through ShowIdleButton(true), or through Show while ShowIdleBtn holds.
        ShowIdleButton(false);
        PlaceMgr.Ins.RequestChestIdleRewardInfo(IdleRequest.Amounts);
        PlaceMgr.Ins.RequestChestIdleRewardGain(IdleRequest.Gathered, 0);
    }

    // ---- Dots that take more than a line

    private static (bool Red, bool Advert) ShopDots()
    {
        SummonMgr.Ins.CheckSummonRedPoint(out bool red, out bool advert);
        // Red comes from either the summons or the shop's own check, which is skipped when the
        // summons already gave red. The advert flag comes from the summons alone.
        return (red || ShopMgr.Ins.CheckNonceShopRedPoint(), advert);
    }

    private static (bool Red, bool Advert) MailDots()
    {
        bool any = MailMgr.Ins.HasMailReddot(out bool advert);
        // With a dot due and no advert the result is (true, true); with an advert it is (false,
        // true); with nothing due both are false.
        return (any && !advert, any);
    }

    private static (bool Red, bool Advert) BlessingDots()
    {
        BenedictionMgr.Ins.CheckBlessingRedPoint(out bool red, out bool advert);
        return (red, advert);
    }

    private static (bool Red, bool Advert) WheelDots()
    {
        // Turns used today, derived from what remains. With 5 daily turns, 1 of them free, and 5
        // remaining, 0 are used and the next is free; with 4 remaining, 1 is used and 1 < 1 fails,
        // so only the advert flag is set, unless adverts are removed.
        int turned = InitConfigTable.Ins.GetIntValue(ConstantId.WheelDailyTurns) - WheelMgr.Ins.RemainCount;
        bool isFree = AdMgr.Ins.IsRemoveAd || turned < InitConfigTable.Ins.GetIntValue(ConstantId.WheelFreeTurns);
        return (CanTurnWheel && isFree, CanTurnWheel);
    }

    /// <summary>
    /// Needs both a remaining turn and a server time strictly past NextTime. It is computed at each
    /// read, for the dots as well as for the swaying.
    /// </summary>
    private static bool CanTurnWheel => WheelMgr.Ins.RemainCount > 0 && TimeUtil.ServerTime > WheelMgr.Ins.NextTime;

    // ---- What some entrances show besides

    private void SwayWheel()
    {
        if (CanTurnWheel) _uib.WheelActor.Play();
        else _uib.WheelActor.Pause();
    }

    private void RefreshClubLook() => _uib.clubVipBtn.Transform.ShowUsable(PlayerMgr.Ins.IsMember);

    /// <param name="over">The blessing has run out. One that runs shimmers.</param>
    public void RefreshBlessingIcon(int id, bool over)
    {
        // Side entrances have no index constants, so this one is found by its button. First throws
        // if there is none, so AddEvent must have filled _entrances before. The dot is refreshed
        // ahead of the lookup below and so is updated even for an id without a lamp.
        _entrances.First(entrance => entrance.Button == _uib.BlessingBtn).RefreshDots();
        int icon = Array.IndexOf(_blessings, id);
        // IndexOf gives -1 for an id outside _blessings; wealth, for example, gives 1 and so the
        // second lamp.
        if (icon < 0) return;
        _uib.BlessingIconShow[icon].SetGrey(over);
        _uib.BlessingIconShow[icon].Color = over ? _unlitLamp : Color.White;
    }

    /// <summary>The idle reward can be collected.</summary>
    public void ShowIdleButton(bool show) => _uib.PlaceBtn.SetActive(show);
}
