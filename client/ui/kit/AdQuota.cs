namespace Kestrune.Client;

/// <summary>On an advert's button: how many are left today, or how long until the next. Grey while none can be watched.</summary>
public sealed class AdQuota : Component
{
    private (int Left, int Limit, int Wait)? _shown;

    /// <summary>Id of the advert; with 0 words and look are left to the view.</summary>
    public int Advert { get; set { field = value; _shown = null; } }

    public bool IsReady => Left > 0 && Wait == 0;

    private int Limit => AdMgr.Ins.GetAdInfo(Advert)?.TotalCount ?? 0;

    private int Left => Math.Max(0, AdMgr.Ins.UsesLeft(Advert));

    /// <summary>Seconds. One that was watched and has not paid yet needs no waiting.</summary>
    private int Wait => AdMgr.Ins.GetAdInfo(Advert) is { } info && info.Count <= info.UsedCount
        ? (int)Math.Max(0, Math.Ceiling(info.NextTime - TimeUtil.ServerTime))
        : 0;

    protected override void LateUpdate()
    {
        if (Advert == 0 || _shown == (Left, Limit, Wait)) return;
        _shown = (Left, Limit, Wait);
        GameObject.GetComponentsInChildren<Text>()[^1].Content =
            Left > 0 && Wait > 0 ? TimeUtil.ToTimeFormat(Wait) : $"今日 {Left}/{Limit}";
        this.ShowUsable(IsReady);
    }
}
