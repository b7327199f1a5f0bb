/*
 * Checks that an order is delivered when its payment is reported to the server, and only then. The
 * client orders in the game, while Server.Pay reports the payment with the order's number and its
 * PrepareId and returns an HTTP status. Deliveries then reach the client on its own connection.
 * The tests follow one membership through its daily rewards and then try many open orders for it.
 */
using System.Net;

namespace Kestrune.Tests.Server;

public class ChargeRulesTests : RuleTest
{
    private const int Membership = 260303;

    [Fact]
    public async Task A_purchase_is_delivered_when_its_payment_is_reported_and_only_once()
    {
        await using var client = await Enter();
        await client.Ask<S2CHeartbeat>(Game.GtPlayerHeartbeat, new C2SHeartbeat());
        // A heartbeat brings no member's reward before the purchase, so those counted later come
        // from the membership.
        Assert.DoesNotContain(Game.PlayerMemberDailyReward, client.Codes);
        var order = await client.Order(Membership);
        Assert.Equal(Membership, order.ChargeProductId);

        // A wrong PrepareId and an unknown order number are both turned away, and neither spoils
        // the order, which is paid right after.
        Assert.Equal(HttpStatusCode.Conflict, await Server.Pay(order.GameOrderId, "guessed"));
        Assert.Equal(HttpStatusCode.Conflict, await Server.Pay("100001-guessed", order.PrepareId));
        Assert.Equal(HttpStatusCode.OK, await Server.Pay(order.GameOrderId, order.PrepareId));
        // The payment is no request of this client, so the update comes without being asked for.
        Assert.True((await client.Next<S2CUpdatePlayer>(Game.PlayerInfoUpdate)).PlayerInfo.MemberShip);
        Assert.Equal(HttpStatusCode.Conflict, await Server.Pay(order.GameOrderId, order.PrepareId));

        // Only members get something, and that every day.
        for (int day = 1; day <= 2; day++)
        {
            await client.Ask<S2CHeartbeat>(Game.GtPlayerHeartbeat, new C2SHeartbeat());
            // The second heartbeat of the day must bring nothing more, or the count would run
            // ahead of the day.
            await client.Ask<S2CHeartbeat>(Game.GtPlayerHeartbeat, new C2SHeartbeat());
            Assert.Equal(day, client.Codes.Count(code => code == Game.PlayerMemberDailyReward));
            Assert.NotEmpty(client.Last<S2CMemberDailyReward>(Game.PlayerMemberDailyReward).MemberReward);
            Server.Clock.Now += TimeSpan.FromDays(1);
        }

        var unknown = await client.Order(1);
        // An unknown product is answered with product id 0 and not with an error.
        Assert.Equal(0, unknown.ChargeProductId);
    }

    [Fact]
    public async Task The_newest_orders_can_be_paid_but_the_club_only_once()
    {
        await using var client = await Enter();
        Task<S2CCreateDOrder> Order() => client.Order(Membership);
        List<S2CCreateDOrder> orders = [];
        for (int i = 0; i < 25; i++) orders.Add(await Order());

        // Index 4 has 20 newer orders behind it, 5 to 24, and can no longer be paid. Index 21 is
        // new enough.
        Assert.Equal(HttpStatusCode.Conflict, await Server.Pay(orders[4].GameOrderId, orders[4].PrepareId));
        Assert.Equal(HttpStatusCode.OK, await Server.Pay(orders[21].GameOrderId, orders[21].PrepareId));
        // This order is the newest, so its age cannot be the reason: the membership is already
        // held. A new order for it gets product id 0 as well.
        Assert.Equal(HttpStatusCode.Conflict, await Server.Pay(orders[24].GameOrderId, orders[24].PrepareId));
        Assert.Equal(0, (await Order()).ChargeProductId);
    }
}
