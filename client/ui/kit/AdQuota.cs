namespace Kestrune.Client;

/// <summary>On an advert's button: how many are left today, or how long until the next. Grey while none can be watched.</summary>
public sealed class AdQuota : Component
{
    private (int Left, int Wait)? _shown;

    /// <summary>Id of the advert; with 0 words and look are left to the view.</summary>
    public int Advert { get; set { field = value; _shown = null; } }

    public bool IsReady => Left > 0 && Wait == 0;

    private int Limit => AdvertisementConfigTable.Ins.GetConfigItemById(Advert)?.DailyLimit ?? 0;

    private int Left => Math.Max(0, Limit - (AdMgr.Ins.GetAdInfo(Advert)?.UsedCount ?? 0));

    /// <summary>Seconds. One that was watched and has not paid yet needs no waiting.</summary>
    private int Wait => AdMgr.Ins.GetAdInfo(Advert) is { } info && info.Count <= info.UsedCount
        ? (int)Math.Max(0, Math.Ceiling(info.NextTime - TimeUtil.ServerTime))
        : 0;

    protected override void LateUpdate()
    {
        if (Advert == 0 || _shown == (Left, Wait)) return;
        _shown = (Left, Wait);
        GameObject.GetComponentsInChildren<Text>()[^1].Content =
            Left > 0 && Wait > 0 ? TimeUtil.ToTimeFormat(Wait) : $"今日 {Left}/{Limit}";
        this.ShowUsable(IsReady);
    }
}
