namespace Kestrune.Client;

public sealed class WatchAdUIBingding : BaseUIBinding
{
    public Text desc = null!;
    public RectTransform window = null!;
}

/// <summary>Asks before an advert begins.</summary>
public sealed class WatchAdUIView : BaseUI<WatchAdUIBingding>
{
    private Action? _watched;
    private int _adId;

    protected override string _resKey => "UIAssets/CommonUI/WatchAdUIView";

    public override object[] SampleArgs => [(Action)(() => { }), 22, "收看广告，体验双倍游戏速度。"];

    /// <summary>Pays for something with an advert. Who need not watch is not asked.</summary>
    public static void Ask(int adId, Action watched, string? words = null)
    {
        if (!AdMgr.Ins.IsRemoveAd) UIRoot.ShowUI<WatchAdUIView>(watched, adId, words!);
        else AdMgr.Ins.Watch(adId, watched);
    }

    /// <summary>[what follows a watched advert, advert id, (words)]</summary>
    protected override void Open(object[] args)
    {
        _watched = args[0] as Action;
        _adId = (int)args[1];
        _uib.desc.Content = args.Length > 2 && args[2] is string words ? words : "收看广告，获得奖励！";
        Grow(_uib.window);
    }

    protected override void AddEvent() => ListenToFlags((flag, _) =>
    {
        if (flag == "WatchAd") AdMgr.Ins.Watch(_adId, _watched);
        if (flag is "WatchAd" or "CloseAd") Shrink(_uib.window);
    });
}
