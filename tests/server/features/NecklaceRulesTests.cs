/*
 * Checks how necklaces are strengthened, worn and dismantled, and that refused requests change
 * nothing. Arrive prepares the state both tests share: an open module, 30 powder, a worn necklace
 * with added attributes and a plain spare. The tests then send requests and compare the replies,
 * the tips and the stored bag.
 */
using Google.Protobuf;

namespace Kestrune.Tests.Server;

public class NecklaceRulesTests : RuleTest
{
    private const int FangCord = 30001, Worn = 1, Spare = 2;

    protected override IEnumerable<IConfig> Rows =>
    [
        new NecklacelevelConfig { TypeId = 301004, atkPercent = 400, hpPercent = 40 },
        new NecklacelevelConfig { TypeId = 301005, atkPercent = 500, hpPercent = 50 },
        new NecklacePowderConfig { TypeId = 30100, EnhanceCost = 20, Dismantle = 5 },
        new NecklacePowderConfig { TypeId = 30101, EnhanceCost = 1, Dismantle = 9 },
    ];

    private async Task<TestClient> Arrive()
    {
        TestClient client = await Enter();
        Server.Act(client, player =>
        {
            player.Open(ModuleId.Necklaces);
            player.Give(ItemId.Powder, 30);
            // Ids follow the order of giving: this necklace becomes 1 (Worn), and the plain cord
            // given after it becomes 2 (Spare).
            NecklaceRules.Give(player, FangCord, 4, (AttrId.AtkPercent, 7), (AttrId.CoinAddPercent, 2500));
            player.Give(FangCord, 1);
        });
        await client.Ask<S2CWearNecklace>(Game.NecklaceWear, new C2SWearNecklace { NecklaceId = Worn });
        return client;
    }

    [Fact]
    public async Task Strengthening_raises_the_tables_share_and_keeps_what_the_raid_added()
    {
        await using var client = await Arrive();
        var reply = await client.Ask<S2CStrengthenNL>(Game.NecklaceStrengthening, new C2SStrengthenNL { NecklaceId = Worn });
        // Row 301005 replaces the 400 and 40 of row 301004 with 500 and 50, and the 7 given with
        // the necklace stays on top: 500 + 7 = 507.
        Assert.Equal((1, 507, 50), (reply.StrengthenLevel, reply.AddAttrs.AtkPercent, reply.AddAttrs.HpPercent));
        // Of 30 powder, 20 are spent by row 30100. The 2500 means 25 per cent, so 100 is boosted
        // to 125.
        Assert.True(Server.Act(client, player =>
            Assert.Equal((10, 125), ((int)player.Count(ItemId.Powder), (int)player.Boosted(100, AttrId.CoinAddPercent)))));
    }

    [Fact]
    public async Task What_is_refused_leaves_the_bag_as_it_was()
    {
        await using (var client = await Arrive())
        {
            // Leaves 10 powder and Worn at level 1. Row 30101 costs only 1, so Worn can't be
            // refused for want of powder, while Spare still needs 20.
            await client.Ask<S2CStrengthenNL>(Game.NecklaceStrengthening, new C2SStrengthenNL { NecklaceId = Worn });
            (Game Code, IMessage Request, Enum Tip)[] refused =
            [
                (Game.NecklaceStrengthening, new C2SStrengthenNL { NecklaceId = Worn }, Tip.HighestLevel),
                (Game.NecklaceStrengthening, new C2SStrengthenNL { NecklaceId = Spare }, Tip.NotEnoughItems),
                (Game.NecklaceDecompose, new C2SDecomposeNL { NecklaceId = Worn }, NecklaceTip.IsWorn),
                (Game.NecklaceBatchDecompose, new C2SBatchDecomposeNL { NecklaceIds = { Spare, Worn } }, NecklaceTip.IsWorn),
                (Game.NecklaceBatchDecompose, new C2SBatchDecomposeNL { NecklaceIds = { Spare, Spare } }, Tip.NotOwned),
                (Game.NecklaceBatchDecompose, new C2SBatchDecomposeNL(), Tip.NotFulfilled),
                (Game.NecklaceWear, new C2SWearNecklace { NecklaceId = 3 }, Tip.NotOwned),
                (Game.NecklaceWear, new C2SWearNecklace { NecklaceId = Spare, Action = -1 }, Tip.NotFulfilled),
            ];
            // A gift too large for the bag fails as a whole; a part of it would show up in the
            // list read at the end.
            Assert.False(Server.Act(client, player => player.Give(FangCord, 1_000_000)));
            // A batch is also all or nothing: Spare must survive being named beside Worn, and
            // naming it twice makes the second one count as not owned.
            foreach (var (code, request, tip) in refused) Assert.Equal(Convert.ToInt32(tip), await client.Refused(code, request));
        }
        // Entering again shows what the server kept, not what the first client was told.
        await using var again = await Enter();
        var bag = again.Last<S2CNecklaces>(Game.NecklaceOwnedList);
        Assert.Equal([(Worn, 1), (Spare, 0)], bag.Necklaces.Select(necklace => (necklace.NecklaceId, necklace.StrengthenLevel)));
        Assert.Equal(Worn, bag.EquippedNecklack);
    }
}
