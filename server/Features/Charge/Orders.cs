namespace Kestrune.Server;

/// <summary>What a player has ordered and not yet paid or watched.</summary>
internal sealed class Orders : IPart
{
    public static string Key => "Orders";

    public OrderedDictionary<string, Order> Unpaid = [];  // oldest first
    public bool Advert;

    /// <summary>The order, if the secret is the one that came with it.</summary>
    public Order? Find(string id, string secret) =>
        Unpaid.TryGetValue(id, out var order) && Secret.Matches(order.Secret, secret) ? order : null;

    public sealed class Order
    {
        public int Product;
        public string Secret = "";
    }
}
