/*
 * Offers a free draw in exchange for an advert. Open shows a copy of the summon's picture and the
 * sizes of this draw and the next. WatchAd hands the advert to AdMgr with a callback that opens
 * the result window, and that window requests the draw itself.
 */
namespace Kestrune.Client;

public sealed class SummonWatchAdUIBingding : BaseUIBinding
{
    public RectTransform window = null!, imgRoot = null!;
    public Text nowCount = null!, nextCount = null!, watchTxt = null!;
}

/// <summary>Offers a draw for an advert. Opens with the summon, its panel's picture and the size of the draw.</summary>
public sealed class SummonWatchAdUIView : BaseUI<SummonWatchAdUIBingding>
{
    private const int LargestDraw = 35;

    private int summonType;
    private GameObject? curShowImg;

    protected override string _resKey => "UIAssets/Shop/SummonWatchAdUIView";

    public override object[] SampleArgs => [SummonKind.Equipment, null!, 11];

    protected override void AddEvent() => ListenToFlags((flag, _) =>
    {
        if (flag == "WatchAd") WatchAd(summonType);
        if (flag is "WatchAd" or "Close") Shrink(_uib.window);
    });

    protected override void Open(object[] args)
    {
        summonType = (int)args[0];
        // The copy from the last opening goes first, or pictures would pile up under imgRoot. A
        // null picture, as in SampleArgs, leaves no copy.
        GameObject.Destroy(curShowImg);
        curShowImg = (args[1] as GameObject)?.Copy(_uib.imgRoot);

        int count = (int)args[2];
        (string how, _uib.watchTxt.Content) = AdMgr.Ins.IsRemoveAd ? ("免广告卡生效中", "召唤") : ("看一段广告", "观看");
        _uib.nowCount.Content = $"{how}，免费{SummonPrices.Title(count)}";
        // A draw of 11 promises 12 next time; at 35 the promise stays at 35.
        _uib.nextCount.Content = $"下一次召唤{Math.Min(count + 1, LargestDraw)}次";
        Grow(_uib.window);
    }

    /// <summary>Static, since this view is long gone when the advert ends.</summary>
    private static void WatchAd(int type)
    {
        // A summon without an advert is logged and starts nothing.
        if (!SummonMgr.Ins.SummonAdId.TryGetValue(type, out int advert))
        {
            LogUtil.Error($"不存在id为{type}的召唤类型");
            return;
        }
        AdMgr.Ins.Watch(advert, () => UIRoot.ShowUI<SummonRewardsUIView>(type, SummonKind.AdvertDraw));
    }
}
