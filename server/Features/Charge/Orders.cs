namespace Kestrune.Server;

/// <summary>What a player has ordered and not yet paid or watched.</summary>
internal sealed class Orders : IPart
{
    public static string Key => "Orders";

    public OrderedDictionary<string, Order> Unpaid = [];  // oldest first
    public bool Advert;

    public sealed class Order
    {
        public int Product;
        public string Secret = "";
    }
}
