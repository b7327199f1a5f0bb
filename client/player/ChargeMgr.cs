using Kestrune.Network;
using Kestrune.Protocol;

namespace Kestrune.Client;

/// <summary>
/// Orders, for purchases and adverts alike. The game server opens an order, the publishing SDK has it paid or watched, and
/// the server grants what was bought: nothing here decides that.
/// </summary>
public sealed class ChargeMgr : BaseMgr<ChargeMgr>
{
    private const int AnswerSeconds = 10, FenPerYuan = 100;

    private bool _hasReqCreateDOrder;
    private double _orderedAt;
    private Action<bool>? adCallback;

    /// <summary>
    /// An order waits for its answer; there is one at a time. It reads as answered after 10 s: one lost reply must not end
    /// all purchases and adverts of the session.
    /// </summary>
    public bool hasReqCreateDOrder => _hasReqCreateDOrder && Time.UnscaledNow - _orderedAt < AnswerSeconds;

    /// <summary>Set by a program that runs in a mini-game host; purchases then go there instead of to the SDK.</summary>
    public IHostChannel? Channel { get; set; }

    public override void AddEvent() => Handle(Game.SdkChargeCreateDravokOrder, AckCreateDOrder);

    public override void ResetData()
    {
        adCallback = null;
        _hasReqCreateDOrder = false;
    }

    public void StartPay(int chargeId) => ReqCreateDOrder(chargeId, ChargeConfigTable.PurchaseOrder, null);

    /// <summary>False while another order waits; this one is then forgotten.</summary>
    public bool ReqCreateDOrder(int chargeId, int orderType, Action<bool>? callback)
    {
        if (hasReqCreateDOrder) return false;
        NetUtil.Send(Game.SdkChargeCreateDravokOrder, new C2SCreateDOrder { ChargeProductId = chargeId, OrderType = orderType });
        adCallback = callback;
        _hasReqCreateDOrder = true;
        _orderedAt = Time.UnscaledNow;
        Asking.Wait(Asking.LongWait);
        return true;
    }

    private void AckCreateDOrder(ByteBuf buffer)
    {
        _hasReqCreateDOrder = false;
        var order = NetUtil.Deserialize<S2CCreateDOrder>(buffer);
        LogUtil.Debug($"AckCreateDOrder: GameOrderId={order.GameOrderId}");
        LogUtil.Debug($"AckCreateDOrder: ChargeId{order.ChargeProductId}");
        Action<bool>? watched = adCallback;
        adCallback = null;
        if (order.GameOrderId.Length == 0) EndRefused(watched);
        else if (order.ChargeProductId == 0) AdMgr.Ins.LoadAd(order.GameOrderId, watched);
        else if (Channel != null) CommitPay(order.ChargeProductId, order.GameOrderId);
        else if (ChargeConfigTable.Ins.GetConfigItemById(order.ChargeProductId) is { } product)
            PeltoSDKMgr.Ins.StartPay(product.Money, order.GameOrderId, order.PrepareId, product.ProductName, "orderExtra");
    }

    /// <summary>An order without a number was refused; the server tells why.</summary>
    private static void EndRefused(Action<bool>? watched)
    {
        Asking.Answered();
        watched?.Invoke(false);
    }

    /// <summary>Has an order paid through the host's <see cref="Channel"/>, and tells the player how that went.</summary>
    public void CommitPay(int chargeId, string gameOrderId)
    {
        if (ChargeConfigTable.Ins.GetConfigItemById(chargeId) is not { } product) return;
        LoginMgr login = LoginMgr.Ins;
        var order = new HostOrder(gameOrderId, product.ProductName, product.Money * FenPerYuan,
            login.ServerId, login.ServerName, login.RoleId, login.RoleName, login.RoleLevel);
        Channel?.Pay(order, _ => Asking.Tell(PayText.Paid), ShowFailure);
    }

    private static void ShowFailure(QueltPayFailResponse failure) => Asking.Tell(PayText.OfCode(failure.code));
}
