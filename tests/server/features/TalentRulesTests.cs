/*
 * Checks learning and resetting on a small talent tree: Root leads to Left and Right, Crown needs
 * both, and Stop follows Crown. Arrive enters with points and diamonds and learns the given steps
 * in order, so that each test starts from a known tree. A refusal shows as a reply with node 0 or
 * with an empty list, and AssertOwns then tells whether anything was paid.
 */
namespace Kestrune.Tests.Server;

public class TalentRulesTests : RuleTest
{
    private const int Root = 1, Left = 2, Right = 3, Crown = 4, Stop = 5, Points = 100, Diamonds = 1500;

    /// <summary>Two levels a node; the first two steps cost the node's number, a level adds ten times that.</summary>
    protected override IEnumerable<IConfig> Rows =>
        from node in new[] { "0", "1", "1", "2_3", "4" }.Index()
        from level in Enumerable.Range(1, 2)
        let id = node.Index + 1
        select new CommonTalentConfig
        {
            // Value is the node's total at that level, not an increase: Root gives 10, then 20.
            // The step to level 2 is priced by the row of level 1; charging the 999 instead would
            // exceed the 100 points.
            TypeId = LevelKey.Of(id, level), FatherId = node.Item, MaxLevel = 2, AttributeId = AttrId.AtkPercent,
            Value = 10 * id * level,
            LevelCost = level == 1 ? id : 999, ResetNode = id is Root or Stop ? 1 : 0, Icon = "",
        };

    private async Task<TestClient> Arrive(params int[] steps)
    {
        TestClient client = await Enter();
        Server.Act(client, player =>
        {
            player.Open(ModuleId.Talents);
            player.Give(ItemId.TalentPoint, Points);
            player.Give(ItemId.PromotionPoint, Points);
            player.Profile.Diamonds = Diamonds;
        });
        foreach (int node in steps) Assert.Equal(node, (await Learn(client, node)).TalentNodeId);
        return client;
    }

    private static Task<S2CCommonTalentUp> Learn(TestClient client, int node) =>
        client.Ask<S2CCommonTalentUp>(Game.TalentCommonLevelUp, new C2SCommonTalentUp { TalentNodeId = node });

    private static Task<S2CResetCommonTalents> Reset(TestClient client, int node) =>
        client.Ask<S2CResetCommonTalents>(Game.TalentResetCommonNode, new C2SResetCommonTalents { TalentNodeId = node });

    private void AssertOwns(TestClient client, int points, int diamonds) => Assert.True(Server.Act(client, player =>
        Assert.Equal((points, diamonds), ((int)player.Count(ItemId.TalentPoint), (int)player.Count(ItemId.Diamond)))));

    [Fact]
    public async Task A_level_brings_the_trees_new_total_and_is_kept()
    {
        await using (var client = await Arrive(Root, Root))
        {
            // Root at level 2 gives 20 and Left at level 1 another 20; the steps cost 1 + 1 + 2
            // points.
            Assert.Equal(40, (await Learn(client, Left)).AddAttrs.AtkPercent);
            AssertOwns(client, Points - 4, Diamonds);
        }
        await using var again = await Enter();
        var list = again.Last<S2CCommonTalentInfoSet>(Game.TalentCommonInfo);
        Assert.Equal([(Root, 2), (Left, 1)], list.TalentInfo.Select(node => (node.TalentNodeId, node.Level)));
    }

    [Theory]
    [InlineData(Root)]   // at its top
    [InlineData(Crown)]  // one father is not
    [InlineData(99)]
    public async Task A_node_that_is_not_open_is_refused(int node)
    {
        // Right stands at 1 of 2, which keeps Crown shut. The steps cost 1 + 1 + 2 + 2 + 3 = 9.
        await using var client = await Arrive(Root, Root, Left, Left, Right);
        Assert.Equal(0, (await Learn(client, node)).TalentNodeId);
        AssertOwns(client, Points - 9, Diamonds);
    }

    [Fact]
    public async Task The_promotion_has_a_gate_of_its_own()
    {
        // Arrive gives promotion points but opens only the Talents module, so the refusal does not
        // come from missing points.
        await using var client = await Arrive();
        var reply = await client.Ask<S2CPromotTalentUp>(Game.TalentPromotionLevelUp, new C2SPromotTalentUp { TalentNodeId = Root });
        Assert.Equal(0, reply.TalentNodeId);
    }

    [Fact]
    public async Task A_reset_takes_all_that_grew_from_its_target_and_gives_the_points_back()
    {
        await using var client = await Arrive(Root, Root, Left, Left, Right, Right, Crown);
        Assert.Empty((await Reset(client, Root)).TalentInfo);  // a reset node
        Assert.Empty((await Reset(client, Stop)).TalentInfo);  // not learned

        var reply = await Reset(client, Left);
        // Left is listed at 0, while Crown, which went with it, is left out. Root's 20 and Right's
        // 60 make 80, and the 8 points are Left's 2 + 2 and Crown's 4.
        Assert.Equal([(Root, 2), (Right, 2), (Left, 0)], reply.TalentInfo.Select(node => (node.TalentNodeId, node.Level)));
        Assert.Equal((80, 8), (reply.Attrs.AtkPercent, reply.ShowItems.Single().Count));

        Assert.Empty((await Reset(client, Right)).TalentInfo);  // too few diamonds
        // Of 16 points spent 8 came back. A reset costs 1000 diamonds, so the 500 left cannot pay
        // for a second.
        AssertOwns(client, Points - 8, Diamonds - 1000);
    }

    [Fact]
    public async Task What_lies_below_a_learned_reset_node_stays()
    {
        await using var client = await Arrive(Root, Root, Left, Left, Right, Right, Crown, Crown, Stop);
        // Stop grew from Left by way of Crown, and a learned reset node blocks the reset, so all
        // 25 points stay spent.
        Assert.Empty((await Reset(client, Left)).TalentInfo);
        AssertOwns(client, Points - 25, Diamonds);
    }
}
