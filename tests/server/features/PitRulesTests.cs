/*
 * Checks the digging pit through a client: what tools do to cells, how finds are picked up, how
 * the window sinks, and how pickaxes grow back with time. EnterPit gives pickaxes, opens the
 * module and asks for the map, after which tests may edit cells through Server.Act. Dig, Descend
 * and Map wrap the three requests. A refused dig still gets a reply, with Success false, and a
 * refused descent answers with the depth unchanged, so these tests read replies rather than tips.
 */
namespace Kestrune.Tests.Server;

public class PitRulesTests : RuleTest
{
    // Cells of the first solid row, and one below it.
    private const int Earth = 31, Stone = 34, Buried = 37;

    [Fact]
    public async Task Earth_opens_stone_cracks_first_and_a_find_lies_until_it_is_picked_up()
    {
        await using var client = await EnterPit(pickaxes: 4);
        // Plants a find in the cell next to Earth, so that digging it up and collecting it can be
        // told apart.
        Server.Act(client, player => (player.Get<Pit>().CellAt(32)!.Marker, player.Get<Pit>().CellAt(32)!.Find) = (4, "90016_1"));

        Assert.Equal((PitGrid.Dug, false, 0, 300), Outcome(await Dig(client, ItemId.Pickaxe, Earth)));
        Assert.Equal((PitGrid.Stone, true, 0, 0), Outcome(await Dig(client, ItemId.Pickaxe, Stone)));
        Assert.Equal((PitGrid.Dug, false, 0, 600), Outcome(await Dig(client, ItemId.Pickaxe, Stone)));
        // A find can't be collected while its cell is still closed.
        Assert.False((await Dig(client, PitGrid.Collect, 32)).Success);
        // Digging only lays the find bare: one item lies there and nothing is paid until it is
        // collected.
        Assert.Equal((PitGrid.Dug, false, 1, 0), Outcome(await Dig(client, ItemId.Pickaxe, 32)));
        Assert.Equal((PitGrid.Dug, false, 0, 1), Outcome(await Dig(client, PitGrid.Collect, 32)));
        Assert.False((await Dig(client, PitGrid.Collect, 32)).Success);

        // Earth and the find's cell took one pickaxe each and the stone two, which uses up all 4.
        // Ore came from earth and stone only, 300 + 600 = 900.
        Assert.Equal((0, 900, 1), (Count(client, ItemId.Pickaxe), Count(client, ItemId.Ore), Count(client, ItemId.Bomb)));
        // Collecting is no use of a tool: there were four digs, whatever else was asked.
        Server.Act(client, player => Assert.Equal(4, player.Progress(Goal.PitToolsUsed)));

        static (int Type, bool Cracked, int Lying, long Paid) Outcome(S2CExcavateBlock dig) => (dig.UpdateBlocks[0].BlockType,
            dig.UpdateBlocks[0].Cracked, dig.UpdateBlocks[0].RewardItem.Count, dig.ShowRewards.Sum(cell => cell.ShowRewards[0].Count));
    }

    [Theory]
    [InlineData(ItemId.Bomb)]
    [InlineData(ItemId.Drill)]
    public async Task A_bomb_or_a_drill_brings_up_the_find_that_it_strikes(int tool)
    {
        await using var client = await EnterPit(pickaxes: 0);
        Server.Act(client, player =>
        {
            player.Give(tool, 1);
            (player.Get<Pit>().CellAt(Stone)!.Marker, player.Get<Pit>().CellAt(Stone)!.Find) = (6, "90002_10");
        });
        long before = Held(client, player => player.Profile.Diamonds);

        // The client has to name all the cells that the tool strikes, so they are worked out with
        // the same PitGrid functions for a blow that includes Stone at depth 5.
        var dig = await Dig(client, tool, [.. PitGrid.Range(tool, PitGrid.Start(tool, Stone, depth: 5))]);

        // Messages compare field by field, so a block with nothing but its index means that all
        // else has its default value: the cell is open and no find is left lying.
        Assert.Equal(new ReplaceBlock { BlockIndex = Stone }, dig.UpdateBlocks.Single(cell => cell.BlockIndex == Stone));
        Assert.Equal("90002_10", ItemText.Write(dig.ShowRewards.Single(cell => cell.BlockIndex == Stone).ShowRewards));
        // The find was paid with the blow itself, so collecting it afterwards must fail and the
        // diamonds rise by 10 only once.
        Assert.False((await Dig(client, PitGrid.Collect, Stone)).Success);
        Assert.Equal(before + 10, Held(client, player => player.Profile.Diamonds));
    }

