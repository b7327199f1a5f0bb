/*
 * Checks that a wheel turn uses the day's free turn first and then a watched advert. The weights 0
 * and 1 make the result certain: row 2 wins each turn and gives 10 of its item.
 */
namespace Kestrune.Tests.Server;

public class WheelRulesTests : RuleTest
{
    protected override IEnumerable<IConfig> Rows =>
    [
        new WheelConfig { TypeId = 1, ItemID = "90002_999", Weight = 0 },
        new WheelConfig { TypeId = 2, ItemID = "90003_10", Weight = 1 },
    ];

    [Fact]
    public async Task The_free_turn_comes_first_then_one_for_each_advert()
    {
        await using var client = await Enter();
        async Task<Tip> Refused()
        {
            return (Tip)await client.Refused(Game.WheelTurn, new C2SWheelTurn());
        }

        Assert.Equal(Tip.Locked, await Refused());
        Server.Act(client, player =>
        {
            player.Open(ModuleId.Wheel);
            player.Get<Adverts>().Of(AdvertId.Wheel).Watched = 1;
        });
        for (int turn = 0; turn < 2; turn++)
        {
            Assert.Equal(2, (await client.Ask<S2CWheelTurn>(Game.WheelTurn, new C2SWheelTurn())).ConfigId);
            // RemainCount covers only the free turn: it is 0 after the first turn although the
            // advert still allows another.
            Assert.Equal(0, client.Last<S2CWheelInfo>(Game.WheelInfo).RemainCount);
        }
        Assert.Equal(Tip.NotFulfilled, await Refused());
        Server.Act(client, player => Assert.Equal((20, 2), ((int)player.Count(ItemId.ExpStone), player.Progress(Goal.WheelTurns))));

        // The shifts add up: the same day, a day back, the first day again, then the day after.
        // Only the last brings a free turn, so turning the clock back gains nothing.
        foreach ((int days, int free) in new[] { (0, 0), (-1, 0), (1, 0), (1, 1) })
        {
            Server.Clock.Now += TimeSpan.FromDays(days);
            await using var again = await Enter();
            Assert.Equal(free, again.Last<S2CWheelInfo>(Game.WheelInfo).RemainCount);
        }
    }
}
