/*
 * Holds the last list the server sent for each shop and the state of the first payment, and sends
 * the shop requests. Replies update that store or show rewards, then raise events by which the
 * open pages and red dots redraw themselves; nothing is returned to the caller of a request.
 * Entering the game asks for the limited shop, and ResetData empties the store.
 */
using Kestrune.Network;
using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>What every shop offers, the league's too, and the reward for the first payment.</summary>
public sealed class ShopMgr : BaseMgr<ShopMgr>
{
    public const int GiftShopId = Shops.Gift, LimitedShopId = Shops.Limited, SpecialShopId = Shops.Special;
    public const int LeagueDailyShopId = Shops.LeagueDaily, LeagueSeasonShopId = Shops.LeagueSeason;

    private readonly Dictionary<int, ShopDto> _shopDtoDic = [];

    /// <summary>A <see cref="FirstPayState"/>.</summary>
    public int IsFirstPay { get; private set; }

    public override void AddEvent()
    {
        Handle(Game.ShopList, ShopList);
        Handle(Game.ShopBuy, ShopBuy);
        Handle(Game.ShopFirstChargeInfo, ShopFirstChargeInfo);
        Handle(Game.ShopFirstChargeReward, FirstChargeReward);
        Listen(EventID.ROLE_ENTER_GAME, EnterGame);
    }

    public override void ResetData()
    {
        _shopDtoDic.Clear();
        IsFirstPay = FirstPayState.Unpaid;
    }

    /// <summary>
    /// The preloaded pack cells are dropped along with this manager.
    /// </summary>
    public override void OnDestroy() => ShopUtil.Ins.Destroy();

    /// <summary>None until its list has come.</summary>
    public ShopDto? GetShopDto(int shopId) => _shopDtoDic.GetValueOrDefault(shopId);

    /// <summary>
    /// Before the limited shop's list has come, the left side is null and the comparison gives
    /// false.
    /// </summary>
    public bool IsFreeGiftWaiting => GetShopDto(LimitedShopId)?.Commodities
        .Any(commodity => commodity is { CommodityId: LimitedShopConfigTable.FreeDailyGift, Purchased: 0 }) == true;

    public bool CheckNonceShopRedPoint() => IsFirstPay == FirstPayState.Claimable || IsFreeGiftWaiting;

    // ---- Requests

    /// <summary>The daily shop's dot must be known before anybody opens it.</summary>
    private void EnterGame() => RequestShopList(LimitedShopId);

    public void RequestShopList(params int[] shopIds) =>
        MessageLog.Send(nameof(ShopMgr), Game.ShopList, new C2SShopsInfo { ShopIds = { shopIds } });

    public void RequestShopBuy(int shopId, int itemId, int count) =>
        MessageLog.Send(nameof(ShopMgr), Game.ShopBuy, new C2SShopBuy { ShopId = shopId, ConfigId = itemId, Number = count });

    /// <summary>The new goods come as a list.</summary>
    public void RequestRefreshShop(int shopId) =>
        MessageLog.Send(nameof(ShopMgr), Game.ShopRefresh, new C2SShopRefresh { ShopId = shopId });

    public void RequestFirstChargeReward() => NetUtil.Send(Game.ShopFirstChargeReward, new C2SFirstChargeReward());

    // ---- Replies

    private void ShopList(ByteBuf buffer)
    {
        var reply = MessageLog.Read<S2CShopsInfo>(nameof(ShopMgr), buffer);
        // Only the shops named in the reply are replaced; the others keep their last list.
        foreach (ShopDto shop in reply.ShopDtos) _shopDtoDic[shop.ShopId] = shop;
        // The store is filled before the events, since their listeners read it through GetShopDto
        // and the red-dot checks.
        EventDispatcher.TriggerEvent(EventID.SHOP_LIST);
        EventDispatcher.TriggerEvent(EventID.SHOP_REDPOINT_UPDATE);
    }

    /// <summary>The stored counts stay as they are: a new list follows.</summary>
    private void ShopBuy(ByteBuf buffer)
    {
        var reply = MessageLog.Read<S2CShopBuy>(nameof(ShopMgr), buffer);
        RewardMgr.Ins.ShowReceived(reply.Rewards, "购买获得奖励！");
        // The fresh counts travel only in this event, from which the open page updates its cells.
        EventDispatcher.TriggerEvent(EventID.SHOP_BUY, reply.ShopId, reply.Rewards.ToList(), reply.Commodities.ToList());
        // The free gift's dot is worked out from the stored list, so it changes only when a newer
        // list has replaced that one.
        EventDispatcher.TriggerEvent(EventID.SHOP_REDPOINT_UPDATE);
    }

    private void ShopFirstChargeInfo(ByteBuf buffer)
    {
        IsFirstPay = MessageLog.Read<S2CFirstChargeInfo>(nameof(ShopMgr), buffer).Status;
        EventDispatcher.TriggerEvent(EventID.SHOP_REDPOINT_UPDATE);
    }

    /// <summary>
    /// This shows the reward and leaves IsFirstPay alone; the new state is taken from
    /// ShopFirstChargeInfo.
    /// </summary>
    private void FirstChargeReward(ByteBuf buffer)
    {
        var reply = NetUtil.Deserialize<S2CFirstChargeReward>(buffer);
        RewardMgr.Ins.ShowReceived(reply.Rewards, "获得了奖励~");
        EventDispatcher.TriggerEvent(EventID.SHOP_REDPOINT_UPDATE);
    }
}
