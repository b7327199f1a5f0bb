namespace Kestrune.Server;

/// <summary>What a player has ordered and not yet paid or watched.</summary>
internal sealed class Orders
{
    public Dictionary<string, Order> Unpaid = [];
    public bool Advert;

    public sealed class Order
    {
        public int Product;
        public string Secret = "";
    }
}
