/*
 * Builds a PackShop for each id in Shops.OfPacks and offers its paid packs as products, whose
 * purchase delivers the pack and pushes a receipt. A new day or week erases the purchase counts of
 * the packs with that reset type. The first payment moves Purchases.FirstPay from Unpaid to
 * Claimable, and claiming the hero moves it to Taken.
 */
using Kestrune.Data;
using Kestrune.Protocol;

namespace Kestrune.Server;

/// <summary>The gift, limited and special shops, and the reward for the first payment of any kind.</summary>
internal sealed class PackRules : Feature
{
    private readonly PackShop[] _shops;

    public PackRules(Rulebook rules) : base(rules)
    {
        _shops = [.. Shops.OfPacks.Select(id => new PackShop(id, Tables))];
        foreach (PackShop shop in _shops) Stock(shop);
        OnNewDay(player => Restock(player, ShopPack.Daily));
        OnNewWeek(player => Restock(player, ShopPack.Weekly));

        Lists(Game.ShopFirstChargeInfo, player => new S2CFirstChargeInfo { Status = player.Get<Purchases>().FirstPay });
        OnPurchase(NotePayment);
        On<C2SFirstChargeReward>(Game.ShopFirstChargeReward, TakeFirstPayReward);
    }

    private void Stock(PackShop shop)
    {
        Runs(shop);

        // What is free is no product: an order for it would count as a first payment.
        foreach (ShopPack pack in shop.Packs.Where(pack => Tables.Get<ChargeConfigTable>().Find(pack.TypeId)?.Money > 0))
            Sells(pack.TypeId,
                player => player.Push(Game.ShopBuy, ShopRules.Receipt(player, shop, pack.TypeId, PackShop.Deliver(player, pack))),
                onSale: player => player.IsOpen(shop.Module) && PackShop.IsOnSale(player, pack));
    }

    private void Restock(Player player, int resetType)
    {
        // Without its entry a pack reads as bought 0 times, so the sale check starts over and
        // Deliver adds the first-buy bonus again.
        foreach (ShopPack pack in _shops.SelectMany(shop => shop.Packs).Where(pack => pack.ResetType == resetType))
            player.Get<Purchases>().Counts.Remove(pack.TypeId);
    }

    private static void NotePayment(Player player)
    {
        // Later payments stop here; otherwise one made after the claim would turn Taken back into
        // Claimable and give the hero twice.
        if (player.Get<Purchases>().FirstPay != FirstPayState.Unpaid) return;
        player.Get<Purchases>().FirstPay = FirstPayState.Claimable;
        player.Resend(Game.ShopFirstChargeInfo);
    }

    private S2CFirstChargeReward TakeFirstPayReward(Player player, C2SFirstChargeReward request)
    {
        var purchases = player.Get<Purchases>();
        Refusal.Unless(purchases.FirstPay != FirstPayState.Taken, Tip.AlreadyTaken);
        // Taken was refused above with its own tip, so this stops a player who has not paid yet.
        Refusal.Unless(purchases.FirstPay == FirstPayState.Claimable);

        purchases.FirstPay = FirstPayState.Taken;
        player.ResendAfterReply(Game.ShopFirstChargeInfo);
        return new S2CFirstChargeReward { Rewards = { player.Give(Constants.GetFirstPayHero(), 1) } };
    }
}
