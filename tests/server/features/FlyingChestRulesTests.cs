namespace Kestrune.Tests.Server;

public class FlyingChestRulesTests : RuleTest
{
    private const int GoldChest = 1001, DiamondChest = 1002, GoldAdvert = 4, DiamondAdvert = 5;

    [Fact]
    public async Task A_chest_is_paid_by_its_own_advert_and_for_the_servers_stage()
    {
        await using var client = await Enter();
        Task<S2CCatchFlyingChest> Catch(int id) => client.Ask<S2CCatchFlyingChest>(Game.ChestCatchFlyingChests,
            new C2SCatchFlyingChest { FlyingChestId = id, AdId = GoldAdvert, CurrentTopStage = 300200 });

        long minute = 0;
        Server.Act(client, player => (minute, player.Get<Adverts>().Of(GoldAdvert).Watched) = ((long)player.IdleMinute, 1));
        Assert.False((await Catch(GoldChest)).Success);  // locked

        Server.Act(client, player => Array.ForEach([ModuleId.GoldChest, ModuleId.DiamondChest], player.Open));
        Assert.False((await Catch(DiamondChest)).Success);
        Assert.False((await Catch(77)).Success);
        Assert.Equal(minute * Amount(GoldChest), (long)Assert.Single((await Catch(GoldChest)).ShowItems).Amount);
        Assert.False((await Catch(GoldChest)).Success);

        Server.Act(client, player => player.Get<Adverts>().Of(DiamondAdvert).Watched = 1);
        ShowItem caught = Assert.Single((await Catch(DiamondChest)).ShowItems);
        Assert.Equal((ItemId.Diamond, Amount(DiamondChest)), (caught.ItemConfigId, caught.Count));

        long Amount(int chest) => Held(client, player => player.Tables.Get<FlyingChestConfigTable>().Find(chest)!.para0);
    }

    [Fact]
    public async Task Chests_that_were_caught_come_again_the_next_day()
    {
        await using var client = await Enter();
        Server.Act(client, player => player.Get<Adverts>().ById[DiamondAdvert] = new() { Watched = 3, Spent = 3 });
        Assert.Equal(1, await DiamondChests());
        Server.Clock.Now += TimeSpan.FromDays(1);
        Assert.Equal(4, await DiamondChests());

        async Task<int> DiamondChests()
        {
            await using var again = await Enter();
            return again.Last<S2CFlyingChests>(Game.ChestPushFlyingChests).FlyingChestIds.Count(id => id == DiamondChest);
        }
    }
}
