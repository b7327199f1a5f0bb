using System.Globalization;
using Kestrune.Network;
using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>
/// The one way to a rewarded advert: looks at the quota, has the video played unless the player need not watch, and
/// reports the watch. The server decides what it is worth.
/// </summary>
public sealed class AdMgr : BaseMgr<AdMgr>
{
    private readonly Dictionary<int, AdvertisementDto> _adInfoDic = [];

    /// <summary>The advert that the order in flight is for.</summary>
    private int cacheAdId;

    /// <summary>The player sees no adverts and gets their rewards all the same.</summary>
    public bool IsRemoveAd { get; private set; }

    /// <summary>Rank and experience that grow with watched adverts.</summary>
    public int AdVipLevel { get; private set; }
    public int AdVipExp { get; private set; }

    /// <summary>What the rank grants, by attribute id.</summary>
    public DictionaryEx<int, long> Attrs { get; } = new(0);

    public override void AddEvent()
    {
        Handle(Game.AdModuleInfo, AckModuleInfo);
        Handle(Game.AdWatched, AckWatched);
        Handle(Game.AdUpdate, AckUpdate);
        Listen(EventID.ROLE_ENTER_GAME, RequestAdModuleInfo);
        Listen(EventID.ROLE_EXIT_GAME, () => PeltoSDKMgr.Ins.ForgetAd());
    }

    public override void ResetData()
    {
        _adInfoDic.Clear();
        Attrs.Clear();
        IsRemoveAd = false;
        AdVipLevel = AdVipExp = cacheAdId = 0;
    }

    public AdvertisementDto? GetAdInfo(int adId) => _adInfoDic.GetValueOrDefault(adId);

    /// <summary>Server time before which it cannot be watched again.</summary>
    public int GetAdWatchNextTime(int adId) => GetAdInfo(adId)?.NextTime ?? 0;

    /// <summary>Videos that can still be watched today.</summary>
    public int WatchesLeft(int adId) => GetAdInfo(adId) is { } info ? info.TotalCount - info.Count : 0;

    /// <summary>Rewards that can still be had today: one more than <see cref="WatchesLeft"/> while a watch is unspent.</summary>
    public int UsesLeft(int adId) => GetAdInfo(adId) is { } info ? info.TotalCount - info.UsedCount : 0;

    // ---- Watching

    /// <summary>Plays an advert at once; <see cref="WatchAdUIView.Ask"/> asks the player first.</summary>
    /// <param name="watched">Fetches the reward, perhaps long after the view has gone. None where the watch itself pays.</param>
    public void Watch(int adId, Action? watched = null) => ShowAd(adId, isWatched => { if (isWatched) watched?.Invoke(); }, 0);

    /// <summary>Calls back with true when the feature may ask for its reward now.</summary>
    public void ShowAd(int adId, Action<bool>? showCallback, int extendsData)
    {
        if (GetAdInfo(adId) is not { } info)
        {
            LogUtil.Error($"Id为{adId}的广告数据出错！");
            return;
        }
        // One was watched whose reward was never fetched.
        if (info.Count > info.UsedCount)
        {
            showCallback?.Invoke(true);
            return;
        }
        if (IsRemoveAd)
        {
            ReqAdWatch(adId, extendsData);
            showCallback?.Invoke(true);
            return;
        }
        if (Objection(info) is { } objection)
        {
            Asking.Refuse(objection);
            showCallback?.Invoke(false);
            return;
        }
        bool isOrdered = ChargeMgr.Ins.ReqCreateDOrder(0, ChargeConfigTable.AdvertOrder, watched =>
        {
            if (watched) ReqAdWatch(adId, extendsData);
            showCallback?.Invoke(watched);
        });
        // Only now: a second advert must not take the place of the one that was ordered.
        if (isOrdered) cacheAdId = adId;
    }

    /// <summary>Why the server would refuse the watch. Nobody is to sit through a video for that.</summary>
    private static string? Objection(AdvertisementDto info) =>
        info.Count >= info.TotalCount ? "今日次数已用完"
        : info.NextTime > TimeUtil.ServerTime ? "下一个广告还在准备，请稍等片刻"
        : null;

    /// <summary>The server accepted the order; plays the video.</summary>
    public void LoadAd(string gameOrderId, Action<bool>? continuation)
    {
        int adId = cacheAdId;
        cacheAdId = 0;
        if (adId == 0)
        {
            LogUtil.Error($"广告ID错误, AdId={adId}");
            Asking.Answered();
            return;
        }
        string codeId = AdvertisementConfigTable.Ins.GetCodeId(adId).ToString(CultureInfo.InvariantCulture);
        PeltoSDKMgr.Ins.ShowAd(LoginMgr.Ins.OpenId, gameOrderId, codeId, () => End(true), () => End(false), "appAttach");

        void End(bool watched)
        {
            if (watched) LogUtil.Debug("观看广告成功!!!");
            continuation?.Invoke(watched);
            Asking.Answered();
        }
    }

    public void ReqAdWatch(int adId, int extendsData) =>
        NetUtil.Send(Game.AdWatched, new C2SAdvertisementWatched { TypeId = adId, ExtendsData = extendsData });

    public void RequestAdModuleInfo() => NetUtil.Send(Game.AdModuleInfo, new C2SAdvertisementInfo());

    // ---- Replies

    private void AckModuleInfo(ByteBuf buffer)
    {
        var reply = NetUtil.Deserialize<S2CAdvertisementInfo>(buffer);
        foreach (AdvertisementDto info in reply.AdDtos) _adInfoDic[info.TypeId] = info;
        IsRemoveAd = reply.Privilege;
        StoreVip(reply.VipDto);
        if (IsRemoveAd) EventDispatcher.TriggerEvent(EventID.AD_REMOVE_CHANGE);
        EventDispatcher.TriggerEvent(EventID.AD_MODULE_INFO);
    }

    private void AckWatched(ByteBuf buffer)
    {
        var reply = NetUtil.Deserialize<S2CAdvertisementWatched>(buffer);
        if (reply.AdDto != null) _adInfoDic[reply.AdDto.TypeId] = reply.AdDto;
        StoreVip(reply.VipDto);
        if (reply.AdDto != null && reply.Rewards.Count > 0)
            EventDispatcher.TriggerEvent(EventID.AD_REWARD, reply.AdDto.TypeId, reply.Rewards.ToList());
        EventDispatcher.TriggerEvent(EventID.AD_MODULE_INFO);
    }

    private void AckUpdate(ByteBuf buffer)
    {
        if (NetUtil.Deserialize<S2CAdvertisementUpdate>(buffer).AdDto is not { } info) return;
        _adInfoDic[info.TypeId] = info;
        EventDispatcher.TriggerEvent(EventID.AD_MODULE_INFO);
    }

    private void StoreVip(VipDto? vip)
    {
        if (vip == null) return;
        AdVipLevel = vip.Vip;
        AdVipExp = vip.VipExp;
        Attrs.Refill(vip.Attrs);
        EventDispatcher.TriggerEvent(EventID.AD_ATTR_CHANGE);
    }
}
