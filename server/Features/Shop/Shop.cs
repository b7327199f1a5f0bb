using Kestrune.Protocol;

namespace Kestrune.Server;

/// <summary>What a feature states of a shop. <see cref="ShopRules"/> speaks for it, and has checked that its module is open.</summary>
internal abstract class Shop(int id, int module)
{
    public int Id => id;
    public int Module => module;

    /// <summary>What is on offer now, each commodity once, with how often it was bought.</summary>
    public abstract ShopDto List(Player player);

    /// <summary>Sells one of a listed commodity or refuses, and answers with what arrived.</summary>
    public abstract List<ShowItem> Sell(Player player, int commodityId);

    /// <summary>Takes the price for new goods. Most shops have none to bring.</summary>
    public virtual void Refresh(Player player) => throw new Refusal(Tip.NotOnSale);
}
