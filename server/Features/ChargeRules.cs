using Kestrune.Data;
using Kestrune.Protocol;

namespace Kestrune.Server;

/// <summary>
/// Orders for purchases and adverts. A purchase is delivered once its payment is reported, never because the client says so.
/// </summary>
internal sealed class ChargeRules : Feature
{
    private const int MaxUnpaid = 20;

    private readonly Rulebook _rules;

    public ChargeRules(Rulebook rules) : base(rules)
    {
        _rules = rules;

        // The client takes an answer without a product as the end of its waiting.
        On<C2SCreateDOrder>(Game.SdkChargeCreateDravokOrder, Order, refused: _ => new S2CCreateDOrder { GameOrderId = "", ChargeProductId = 0 });
        OnPayment(Deliver);
    }

    private S2CCreateDOrder Order(Player player, C2SCreateDOrder request)
    {
        var orders = player.Get<Orders>();
        string id = $"{player.Id}-{Secret.New()}";
        if (request.OrderType == ChargeConfigTable.AdvertOrder)
        {
            orders.Advert = true;
            return new S2CCreateDOrder { GameOrderId = id, ChargeProductId = 0, PrepareId = "" };
        }

        Refusal.Unless(_rules.Products.ContainsKey(request.ChargeProductId) && Tables.Get<ChargeConfigTable>().ContainKey(request.ChargeProductId), Tip.NotOnSale);

        // The oldest go first: nobody pays for an order after twenty newer ones.
        if (orders.Unpaid.Count >= MaxUnpaid) orders.Unpaid.Remove(orders.Unpaid.Keys.First());
        var order = new Orders.Order { Product = request.ChargeProductId, Secret = Secret.New() };
        orders.Unpaid.Add(id, order);
        return new S2CCreateDOrder { GameOrderId = id, ChargeProductId = order.Product, PrepareId = order.Secret };
    }

    private void Deliver(Player player, string orderId, string secret)
    {
        var unpaid = player.Get<Orders>().Unpaid;
        Refusal.Unless(unpaid.TryGetValue(orderId, out var order) && Secret.Matches(order.Secret, secret));
        unpaid.Remove(orderId);
        _rules.Products[order.Product](player);
    }
}
