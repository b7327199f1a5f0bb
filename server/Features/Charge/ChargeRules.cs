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
        On<C2SCreateDOrder>(Game.SdkChargeCreateDravokOrder, Order,
            refused: _ => new S2CCreateDOrder { GameOrderId = "", ChargeProductId = 0 });
        rules.Payment = Deliver;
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

        OnSale(player, request.ChargeProductId);

        // The oldest go first: nobody pays for an order after so many newer ones.
        if (orders.Unpaid.Count >= MaxUnpaid) orders.Unpaid.RemoveAt(0);
        var order = new Orders.Order { Product = request.ChargeProductId, Secret = Secret.New() };
        orders.Unpaid.Add(id, order);
        return new S2CCreateDOrder { GameOrderId = id, ChargeProductId = order.Product, PrepareId = order.Secret };
    }

    private void Deliver(Player player, string orderId, string secret)
    {
        var orders = player.Get<Orders>();
        var order = orders.Find(orderId, secret);
        Refusal.Unless(order != null);
        orders.Unpaid.Remove(orderId);
        OnSale(player, order.Product).Deliver(player);
        player.Run(_rules.Purchased);
    }

    /// <summary>The product, or a refusal when this player cannot buy it now.</summary>
    private Product OnSale(Player player, int chargeId)
    {
        var product = _rules.Products.GetValueOrDefault(chargeId);
        Refusal.Unless(product != null && Tables.Get<ChargeConfigTable>().ContainKey(chargeId), Tip.NotOnSale);
        Refusal.Unless(product.IsOnSale(player), Tip.SoldOut);
        return product;
    }
}
