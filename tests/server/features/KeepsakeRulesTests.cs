/*
 * Checks buying, raising and wearing treasures, and drawing, raising and wearing supplies. Arrive
 * opens both gates and hands out cans and an exact sum of coins, the tests then send requests, and
 * Holdings turns the result into one text to compare. Refused requests are listed by name in
 * Refusals and run by one theory from the same prepared state. Prices and bonuses are read from
 * the config tables, so the expected sums follow the data.
 */
using Google.Protobuf;

namespace Kestrune.Tests.Server;

public class KeepsakeRulesTests : RuleTest
{
    private const int Pot = 60001, Flute = 60002, Vase = 60004, Lamp = 60010, Bread = 65001, Rope = 65002, Tin = 65004, TopLevel = 45;

    private static readonly Dictionary<string, (Game Code, IMessage Request, Tip Tip)> Refusals = new()
    {
        ["buying one twice"] = (Game.TreasureBuy, new C2SBuyTreasure { TreasureId = Pot }, Tip.NotFulfilled),
        ["buying a supply"] = (Game.TreasureBuy, new C2SBuyTreasure { TreasureId = Rope }, Tip.NotFulfilled),
        ["lacking only the last coin"] = (Game.TreasureBuy, new C2SBuyTreasure { TreasureId = Lamp }, Tip.NotEnoughItems),
        ["raising a missing treasure"] = (Game.TreasureLevelUp, new C2SLevelupTreasure { TreasureId = Vase }, Tip.NotOwned),
        ["raising the highest treasure"] = (Game.TreasureLevelUp, new C2SLevelupTreasure { TreasureId = Pot }, Tip.HighestLevel),
        ["wearing a missing treasure"] = (Game.TreasureEquip, new C2SEquipTreasure { TreasureId = Vase }, Tip.NotOwned),
        ["taking off what is not worn"] = (Game.TreasureDemount, new C2SDemountTreasure { TreasureId = Pot }, Tip.NotFulfilled),
        ["drawing without cans"] = (Game.SuppliesRandom, new C2SRandomSupplies(), Tip.NotEnoughItems),
        ["wearing a missing supply"] = (Game.SuppliesEquip, new C2SEquipSupplies { SuppliesId = Rope }, Tip.NotOwned),
        ["raising a missing supply"] = (Game.SuppliesLevelUp, new C2SLevelupSupplies { SuppliesId = Rope }, Tip.NotOwned),
        ["raising the highest supply"] = (Game.SuppliesLevelUp, new C2SLevelupSupplies { SuppliesId = Bread }, Tip.HighestLevel),
        ["raising without cans"] = (Game.SuppliesLevelUp, new C2SLevelupSupplies { SuppliesId = Tin }, Tip.NotEnoughItems),
    };

    /// <summary>
    /// The theory gets only the names and looks up the request itself, so each case shows in the
    /// test run under a readable name.
    /// </summary>
    public static TheoryData<string> Cases => [.. Refusals.Keys];

    private static ConfigTables Tables { get; } = TestServer.TablesWith([]);

    /// <summary>
    /// The price of the step from this level to the next, so level 0 gives the price of buying. It
    /// throws where the table has no next level.
    /// </summary>
    private static TreasurePrice Price(int id, int level = 0) => TreasurePrice.OfNextLevel(Tables, id, level)!.Value;

    /// <summary>With just enough bronze and silver for these prices, and no gold.</summary>
    private async Task<TestClient> Arrive(long cans, params TreasurePrice[] prices)
    {
        TestClient client = await Enter();
        Server.Act(client, player =>
        {
            player.Open(ModuleId.Treasures);
            player.Open(ModuleId.Supplies);
            player.Give(ItemId.Can, cans);
            // Prices add up, but only their first two coins are given. A price that also asks for
            // the third, as Lamp's does, therefore fails on that coin alone.
            foreach (var (coin, count) in prices.SelectMany(price => price.Coins[..2])) player.Give(coin, count);
        });
        return client;
    }

    /// <summary>
    /// One text for all that a refusal could change, compared before and after. Levels are sums,
    /// treasures before supplies, so 4+0 may be treasures at levels 1, 1 and 2. Gold coins are not
    /// part of it.
    /// </summary>
    private string Holdings(TestClient client) =>
        Held(client, player =>
            $"{player.Count(ItemId.BronzeStarCoin)} bronze, {player.Count(ItemId.SilverStarCoin)} silver, "
            + $"{player.Count(ItemId.Can)} cans, "
            + $"{player.Get<Treasures>().Levels.Values.Sum()}+{player.Get<Supplies>().Levels.Values.Sum()} levels, "
            + $"worn {string.Join(' ', player.Get<Treasures>().Worn.Concat(player.Get<Supplies>().Worn))}");