    [Theory]
    [InlineData(ItemId.Pickaxe, new int[0])]
    [InlineData(ItemId.Pickaxe, new[] { Earth, 32 })]
    [InlineData(ItemId.Pickaxe, new[] { Stone, Stone })]
    [InlineData(ItemId.Pickaxe, new[] { Buried })]
    [InlineData(ItemId.Pickaxe, new[] { 7 })]            // open already
    [InlineData(ItemId.Bomb, new[] { Earth, Stone })]    // three cells apart
    [InlineData(ItemId.Bomb, new[] { int.MaxValue })]
    [InlineData(ItemId.Bomb, new[] { 43, 42, 44, 49 })]  // below the window
    [InlineData(ItemId.Drill, new[] { -5, Earth })]      // none is held
    [InlineData(ItemId.Diamond, new[] { Earth })]
    public async Task A_refused_dig_is_answered_and_changes_nothing(int tool, int[] cells)
    {
        await using var client = await EnterPit(pickaxes: 2);
        // One bomb and one diamond are in the bag, so the rows with these items are refused for
        // their cells or for being no tool, not for want of the item.
        Server.Act(client, player => player.Give("90016_1,90002_1"));
        var before = await Map(client);

        Assert.False((await Dig(client, tool, cells)).Success);

        // The whole map is compared by value, so a change in any cell it shows would be seen.
        Assert.Equal(before, await Map(client));
        Assert.Equal((2, 1), (Count(client, ItemId.Pickaxe), Count(client, ItemId.Bomb)));
    }

    [Fact]
    public async Task The_depth_moves_one_row_and_only_through_a_hole()
    {
        await using var client = await EnterPit(pickaxes: 1);

        Assert.Equal(5, (await Descend(client, 6)).MoveDepth);
        await Dig(client, ItemId.Pickaxe, Earth);
        // The hole at Earth opens the way to row 6 only; asking for 7 would skip a row and leaves
        // the depth at 5.
        Assert.Equal(5, (await Descend(client, 7)).MoveDepth);
        Assert.Equal(6, (await Descend(client, 6)).MoveDepth);
        // Asking again for the depth already reached moves nothing.
        Assert.Equal(6, (await Descend(client, 6)).MoveDepth);
    }

    [Fact]
    public async Task A_find_that_is_tapped_while_the_window_sinks_is_paid_once()
    {
        // The top row of this window ends a segment, and the next window begins below it.
        const int depth = 18, tapped = (depth - PitGrid.RowsAbove) * PitGrid.Columns, left = tapped + 1, way = depth * PitGrid.Columns;
        await using var client = await EnterPit(pickaxes: 0);
        Server.Act(client, player => player.Get<Pit>().Depth = depth);
        // The map is asked for between the two edits so that the cells around the new depth exist
        // when CellAt looks them up.
        await Map(client);
        Server.Act(client, player =>
        {
            // Two finds lie side by side in the top row, and way is the hole in the current row
            // that allows the descent.
            foreach (int index in new[] { tapped, left, way })
                (player.Get<Pit>().CellAt(index)!.Type, player.Get<Pit>().CellAt(index)!.Find) = (PitGrid.Dug, "90016_1");
        });

        Assert.Equal(depth + 1, (await Descend(client, depth + 1)).MoveDepth);
        // One descent has pushed the top row out of the window, yet a tap on its find is still
        // honoured, and only once.
        Assert.True((await Dig(client, PitGrid.Collect, tapped)).Success);
        Assert.False((await Dig(client, PitGrid.Collect, tapped)).Success);
        Assert.Equal(1, Count(client, ItemId.Bomb));

        // Opens the cell right below way for a second descent. After two rows the find at left is
        // lost, so the bomb count stays at 1.
        Server.Act(client, player => player.Get<Pit>().CellAt(way + PitGrid.Columns)!.Type = PitGrid.Dug);
        Assert.Equal(depth + 2, (await Descend(client, depth + 2)).MoveDepth);
        Assert.False((await Dig(client, PitGrid.Collect, left)).Success);
        Assert.Equal(1, Count(client, ItemId.Bomb));
    }

