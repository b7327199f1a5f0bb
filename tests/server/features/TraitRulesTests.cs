/*
 * Checks the rerolling of a player's five trait holes, where locked ones keep their trait. Arrive
 * gives the essence that rolls cost, and Roll sends one flag for each hole, 1 to keep it and 0 to
 * roll it. The rows fix the chances, so that the share of rare traits over many rolls can be
 * compared with the weights.
 */
namespace Kestrune.Tests.Server;

public class TraitRulesTests : RuleTest
{
    private const int Common = 1, Rare = 2;

    // The common grade has more rows, and weights on its later ones: neither may count.
    protected override IEnumerable<IConfig> Rows =>
    [
        new TraitsConfig { TypeId = Common, AttributeId = AttrId.AtkPercent, GradeId = 1, Value = 100, Weight = 750_000 },
        new TraitsConfig { TypeId = Rare, AttributeId = AttrId.AtkPercent, GradeId = 2, Value = 1000, Weight = 250_000 },
        new TraitsConfig { TypeId = 3, AttributeId = AttrId.HpPercent, GradeId = 1, Value = 100, Weight = 9_000_000 },
        new SynergyConfig { TypeId = 1, Type = 1, Number = 3, dodgeRate = 30 },
        new SynergyConfig { TypeId = 2, Type = 1, Number = 5, dodgeRate = 50 },
    ];

    private async Task<TestClient> Arrive(int essence)
    {
        TestClient client = await Enter();
        Server.Act(client, player =>
        {
            player.Open(ModuleId.Traits);
            player.Give(ItemId.TraitEssence, essence);
        });
        return client;
    }

    private static Task<S2CRefreshTraits> Roll(TestClient client, params int[] locks) =>
        client.Ask<S2CRefreshTraits>(Game.TraitRefresh, new C2SRefreshTraits { LockHoles = { locks } });

    [Fact]
    public async Task Locked_holes_stay_and_cost_more_while_the_others_follow_the_shown_chances()
    {
        const int Rolls = 200;
        // A roll costs 10 without a lock and 20 with one, so the essence must end at exactly 0.
        await using var client = await Arrive(10 + 20 * Rolls);
        var first = await Roll(client, 0, 0, 0, 0, 0);
        // All five holes count for the synergy, and 50 rather than 80 shows that the row for 5
        // replaces the row for 3.
        Assert.Equal(50, first.SynergyAttrs.DodgeRate);

        int rare = 0;
        for (int i = 0; i < Rolls; i++)
        {
            var holes = (await Roll(client, 0, 0, 0, 0, 1)).TraitHoles;
            Assert.Equal(first.TraitHoles[4], holes[4]);
            // 200 rolls of four open holes make 800 tries at one in four; one standard deviation
            // is about 12.
            rare += holes.Take(4).Count(hole => hole.TraitId == Rare);
        }
        Assert.Equal((Rolls + 1, 0), (Held(client, player => player.Progress(Goal.TraitRolls)), Count(client, ItemId.TraitEssence)));
        Assert.InRange(rare, 130, 270);  // 200 expected; this is more than five deviations
        Assert.Equal((int)Tip.NotEnoughItems,
            await client.Refused(Game.TraitRefresh, new C2SRefreshTraits { LockHoles = { new int[5] } }));
    }

    /// <summary>
    /// Five locks leave nothing to roll, and six flags are more than there are holes.
    /// </summary>
    [Theory]
    [InlineData(1, 1, 1, 1, 1)]
    [InlineData(0, 0, 0, 0, -1)]  // would be free
    [InlineData(0, 0, 0, 0, 0, 0)]
    public async Task Senseless_locks_get_a_tip_and_no_reply(params int[] locks)
    {
        await using var client = await Arrive(100);
        Assert.Equal((int)Tip.NotFulfilled, await client.Refused(Game.TraitRefresh, new C2SRefreshTraits { LockHoles = { locks } }));
        // This valid roll is answered with the same code, so a reply to the refused one would show
        // as a second entry.
        await Roll(client, 0, 0, 0, 0, 0);
        Assert.Single(client.Codes, Game.TraitRefresh);
    }
}
