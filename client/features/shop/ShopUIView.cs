/*
 * Runs the shop tab, which shows one of four pages: the summons or one of three shops. Open and
 * the tab flags both end in ClickSelector, which moves the highlight, stores the page number and
 * has UpdateWindow draw what is stored and request fresh data. Replies come back as events that
 * redraw the current page, so every refresh depends on curSelectorIndex being set first. The red
 * dots are refreshed on all pages.
 */
using Kestrune.Protocol;

namespace Kestrune.Client;

public sealed class ShopUIBingding : BaseUIBinding
{
    public RectTransform window = null!;
    public GameObject summonWindow = null!;
    public GiftPage giftWindow = null!;
    public SpecialPage specialWindow = null!;
    public DailyPage nonceWindow = null!;
    public ShopTabBar tabBar = null!;
    public GameObject summonRedPoint = null!, summonAdPoint = null!, nonceRedPoint = null!;
    public GameObject firstPayObj = null!, firstPayRedPoint = null!;
}

/// <summary>The page of the shop tab: summons and three shops. Opens with a tab's flag, a parent, and gifts to scroll to.</summary>
public sealed class ShopUIView : BaseUI<ShopUIBingding>
{
    public const string DefaultFlag = "OpenSummonShop";

    private const int SummonPage = 1;
    private const float SlideWay = 1000, SlideSeconds = 0.2f;

    /// <summary>Of the pages 1 to 4.</summary>
    private static readonly string[] _flags = [DefaultFlag, "OpenGiftShop", "OpenDailyShop", "OpenSpecialShop"];

    /// <summary>
    /// Counts pages from 1; 0 means that no page has been chosen yet.
    /// </summary>
    private int curSelectorIndex;
    private ShopSummonItem[] summonItemList = [];

    protected override string _resKey => "UIAssets/Shop/ShopUIView";

    public override object[] SampleArgs => [DefaultFlag];

    /// <summary>The shop that is shown; none on the page of the summons.</summary>
    private ShopPage? CurrentShop => ShopPages.ElementAtOrDefault(curSelectorIndex - SummonPage - 1);

    /// <summary>
    /// The order must match _flags after its first entry: page 3, OpenDailyShop, gives index 3 - 1
    /// - 1 = 1, the nonceWindow.
    /// </summary>
    private ShopPage[] ShopPages => [_uib.giftWindow, _uib.nonceWindow, _uib.specialWindow];

    protected override void AddEvent()
    {
        // The shift is added to the present height, so running this twice on one window would move
        // it twice.
        _uib.window.SetLocalPos_y(_uib.window.LocalPosition.Y + WXAdapter.GetSafeAreaTop());
        // Inactive panels are included because RefreshSummonWindow switches panels off and pairs
        // them with summons by position.
        summonItemList = [.. _uib.summonWindow.GetComponentsInChildren<ShopSummonItem>(includeInactive: true)];
        Tween.Scale(_uib.firstPayObj.Transform, 0.9f, 0.3f).Ease(Ease.InOutSine).Loop(yoyo: true).Unscaled();

        ListenToFlags((flag, _) => FlagButtonEvent(flag));
        Listen(EventID.SUMMON_INFO, RefreshSummonWindow);
        Listen(EventID.AD_MODULE_INFO, RefreshSummons);
        Listen<int>(EventID.MODULE_UNLOCK, _ => RefreshSummons());
        Listen(EventID.SHOP_LIST, RefreshShopWindow);
        Listen(EventID.SHOP_REDPOINT_UPDATE, RefreshRedPoint);
        Listen<int, List<ShowItem>, List<CommodityDto>>(EventID.SHOP_BUY, (_, _, commodities) => CurrentShop?.ShowBuy(commodities));
    }

    protected override void Open(object[] args)
    {
        if (args.ElementAtOrDefault(1) is Transform parent) _uib.Transform.SetParent(parent, keepWorldPosition: false);
        // This must be set before ClickSelector, which may draw the gift page at once. A missing
        // argument clears an earlier request.
        _uib.giftWindow.navGift = args.ElementAtOrDefault(2) as IEnumerable<int>;

        bool sells = !PlayerMgr.Ins.HideCharge;
        _uib.tabBar.GameObject.SetActive(sells);
        // Only the first opening slides in; the index never returns to 0 afterwards.
        if (curSelectorIndex == 0) SlideIn();
        // A missing or unknown flag gives page 0, which Max lifts to the summons. Where charging
        // is hidden, the flag is ignored and the summons are the only page.
        ClickSelector(sells ? Math.Max(SummonPage, PageOf(args.FirstOrDefault() as string)) : SummonPage);
        // Close sets this back to true, so the two must stay paired.
        MainGameMode.showFlyGold = false;
    }