    [Fact]
    public async Task A_pit_goes_on_without_end_and_keeps_only_its_window()
    {
        await using var client = await EnterPit(pickaxes: 200);

        for (int depth = 5; depth < 60; depth++)
        {
            // Digs column 1 until the server refuses, which happens once the cell is open; stone
            // needs two blows. Over 55 rows that is about 110 of the 200 pickaxes. If they ran
            // out, the descent below would fail its check.
            while ((await Dig(client, ItemId.Pickaxe, depth * PitGrid.Columns + 1)).Success) { }
            var step = await Descend(client, depth + 1);
            // A new segment is sent when the depth reached leaves 5 on division by 6, as at 11 or
            // 17; the other steps send none.
            Assert.Equal((depth + 1, step.MoveDepth % 6 == 5 ? 1 : 0), (step.MoveDepth, step.UpdateMiningMaps.Count));
        }

        var map = await Map(client);
        // Only four segments are kept at depth 60; the earlier ones have been dropped.
        Assert.Equal([7, 8, 9, 10], map.FixedMiningMaps.Select(segment => segment.MapUniqueId));
        await using var again = await Enter();
        Assert.Equal(map, await Map(again));
    }

    /// <summary>
    /// A pickaxe comes every 600 seconds up to 30. After 1900 seconds three have come, and the
    /// fourth is due at 2400, 500 later. At 599 the first is credited a second early, and the next
    /// is still due at 1200, so 601 remain. At 30 or above nothing is added or taken away, and the
    /// wait is a full 600.
    /// </summary>
    [Theory]
    [InlineData(10, 598, 10, 2)]
    [InlineData(10, 599, 11, 601)]    // due within a second
    [InlineData(10, 1900, 13, 500)]   // the part of a wait is kept
    [InlineData(28, 99999, 30, 600)]
    [InlineData(45, 99999, 45, 600)]
    public async Task Pickaxes_come_back_up_to_the_cap(int held, int seconds, int then, int wait)
    {
        await using var client = await EnterPit(held);
        Server.Clock.Now += TimeSpan.FromSeconds(seconds);

        var reply = await client.Ask<S2CAddHoe>(Game.MiningAddHole, new C2SAddHoe());

        Assert.Equal((then, wait), (Count(client, ItemId.Pickaxe), reply.NextAddHoeTime - Server.Clock.Now.ToUnixTimeSeconds()));
    }

    [Fact]
    public async Task Time_with_a_full_bag_is_not_saved_up()
    {
        await using var client = await EnterPit(pickaxes: 30);
        Server.Clock.Now += TimeSpan.FromHours(2);

        await Dig(client, ItemId.Pickaxe, Earth);

        // Two hours would make 12 pickaxes, but the bag was full all that time. The dig takes one
        // of 30, and the wait for the next starts only now.
        Assert.Equal(29, Count(client, ItemId.Pickaxe));
        Assert.Equal(Server.Clock.Now.ToUnixTimeSeconds() + 600, client.Last<S2CAddHoe>(Game.MiningAddHole).NextAddHoeTime);
    }

