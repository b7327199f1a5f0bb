using Kestrune.Network;
using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>The levels of the summons, and their draws.</summary>
public sealed class SummonMgr : BaseMgr<SummonMgr>
{
    /// <summary>In the order of their panels.</summary>
    public List<SummonDto> SummonDtoList { get; private set; } = [];

    /// <summary>By summon: the advert that pays for a draw.</summary>
    public IReadOnlyDictionary<int, int> SummonAdId { get; } = SummonKind.All.ToDictionary(kind => kind.Type, kind => kind.Advert);

    public override void AddEvent()
    {
        Handle(Game.SummonInfo, SummonInfo);
        Handle(Game.SummonLottery, SummonLottery);
        Listen(EventID.ROLE_ENTER_GAME, RequestSummonInfo);
    }

    public override void ResetData() => SummonDtoList.Clear();

    public static int GetModuleId(int summonType) => SummonKind.Find(summonType)?.Module ?? -1;

    public AdvertisementDto? GetQuota(int summonType) => AdMgr.Ins.GetAdInfo(SummonAdId.GetValueOrDefault(summonType));

    /// <summary>An advert that was watched and has not paid yet needs no waiting.</summary>
    public static long NextTime(AdvertisementDto quota) => quota.Count > quota.UsedCount ? 0 : quota.NextTime;

    /// <summary>Whole seconds until an advert can be watched again.</summary>
    public static int SecondsUntil(long nextTime) => Math.Max(0, (int)(nextTime - TimeUtil.ServerTime));

    /// <summary>Whether an advert draw is to be had; with the advert-free card it is a plain gift.</summary>
    public void CheckSummonRedPoint(out bool showRedPoint, out bool showAdPoint)
    {
        // A summon that is still locked would light a dot that nothing puts out.
        showAdPoint = SummonDtoList.Where(summon => ModuleLockMgr.Ins.IsOpen(GetModuleId(summon.Type)))
            .Select(summon => GetQuota(summon.Type))
            .TakeWhile(quota => quota != null)
            .Any(quota => quota!.UsedCount < quota.TotalCount && SecondsUntil(NextTime(quota)) == 0);
        showRedPoint = showAdPoint && AdMgr.Ins.IsRemoveAd;
    }

    // ---- Requests

    public void RequestSummonInfo() => MessageLog.Send(nameof(SummonMgr), Game.SummonInfo, new C2SSummonInfo());

    public void RequestSummonLottery(int summonType, int lotteryType) =>
        MessageLog.Send(nameof(SummonMgr), Game.SummonLottery, new C2SSummonLottery { Type = summonType, LotteryType = lotteryType });

    // ---- Replies

    private void SummonInfo(ByteBuf buffer)
    {
        SummonDtoList = [.. MessageLog.Read<S2CSummonInfo>(nameof(SummonMgr), buffer).SummonDtos];
        EventDispatcher.TriggerEvent(EventID.SUMMON_INFO);
        EventDispatcher.TriggerEvent(EventID.SHOP_REDPOINT_UPDATE);
    }

    private void SummonLottery(ByteBuf buffer)
    {
        var reply = MessageLog.Read<S2CSummonLottery>(nameof(SummonMgr), buffer);
        if (SummonDtoList.FindIndex(summon => summon.Type == reply.Type) is var index and >= 0)
        {
            TellLevelUp(SummonDtoList[index].Lv, reply.SummonDto);
            SummonDtoList[index] = reply.SummonDto;
            EventDispatcher.TriggerEvent(EventID.SUMMON_INFO);
        }
        // The window can be left before the answer to a repeated draw.
        if (UIRoot.GetSingleUI<SummonRewardsUIView>() == null) RewardMgr.Ins.ShowReceived(reply.Rewards);
        EventDispatcher.TriggerEvent(EventID.SUMMON_LOTTERY, reply.Rewards.ToList(), reply.NewItemIds.ToList());
        EventDispatcher.TriggerEvent(EventID.SHOP_REDPOINT_UPDATE);
    }

    private static void TellLevelUp(int before, SummonDto now)
    {
        if (now.Lv <= before) return;
        string? name = SummonTypeConfigTable.Ins.GetConfigItemById(now.Type)?.desc;
        UIRoot.ShowUI<FlyTipsUIView>($"[{name}] 召唤等级提升: {before} >> <color=lime>{now.Lv}</color>", true);
    }
}
