using Kestrune.Network;
using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>Idle rewards: since when they gather, and when the main screen offers them. The amounts are the server's.</summary>
public sealed class PlaceMgr : BaseMgr<PlaceMgr>
{
    /// <summary>Seconds that must have gathered before the button shows.</summary>
    public const int PlaceIntervalTime = 600;
    public const int ExPlaceRewardAdId = AdvertId.ExtraIdleReward;

    /// <summary>Start times have come since the login.</summary>
    private bool _hasTimes;

    /// <summary>The button has not been announced for the latest start times.</summary>
    private bool _refresh;

    /// <summary>Seconds between two extra rewards, and that gather at most.</summary>
    public int ExtraIntervalTime { get; private set; }
    public int MaxCollectionTime { get; private set; }

    public bool IsUnlock { get; private set; }
    public long StartTime { get; private set; }
    public long ExStartTime { get; private set; }

    /// <summary>What the last window was opened for; coins as decimal text.</summary>
    public string NormalCoins { get; private set; } = "";
    public string ExtraCoins { get; private set; } = "";
    public IReadOnlyList<ShowItem> NormalItems { get; private set; } = [];
    public IReadOnlyList<ShowItem> ExItems { get; private set; } = [];

    /// <summary>Seconds that have gathered; negative while the start lies ahead of the clock.</summary>
    public int CollectionTime => Math.Min(MaxCollectionTime, (int)(Now - StartTime));

    /// <summary>Seconds since the last extra reward.</summary>
    public int ExWaitTime => Math.Max(0, (int)(Now - ExStartTime));

    /// <summary>True after the announcement too: the main screen may open later than that.</summary>
    public bool ShowIdleBtn => IsUnlock && _hasTimes && CollectionTime >= PlaceIntervalTime;

    private static long Now => (long)TimeUtil.ServerTime;

    public override void InitData()
    {
        ExtraIntervalTime = InitConfigTable.Ins.GetIntValue(ConstantId.IdleExtraInterval);
        MaxCollectionTime = InitConfigTable.Ins.GetIntValue(ConstantId.IdleMostSeconds);
    }

    public override void AddEvent()
    {
        Handle(Game.ChestIdleRewardInfo, ChestIdleRewardInfo);
        Handle(Game.ChestIdleRewardGain, ChestIdleRewardGain);
        Listen(EventID.ROLE_ENTER_GAME, EnterGame);
        Listen(EventID.MODULE_UNLOCK, CheckModule);
    }

    public override void ResetData()
    {
        NormalItems = ExItems = [];
        IsUnlock = _hasTimes = _refresh = false;
        StartTime = ExStartTime = Now;
    }

    public override void Update()
    {
        if (!_refresh || !ShowIdleBtn) return;
        _refresh = false;
        if (UIRoot.GetSingleUI<MainUIView>() is { HasLoad: true } main) main.ShowIdleButton(true);
    }

    /// <summary>How many of an item the gathered or the extra reward holds; 1 for one that it lacks.</summary>
    public int GetRewardCount(int type, int id) =>
        (int)((type == IdleRequest.Gathered ? NormalItems : ExItems).FirstOrDefault(item => item.ItemConfigId == id)?.Count ?? 1);

    /// <param name="type">
    /// <see cref="IdleRequest.Times"/>, or <see cref="IdleRequest.Amounts"/>, whose answer opens the window.
    /// </param>
    public void RequestChestIdleRewardInfo(int type) =>
        MessageLog.Send(nameof(PlaceMgr), Game.ChestIdleRewardInfo, new C2SIdleRewardInfo { RequestType = type });

    /// <param name="kind"><see cref="IdleRequest.Gathered"/> or <see cref="IdleRequest.Extra"/>.</param>
    public void RequestChestIdleRewardGain(int kind, int adId) =>
        MessageLog.Send(nameof(PlaceMgr), Game.ChestIdleRewardGain, new C2SRewardIdleChest { IdleChestType = kind, AdId = adId });

    private void EnterGame()
    {
        IsUnlock = ModuleLockMgr.Ins.IsOpen(ModuleId.IdleReward);
        RequestChestIdleRewardInfo(IdleRequest.Times);
    }

    private void CheckModule(int moduleId) => IsUnlock |= moduleId == ModuleId.IdleReward;

    private void ChestIdleRewardInfo(ByteBuf buffer)
    {
        var reply = NetUtil.Deserialize<S2CIdleRewardInfo>(buffer);
        if (reply.RequestType == IdleRequest.Times)
        {
            TakeTimes(reply.IdleStartTime, reply.ExtraStartTime);
        }
        else
        {
            (NormalCoins, NormalItems) = (reply.NormalCoins, reply.NormalItems);
            (ExtraCoins, ExItems) = (reply.ExtraCoins, reply.ExtraItems);
            UIRoot.ShowUI<PlaceRewardUIView>(CollectionTime, ExWaitTime);
        }
        string times = $"CollectionTime[{CollectionTime}] ExWaitTime[{ExWaitTime}]";
        LogUtil.Debug($"<color=lime>PlaceMgr S2CIdleRewardInfo msg[{reply} {times}]</color>");
    }

    private void ChestIdleRewardGain(ByteBuf buffer)
    {
        var reply = MessageLog.Read<S2CRewardIdleChest>(nameof(PlaceMgr), buffer);
        if (!reply.Success) return;
        TakeTimes(reply.IdleStartTime, reply.ExtraStartTime);
        UIRoot.GetSingleUI<PlaceRewardUIView>()?.GetExReward(ExtraIntervalTime - ExWaitTime);
    }

    private void TakeTimes(long start, long extraStart)
    {
        (StartTime, ExStartTime) = (start, extraStart);
        _hasTimes = _refresh = true;
    }
}