    [Fact]
    public async Task Research_brings_more_pickaxes_sooner_and_more_ore()
    {
        await using var client = await EnterPit(pickaxes: 30);
        Server.Act(client, player =>
        {
            // Puts every research node at level 1, so that the effects on waiting time, cap and
            // ore all show at once.
            foreach (ResearchRescConfig node in player.Tables.Get<ResearchRescConfigTable>().Rows)
                player.Get<Laboratory>().Levels[node.TypeId] = 1;
            player.Get<Pit>().CellAt(32)!.Find = "90018_600";
        });
        var wait = await client.Ask<S2CAddHoe>(Game.MiningAddHole, new C2SAddHoe());
        Assert.InRange(wait.NextAddHoeTime - Server.Clock.Now.ToUnixTimeSeconds(), 1, 599);

        // Twenty hours are 120 waits even at the slower basic rate, enough to fill the bag beyond
        // the basic cap of 30.
        Server.Clock.Now += TimeSpan.FromHours(20);
        await client.Ask<S2CAddHoe>(Game.MiningAddHole, new C2SAddHoe());
        Assert.True(Count(client, ItemId.Pickaxe) > 30);
        await Dig(client, ItemId.Pickaxe, Earth);
        Assert.True(Count(client, ItemId.Ore) > 300);
        await Dig(client, ItemId.Pickaxe, 32);
        // Counted after the dig and before the collecting, so that the difference is the find
        // alone, which research raises above its 600.
        long dug = Count(client, ItemId.Ore);
        await Dig(client, PitGrid.Collect, 32);
        Assert.True(Count(client, ItemId.Ore) - dug > 600);
    }

    [Fact]
    public async Task The_first_pickaxes_lead_to_a_temple_with_its_treasure()
    {
        await using var client = await EnterPit(pickaxes: 0);
        // The temple is looked for in the second segment of the starting map, and its treasure
        // must lie in exactly one cell there.
        var cells = (await Map(client)).FixedMiningMaps[1].ReplaceBlocks;
        int temple = Assert.Single(cells, cell => cell.BlockType == PitGrid.Temple).TempleConfId;
        string? treasure = Held(client, player => player.Tables.Get<MiningTempleConfigTable>().Find(temple)!.TempleReward);
        Assert.Single(cells, cell => ItemText.Write(cell.RewardItem) == treasure);
    }

    [Fact]
    public async Task A_locked_pit_gives_and_takes_nothing()
    {
        // Enters without EnterPit, which would open the module. Two hours would otherwise bring 12
        // pickaxes; here the single one is neither added to nor spent.
        await using var client = await Enter();
        Server.Act(client, player => player.Give(ItemId.Pickaxe, 1));
        await Map(client);
        Server.Clock.Now += TimeSpan.FromHours(2);
        await Map(client);

        Assert.False((await Dig(client, ItemId.Pickaxe, Earth)).Success);
        Assert.Equal(1, Count(client, ItemId.Pickaxe));
    }

    private async Task<TestClient> EnterPit(int pickaxes)
    {
        var client = await Enter();
        Server.Act(client, player =>
        {
            player.Give(ItemId.Pickaxe, pickaxes);
            player.Open(ModuleId.Pit);
        });
        // Asking for the map makes the starting window, which the tests need before they edit
        // cells directly.
        await Map(client);
        return client;
    }

    private static Task<S2CMiningMap> Map(TestClient client) => client.Ask<S2CMiningMap>(Game.MiningMapBlocks, new C2SMiningMap());

    private static Task<S2CMoveDepth> Descend(TestClient client, int depth) =>
        client.Ask<S2CMoveDepth>(Game.MiningMoveDepth, new C2SMoveDepth { MoveDepth = depth });

    /// <summary>
    /// Collecting goes through the same request, with PitGrid.Collect in the place of the tool.
    /// </summary>
    private static Task<S2CExcavateBlock> Dig(TestClient client, int tool, params int[] cells) => client.Ask<S2CExcavateBlock>(
        Game.MiningExcavateBlock,
        new C2SExcavateBlock { UsedItem = tool, BlockPositions = { cells.Select(cell => new BlockPosition { BlockIndex = cell }) } });
}
