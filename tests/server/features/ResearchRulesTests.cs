/*
 * Runs a tree of three small research nodes through begin, wait, speed up and collect. Begin
 * starts a node and pays its ore; Accelerate moves the server's clock and then either collects
 * what is done or pays to finish early. A research gives its level only when it is collected, so
 * the tests send TimeIsUp even after the whole time has passed. Sent too early, the same message
 * returns the entry unchanged, which serves as a way to read it.
 */
using static Kestrune.Data.ResearchSpeedUp;

namespace Kestrune.Tests.Server;

public class ResearchRulesTests : RuleTest
{
    private const int Root = 1, Child = 2, Dear = 3, Hour = 3600;

    /// <summary>
    /// Root and Dear have no father but 0, while Child also needs node 1, which is Root. Dear costs
    /// 101 ore, one more than Arrive gives.
    /// </summary>
    protected override IEnumerable<IConfig> Rows =>
    [
        Node(Root, "0"), Node(Child, "0_1"), Node(Dear, "0"),
        Level(Root, value: 100, ore: 10), Level(Child, value: 250, ore: 10), Level(Dear, value: 1, ore: 101),
    ];

    private static ResearchRescConfig Node(int id, string fathers) =>
        new() { TypeId = id, FatherID = fathers, MaxLevel = 1, AttributeId = AttrId.AtkPercent, Icon = "", Name = "" };

    private static ResearchConfig Level(int node, int value, int ore) =>
        new() { TypeId = node, NodeId = node, Level = 1, Value = value, timeCost = Hour, levelCost = $"{ore}" };

    private async Task<TestClient> Arrive(int diamonds = 0)
    {
        TestClient client = await Enter();
        Server.Act(client, player =>
        {
            player.Open(ModuleId.Research);
            player.Give($"{ItemId.Ore}_100,{ItemId.Diamond}_{diamonds}");
        });
        return client;
    }

    private static C2SResearchEntryUp Start(int node) => new() { ResearchNodeId = node };

    /// <summary>
    /// The way is sent as a plain number, so a test can also send one that the enum does not name.
    /// </summary>
    private static C2SAccelerateResearch Hurry(int node, ResearchSpeedUp way) =>
        new() { ResearchNodeId = node, AccelerateType = (int)way };

    private static Task<S2CResearchEntryUp> Begin(TestClient client, int node) =>
        client.Ask<S2CResearchEntryUp>(Game.ResearchEntryLevelUp, Start(node));

    private async Task<S2CAccelerateResearch> Accelerate(TestClient client, int node, ResearchSpeedUp way, int after = 0)
    {
        Server.Clock.Now += TimeSpan.FromSeconds(after);
        return await client.Ask<S2CAccelerateResearch>(Game.ResearchAccelerate, Hurry(node, way));
    }

    /// <summary>
    /// In turn: a node that does not exist, a child whose father has no level yet, and a price one
    /// ore too high.
    /// </summary>
    [Theory]
    [InlineData(99, (int)Tip.NotFulfilled)]
    [InlineData(Child, (int)ResearchTip.FathersFirst)]
    [InlineData(Dear, (int)Tip.NotEnoughItems)]
    public async Task A_research_that_cannot_begin_costs_nothing(int node, int tip)
    {
        await using TestClient client = await Arrive();
        Assert.Equal(tip, await client.Refused(Game.ResearchEntryLevelUp, Start(node)));
        Assert.Equal(100, Count(client, ItemId.Ore));
    }

    [Fact]
    public async Task One_runs_at_a_time_and_is_collected_once_when_its_time_is_up()
    {
        await using TestClient client = await Arrive();
        ResearchEntry begun = (await Begin(client, Root)).ResearchEntrys.Single();
        Assert.Equal((int)ResearchTip.Busy, await client.Refused(Game.ResearchEntryLevelUp, Start(Root)));
        // Two seconds before the end nothing is collected, and the entry keeps its level and end
        // time.
        Assert.Equal(begun, (await Accelerate(client, Root, TimeIsUp, after: Hour - 2)).ResearchEntrys);

        // This is 3599 seconds after the start: collecting is allowed one second early.
        ResearchEntry done = (await Accelerate(client, Root, TimeIsUp, after: 1)).ResearchEntrys;
        Assert.Equal((1, 0), (done.Level, done.ResearchEndTime));
        // Collecting again returns the finished entry and adds no second level.
        Assert.Equal(done, (await Accelerate(client, Root, TimeIsUp)).ResearchEntrys);
        Assert.Equal((int)Tip.HighestLevel, await client.Refused(Game.ResearchEntryLevelUp, Start(Root)));

        await Begin(client, Child);
        // Both nodes raise the same attribute, so their values add up: 100 + 250.
        Assert.Equal(350, (await Accelerate(client, Child, TimeIsUp, after: Hour)).AddAttrs.AtkPercent);
        // Two starts cost 10 ore each, and the refused ones neither cost nor count.
        Assert.Equal((80, 2), (Count(client, ItemId.Ore), Held(client, player => player.Progress(Goal.ResearchesBegun))));
    }

    /// <summary>
    /// A minute costs ten diamonds, and a begun one counts in full: 121 seconds left are three
    /// minutes, 120 are two. Once the time is over, finishing costs nothing.
    /// </summary>
    [Theory]
    [InlineData(Hour - 121, 30)]
    [InlineData(Hour - 120, 20)]
    [InlineData(Hour + 600, 0)]
    public async Task Diamonds_pay_for_every_minute_that_has_begun(int after, int price)
    {
        await using TestClient client = await Arrive(diamonds: 30);
        await Begin(client, Root);
        Assert.Equal(1, (await Accelerate(client, Root, Diamonds, after)).ResearchEntrys.Level);
        Assert.Equal(30 - price, Count(client, ItemId.Diamond));
    }

    /// <summary>
    /// A full hour costs 600 diamonds, so 599 are one too few. The others are an advert not
    /// watched, an unknown way, a node that is not running and one that does not exist.
    /// </summary>
    [Theory]
    [InlineData(Root, Diamonds)]
    [InlineData(Root, Advert)]
    [InlineData(Root, (ResearchSpeedUp)3)]
    [InlineData(Child, Diamonds)]
    [InlineData(-1, TimeIsUp)]
    public async Task A_speed_up_that_is_unpaid_or_for_another_node_changes_nothing(int node, ResearchSpeedUp way)
    {
        await using TestClient client = await Arrive(diamonds: 599);
        ResearchEntry begun = (await Begin(client, Root)).ResearchEntrys.Single();
        await client.Refused(Game.ResearchAccelerate, Hurry(node, way));
        Assert.Equal(begun, (await Accelerate(client, Root, TimeIsUp)).ResearchEntrys);
        Assert.Equal(599, Count(client, ItemId.Diamond));
    }
}