    public override void Close(bool isDestroy)
    {
        base.Close(isDestroy);
        MainGameMode.showFlyGold = true;
    }

    /// <summary>
    /// IndexOf gives -1 for an unknown flag, hence 0 here; OpenGiftShop at index 1 gives page 2.
    /// </summary>
    private static int PageOf(string? flag) => Array.IndexOf(_flags, flag) + 1;

    private void SlideIn()
    {
        // The resting height is read before the window is moved away, as it is the goal of the
        // tween.
        float y = _uib.window.LocalPosition.Y;
        _uib.window.SetLocalPos_y(y - SlideWay);
        Tween.MoveY(_uib.window, y, SlideSeconds).Ease(Ease.InSine).Unscaled();
    }

    private void FlagButtonEvent(string flag)
    {
        // A tab is ignored if its page is already shown or the highlight is still moving.
        if (flag == "FirstPay") UIRoot.ShowUI<FirstPayRewardUIView>();
        else if (PageOf(flag) is var page and > 0 && page != curSelectorIndex && _uib.tabBar.canClick) ClickSelector(page);
    }

    private void ClickSelector(int page)
    {
        // The distance needs the old index, so this comes before the assignment: from page 1 to 4
        // it is 3.
        _uib.tabBar.Select(page - 1, distance: Math.Abs(page - curSelectorIndex));
        curSelectorIndex = page;
        UpdateWindow();
        EventDispatcher.TriggerEvent(EventID.COMMONUI_REPAIR);
    }

    /// <summary>Shows what is known at once, and asks the server for what is true now.</summary>
    private void UpdateWindow()
    {
        _uib.summonWindow.SetActive(curSelectorIndex == SummonPage);
        foreach (ShopPage shop in ShopPages) shop.GameObject.SetActive(shop == CurrentShop);

        if (CurrentShop is { } current) ShopMgr.Ins.RequestShopList(current.ShopId);
        else SummonMgr.Ins.RequestSummonInfo();
        // Draws from the stored list without waiting; the reply to the request raises SHOP_LIST
        // and draws again.
        RefreshShopWindow();
        // On a shop page the panels are skipped, but the dots are still brought up to date.
        RefreshSummons();
    }

    private void RefreshShopWindow()
    {
        // Until the shop's list has come, the page is left as it is.
        if (CurrentShop is { } page && ShopMgr.Ins.GetShopDto(page.ShopId) is { } shop) page.Show(ShopMgrTool.Offers(shop));
    }

    /// <summary>Quotas and gates change both the panels and the dots.</summary>
    private void RefreshSummons()
    {
        RefreshSummonWindow();
        RefreshRedPoint();
    }

    private void RefreshSummonWindow()
    {
        if (curSelectorIndex != SummonPage) return;
        foreach ((int index, ShopSummonItem panel) in summonItemList.Index())
        {
            // Panels beyond the end of the summon list get null and are hidden.
            SummonDto? summon = SummonMgr.Ins.SummonDtoList.ElementAtOrDefault(index);
            panel.GameObject.SetActive(summon != null);
            if (summon == null) continue;
            panel.Initialize(summon.Type);
            panel.RefreshItem(summon);
        }
    }

    private void ShowFirstPay(bool isShown) => _uib.firstPayObj.SetActive(isShown && ShopMgr.Ins.IsFirstPay != FirstPayState.Taken);

    private void RefreshRedPoint()
    {
        // The first-payment entry is hidden on the summons page, and everywhere once the reward is
        // taken.
        ShowFirstPay(curSelectorIndex != SummonPage);
        _uib.firstPayRedPoint.SetActive(ShopMgr.Ins.IsFirstPay == FirstPayState.Claimable);
        _uib.nonceRedPoint.SetActive(ShopMgr.Ins.CheckNonceShopRedPoint());
        SummonMgr.Ins.CheckSummonRedPoint(out bool showRedPoint, out bool showAdPoint);
        Looks.ShowDots(_uib.summonRedPoint, _uib.summonAdPoint, showRedPoint, showAdPoint);
    }
}
