/*
 * Buys packs and cards from the shop in the two ways there are: ShopBuy for what is free, and an
 * order followed by a payment for what costs money. An order that cannot be made is answered with
 * ChargeProductId 0, while a refused ShopBuy comes back with a tip. Server.Pay stands for the
 * payment service and answers with an HTTP status; the goods then reach the client as a message it
 * did not ask for. The tests follow the purchase counts through days and weeks by moving the
 * server's clock.
 */
using System.Net;

namespace Kestrune.Tests.Server;

public class ShopRulesTests : RuleTest
{
    private const int FreeGift = 260213, StarterPack = 260101, Diamonds = 260203, DailyPack = 260207, WeeklyPack = 260210;
    private const int AdvertFreeCard = 260301, Club = 260303;

    [Fact]
    public async Task The_free_gift_is_had_once_a_day_and_is_no_payment()
    {
        await using var client = await EnterShop();
        var request = new C2SShopBuy { ShopId = Shops.Limited, ConfigId = FreeGift, Number = 1 };

        var reply = await client.Ask<S2CShopBuy>(Game.ShopBuy, request);
        Assert.Equal((ItemId.Diamond, 250), (reply.Rewards.Single().ItemConfigId, reply.Rewards.Single().Count));
        Assert.Equal(1, reply.Commodities.Single().Purchased);
        // The shop's list follows the purchase unasked, so the client sees the new count.
        Assert.Equal(1, Bought(await client.Next<S2CShopsInfo>(Game.ShopList), FreeGift));
        Assert.Equal((int)Tip.SoldOut, await client.Refused(Game.ShopBuy, request));

        Server.Clock.Now += TimeSpan.FromDays(1);
        // The free gift has no price, so no order can be made for it, not even on a new day when
        // it is to be had again.
        Assert.Equal(0, (await Order(client, FreeGift)).ChargeProductId);
        Assert.Equal(0, Bought(client.Last<S2CShopsInfo>(Game.ShopList), FreeGift));
        // Had the gift counted as a payment, the reward for the first one would be open now.
        Assert.Equal((int)Tip.NotFulfilled, await client.Refused(Game.ShopFirstChargeReward, new C2SFirstChargeReward()));
    }

    /// <summary>
    /// The last three are numbers and shops that do not exist for this gift: two where one is
    /// allowed, a negative number, and an unknown shop.
    /// </summary>
    [Theory]
    [InlineData(Shops.Gift, StarterPack, 1)]  // costs money
    [InlineData(Shops.Limited, Diamonds, 1)]
    [InlineData(Shops.Gift, FreeGift, 1)]     // of another shop
    [InlineData(Shops.Limited, FreeGift, 2)]
    [InlineData(Shops.Limited, FreeGift, -1)]
    [InlineData(2699, FreeGift, 1)]
    public async Task Nothing_else_is_had_for_the_asking(int shop, int pack, int number)
    {
        await using var client = await EnterShop();
        await client.Refused(Game.ShopBuy, new C2SShopBuy { ShopId = shop, ConfigId = pack, Number = number });
        Assert.DoesNotContain(Game.ShopBuy, client.Codes);
        // No count may be left behind, not even a zero or a negative one, since counts decide what
        // can still be bought.
        Server.Act(client, player => Assert.Empty(player.Get<Purchases>().Counts));
    }

    [Fact]
    public async Task A_closed_shop_sells_nothing_and_a_page_has_no_refresh()
    {
        // The shop tab is not opened here, unlike in EnterShop, so both ways of buying must fail.
        await using var client = await Enter();
        var gift = new C2SShopBuy { ShopId = Shops.Limited, ConfigId = FreeGift, Number = 1 };
        Assert.Equal((int)Tip.Locked, await client.Refused(Game.ShopBuy, gift));
        Assert.Equal(0, (await Order(client, StarterPack)).ChargeProductId);

        Server.Act(client, player => player.Open(ModuleId.ShopTab));
        Assert.Equal((int)Tip.NotOnSale, await client.Refused(Game.ShopRefresh, new C2SShopRefresh { ShopId = Shops.Limited }));
    }

