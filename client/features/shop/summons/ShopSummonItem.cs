using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>The panel of one summon: its level and its three draws. It draws nothing itself; the result window does.</summary>
public sealed class ShopSummonItem : SummonPrices
{
    private const float CountdownStep = 0.1f;

    public RectTransform ImgRoot = null!;
    public Text levelTxt = null!, expProgressTxt = null!, unlockDesc = null!;
    public ImageProgress expProgress = null!;
    public FlagButton infoBtn = null!, summon_ad_Btn = null!;
    public Text watch_ad_title = null!, watch_ad_cost = null!, watch_ad_interval = null!;
    public GameObject watch_ad_enable = null!, watch_ad_disable = null!, adPoint = null!, redPoint = null!, lockObj = null!;

    private Routine? _countdown;

    public int SummonType { get; private set; }
    public int Level { get; private set; }
    public int Exp { get; private set; }
    public int AdSummonCount { get; private set; }

    /// <summary>The adverts that have paid for a draw today, and when the next one may be.</summary>
    public int AdCount => Quota.UsedCount;
    public long AdNextTime => SummonMgr.NextTime(Quota);

    /// <summary>Until the quotas have come there is nothing to watch.</summary>
    private AdvertisementDto Quota => SummonMgr.Ins.GetQuota(SummonType) ?? new();

    public void Initialize(int type)
    {
        if (SummonType != 0) return;
        SummonType = type;
        ShowPrices(type);
        infoBtn.onClick.SetListener((_, _) => UIRoot.ShowUI<ShopProbabilityUIView>(SummonType, Level));
        summon_ad_Btn.onClick.SetListener((_, _) => OfferAdvert());
        summon_11_Btn.onClick.SetListener((_, _) => Draw(SummonKind.LowDraw, Summon_11_Cost));
        summon_35_Btn.onClick.SetListener((_, _) => Draw(SummonKind.HighDraw, Summon_35_Cost));
    }

    public void RefreshItem(SummonDto dto)
    {
        (Level, Exp, AdSummonCount) = (dto.Lv, dto.Exp, dto.AdLotteryCount);
        levelTxt.Content = $"LV{Level}";
        SummonLevelConfig? row = SummonLevelConfigTable.Ins.GetConfigByLevel(SummonType, Level);
        (expProgressTxt.Content, expProgress.FillAmount) = row?.summonTime switch
        {
            null => ("", 0),
            0 => ("Max", 1),
            int needed => ($"{Exp}/{needed}", (float)Exp / needed),
        };
        unlockDesc.Content = ModuleLockMgr.Ins.GetModuleLock(SummonMgr.GetModuleId(SummonType), out bool isOpen, out _);
        lockObj.SetActive(!isOpen);

        _countdown?.Stop();
        if (ShowAdvert()) _countdown = StartRoutine(CountDown());
    }

    private IEnumerator<Wait> CountDown()
    {
        do yield return Wait.Seconds(CountdownStep);
        while (ShowAdvert(hasWaited: true));
    }

    /// <summary>
    /// Answers whether the next advert is still being waited for. After a wait the button can be pressed even when no
    /// advert is left, and then says so.
    /// </summary>
    private bool ShowAdvert(bool hasWaited = false)
    {
        AdvertisementDto quota = Quota;
        int left = quota.TotalCount - quota.UsedCount, seconds = SummonMgr.SecondsUntil(AdNextTime);
        bool waits = seconds > 0;
        watch_ad_enable.SetActive(!waits);
        watch_ad_disable.SetActive(waits);
        watch_ad_title.Content = Title(AdSummonCount);
        watch_ad_cost.Content = $"{left}/{quota.TotalCount}";
        watch_ad_interval.Content = $"{Math.Ceiling(seconds / 60.0)}分钟";
        summon_ad_Btn.SetActive(!waits && (left > 0 || hasWaited));

        bool beckons = !waits && AdCount < quota.TotalCount && !lockObj.ActiveSelf;
        Looks.ShowDots(redPoint, adPoint, beckons && AdMgr.Ins.IsRemoveAd, beckons);
        return waits;
    }

    private void OfferAdvert()
    {
        if (AdCount >= Quota.TotalCount) Asking.Tell("广告次数不足~");
        else UIRoot.ShowUI<SummonWatchAdUIView>(SummonType, ImgRoot.GetChild(0).GameObject, AdSummonCount);
    }

    private void Draw(int lotteryType, int cost)
    {
        if (PlayerMgr.Ins.EnoughDiamond(cost)) UIRoot.ShowUI<SummonRewardsUIView>(SummonType, lotteryType);
        else Asking.Tell("钻石数量不足！");
    }
}