    [Theory]
    [MemberData(nameof(Cases))]
    public async Task A_refusal_changes_nothing(string what)
    {
        await using TestClient client = await Arrive(cans: 1, Price(Lamp));
        Server.Act(client, player =>
        {
            // This state lets each request fail for its own reason: Pot is owned, at the top and
            // not worn, Bread is at the top, Tin could rise but not for the single can, and Vase
            // and Rope are missing.
            player.Get<Treasures>().Levels[Pot] = TopLevel;
            player.Get<Supplies>().Levels = new() { [Bread] = TopLevel, [Tin] = 5 };
        });
        string before = Holdings(client);
        Assert.Equal((int)Refusals[what].Tip, await client.Refused(Refusals[what].Code, Refusals[what].Request));
        Assert.Equal(before, Holdings(client));
    }

    [Fact]
    public async Task Both_wait_for_their_gates_and_a_refused_draw_is_still_answered()
    {
        await using TestClient client = await Enter();
        Assert.Equal((int)Tip.Locked, await client.Refused(Game.TreasureBuy, new C2SBuyTreasure { TreasureId = Pot }));
        Assert.Equal((int)Tip.Locked, await client.Refused(Game.SuppliesRandom, new C2SRandomSupplies()));
        // Besides the tip, a refused draw brings the normal answer with no supply in it, and this
        // reads that second message.
        Assert.Null((await client.Next<S2CRandomSupplies>(Game.SuppliesRandom)).NewSupplies);
    }

    [Fact]
    public async Task Treasures_add_up_and_one_of_a_type_is_worn()
    {
        // The coins cover three purchases and Vase's second level exactly, so ending with none
        // shows that every step was charged its full price.
        await using TestClient client = await Arrive(cans: 0, Price(Pot), Price(Flute), Price(Vase), Price(Vase, level: 1));
        foreach (int id in (int[])[Pot, Flute, Vase])
        {
            await client.Ask<S2CBuyTreasure>(Game.TreasureBuy, new C2SBuyTreasure { TreasureId = id });
            await client.Ask<S2CEquipTreasure>(Game.TreasureEquip, new C2SEquipTreasure { TreasureId = id });
        }
        var raised = await client.Ask<S2CLevelupTreasure>(Game.TreasureLevelUp, new C2SLevelupTreasure { TreasureId = Vase });

        int Bonus(int id, int level) => Tables.Get<StarTreasuresLevelConfigTable>().GetLevelConfig(id, level)!.atkPercent;
        // Pot still adds its bonus although Flute, being of the same type, has taken its place:
        // owning counts here, not wearing. Vase is of another type and is worn beside Flute.
        int sum = Bonus(Pot, 1) + Bonus(Flute, 1) + Bonus(Vase, 2);
        Assert.Equal((2, sum, sum), (raised.UpdateTreasure.Level, raised.AddAttrs.AtkPercent, raised.AddAttrs.HpPercent));
        Assert.Equal($"0 bronze, 0 silver, 0 cans, 4+0 levels, worn {Flute} {Vase}", Holdings(client));
        // Only the raise counts towards the goal; the three purchases do not.
        Assert.Equal(1, Held(client, player => player.Progress(Goal.ItemLevelUps, ItemConfigTable.Category_Treasure)));
    }

    [Fact]
    public async Task Draws_fill_one_type_after_the_other_whatever_is_asked_for_and_then_end()
    {
        // The cans are the sum of all draw costs, so the last draw must leave none.
        await using TestClient client =
            await Arrive(cans: Tables.Get<SuppliedCostConfigTable>().Rows.Sum(row => long.Parse(row.Cost)));
        var catalogue = Tables.Get<SuppliesDetailConfigTable>();
        var draw = new C2SRandomSupplies { SuppliesType = 3 };
        List<int> found = [];
        while (found.Count < catalogue.TotalCount)
            found.Add((await client.Ask<S2CRandomSupplies>(Game.SuppliesRandom, draw)).NewSupplies.SuppliesId);

        // The types found must already be in ascending order, though the request asks for type 3
        // each time. Within a type any order will do.
        Assert.Equal(found.Select(catalogue.GetTypeById).Order(), found.Select(catalogue.GetTypeById));
        // No cans are left either, so this also shows that an empty catalogue is reported before a
        // missing price.
        Assert.Equal((int)Tip.SoldOut, await client.Refused(Game.SuppliesRandom, draw));
        Assert.Equal("0 bronze, 0 silver, 0 cans, 0+21 levels, worn ", Holdings(client));
    }
}