    [Fact]
    public async Task Each_pack_returns_in_its_own_time_and_diamonds_are_doubled_once_a_week()
    {
        int[] packs = [DailyPack, WeeklyPack, StarterPack];
        await using (var client = await EnterShop())
        {
            foreach (int pack in packs) await Buy(client, pack);
            // Each pack can be had once in its period, so a second order is turned down before any
            // money is paid.
            foreach (int pack in packs) Assert.Equal(0, (await Order(client, pack)).ChargeProductId);
            // The first purchase brings 7500 more than the second, which is the doubled part: 2 *
            // 7500 + 300 against 7500 + 300.
            Assert.Equal(15300, (await Buy(client, Diamonds)).Rewards.Single().Count);
            Assert.Equal(7800, (await Buy(client, Diamonds)).Rewards.Single().Count);
        }

        // The counts stand in the order daily, weekly, starter, diamonds. A new day clears only
        // the daily pack; the new week clears the weekly pack and the diamonds; the starter pack
        // stays bought.
        Assert.Equal(new[] { 0, 1, 1, 2 }, await CountsAfter(days: 1));  // Thursday
        Assert.Equal(new[] { 0, 0, 1, 0 }, await CountsAfter(days: 4));  // Monday

        async Task<int[]> CountsAfter(int days)
        {
            Server.Clock.Now += TimeSpan.FromDays(days);
            await using var client = await Enter();
            // The shop is asked for twice on purpose: Bought wants each pack exactly once and
            // throws if the reply lists the shop a second time.
            var list = await client.Ask<S2CShopsInfo>(Game.ShopList, new C2SShopsInfo { ShopIds = { Shops.OfPacks, Shops.OfPacks } });
            return [.. packs.Append(Diamonds).Select(pack => Bought(list, pack))];
        }
    }

    [Fact]
    public async Task Of_two_orders_for_a_card_only_one_is_delivered()
    {
        await using var client = await EnterShop();
        // Both orders are made before either is paid, so the check at ordering cannot stop the
        // second. It has to be made again at payment, which then answers Conflict and delivers
        // nothing.
        S2CCreateDOrder first = await Order(client, AdvertFreeCard), second = await Order(client, AdvertFreeCard);

        Assert.Equal(HttpStatusCode.OK, await Server.Pay(first.GameOrderId, first.PrepareId));
        Assert.True((await client.Next<S2CAdvertisementInfo>(Game.AdModuleInfo)).Privilege);
        Assert.Equal(HttpStatusCode.Conflict, await Server.Pay(second.GameOrderId, second.PrepareId));
    }

    [Fact]
    public async Task The_first_payment_of_any_kind_brings_the_hero_once()
    {
        await using var client = await EnterShop();
        // A card is bought and not a pack, to show that the kind of goods does not matter.
        var order = await Order(client, Club);
        await Server.Pay(order.GameOrderId, order.PrepareId);
        Assert.Equal(FirstPayState.Claimable, (await client.Next<S2CFirstChargeInfo>(Game.ShopFirstChargeInfo)).Status);

        var reward = await client.Ask<S2CFirstChargeReward>(Game.ShopFirstChargeReward, new C2SFirstChargeReward());
        Assert.Equal(100005, reward.Rewards.Single().ItemConfigId);
        Assert.Equal(FirstPayState.Taken, (await client.Next<S2CFirstChargeInfo>(Game.ShopFirstChargeInfo)).Status);

        // A later payment must not open the reward again.
        await Buy(client, StarterPack);
        Assert.Equal((int)Tip.AlreadyTaken, await client.Refused(Game.ShopFirstChargeReward, new C2SFirstChargeReward()));
    }

    private async Task<TestClient> EnterShop()
    {
        var client = await Enter();
        Server.Act(client, player => player.Open(ModuleId.ShopTab));
        return client;
    }

    private static Task<S2CCreateDOrder> Order(TestClient client, int pack) => client.Order(pack);

    /// <summary>
    /// Orders, pays and waits for the delivery. It fails if the order was turned down, so the tests
    /// use it only where the purchase must succeed.
    /// </summary>
    private async Task<S2CShopBuy> Buy(TestClient client, int pack)
    {
        var order = await Order(client, pack);
        Assert.Equal(HttpStatusCode.OK, await Server.Pay(order.GameOrderId, order.PrepareId));
        return await client.Next<S2CShopBuy>(Game.ShopBuy);
    }

    private static int Bought(S2CShopsInfo list, int pack) =>
        list.ShopDtos.SelectMany(shop => shop.Commodities).Single(commodity => commodity.CommodityId == pack).Purchased;
}
