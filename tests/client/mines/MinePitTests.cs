/*
 * Plays the mine pit through its window: digging by tap, dragged tools, finds, adverts, the guide
 * and server messages that do not fit. OpenPit prepares a player with a given number of pickaxes,
 * Bury plants a find in the server's copy of the pit, and TapCell and PlaceOf turn a cell number
 * into a pointer position. Checks compare the model in MinePitMgr with the views in the shaft.
 * Cell numbers count through the whole pit, while the shaft has views only for the part it shows,
 * so a cell must be in view before it can be touched.
 */
using System.Numerics;

namespace Kestrune.Tests.Client.Mines;

public class MinePitTests : GameTest
{
    private static MinePitMgr Pit => MinePitMgr.Ins;

    private static MinePitShaft Shaft => Sight.Find("Shaft").GetComponent<MinePitShaft>()!;

    /// <summary>
    /// The views that the shaft holds at this moment; they can stand for other cells once the
    /// window has sunk.
    /// </summary>
    private static IEnumerable<MinePitBlockView> Cells => Sight.Find("BlocksRoot").GetComponentsInChildren<MinePitBlockView>();

    [Fact]
    public void A_blow_pays_ore_and_sinks_the_window_for_good()
    {
        OpenPit(pickaxes: 2);
        Assert.False(Sees("_limitTag") || Sees("_crackTag"));  // not even on cell -1

        Tap("GuideItem");
        Until("the window has sunk", () => TextOf("DeepText") == "6m");
        Assert.Equal(("300", "1/30"), (TextOf("MineText"), TextOf("PickaxeText")));
        Assert.False(Shaft.GetBlockViewByMineIndex(37)!.IsDimmed);

        // A pickaxe comes every ten minutes, so 25 minutes add two to the one left, making 3. Five
        // minutes remain until the next, hence a countdown that starts with 04.
        Restart(away: TimeSpan.FromMinutes(25));
        Open<MinePitUIView>();
        Assert.Equal(("6m", "3/30"), (TextOf("DeepText"), TextOf("PickaxeText")));
        Assert.Equal(PitGrid.Dug, Shaft.GetBlockViewByMineIndex(31)!.BlockType);
        Assert.StartsWith("04：", TextOf("PickaxeTimeText"));
    }

    [Fact]
    public void A_find_lies_in_its_hole_until_it_is_picked_up_and_stone_cracks_first()
    {
        const int earth = 31, stone = 34;
        // Two pickaxes cover both blows, one that only cracks the stone and one that opens the
        // earth. The later tap that picks up the find needs none.
        OpenPit(pickaxes: 2);
        MiningRewardConfig find = FindOf(ItemId.Bomb);
        Bury(find, earth);

        TapCell(stone);
        Assert.True(Shows(stone, "_crackTag"));
        // While the earth is closed the find already shows through it, but it is not yet marked as
        // loose.
        Assert.Equal((true, false), (Shows(earth, "_rewardIcon"), Shows(earth, "_looseTag")));
        TapCell(earth);
        // Gives the find a second in which it must stay in its hole; waiting alone may not pay it.
        Play(1);
        Assert.Equal((true, true, 0), (Shows(earth, "_rewardIcon"), Shows(earth, "_looseTag"), ItemMgr.Ins.GetCount(ItemId.Bomb)));
        TapCell(earth);
        Assert.Equal((false, false, PairText.First(find.Reward).Count),
            (Shows(earth, "_rewardIcon"), Shows(earth, "_looseTag"), ItemMgr.Ins.GetCount(ItemId.Bomb)));
        Assert.True(Sees($"+{PairText.First(find.Reward).Count}"));

        // Reads the part's own active flag, not whether it can be seen on screen. The cell must
        // have a view in the shaft, or the lookup fails.
        static bool Shows(int cell, string part) => Shaft.GetBlockViewByMineIndex(cell)!.Transform.Find(part)!.GameObject.ActiveSelf;
    }

    [Fact]
    public void A_find_that_is_tapped_while_the_way_down_is_asked_for_is_paid_once()
    {
        const int way = 31, find = 25;
        OpenPit(pickaxes: 1);
        Bury(FindOf(ItemId.Bomb), find);
        Driver.Line.Delay = 1;
        // Pressed without TapCell and its Settle, because the second tap has to fall while the
        // move down is still unanswered. The depth of 5 checked below confirms that it does.
        PointerInput.Press(PlaceOf(way));
        PointerInput.Release(PlaceOf(way));
        Until("the blow has opened the way", () => Shaft.GetBlockViewByMineIndex(way)!.BlockType == PitGrid.Dug);

        PointerInput.Press(PlaceOf(find));
        PointerInput.Release(PlaceOf(find));
        Assert.Equal(5, Pit.Deep);
        Play(3);

        // Model and view must agree on the new depth, and the bomb must be paid once, not a second
        // time when the move is answered.
        Assert.Equal((6, 6, 1), (Pit.Deep, Shaft.CurDeep, (int)ItemMgr.Ins.GetCount(ItemId.Bomb)));
        Assert.Empty(Driver.Tips);
        Assert.False(Pit.CanCollect(find));
    }

    [Fact]
    public void The_rules_turn_their_page_and_close()
    {
        OpenPit(pickaxes: 0);
        Tap("DesBtn");
        Assert.Equal((true, false), (Sees("StepOneUI"), Sees("StepTwoUI")));
        Tap("NextBtn");
        Assert.Equal((false, true), (Sees("StepOneUI"), Sees("StepTwoUI")));
        Tap("DoneBtn");
        Assert.False(IsOpen<MinePitDesUIView>());
    }

    /// <summary>
    /// The darkness is named before the lack of pickaxes: cell 37 gives a darkness tip even with
    /// none in hand. Only cell 31, which could be dug, says that pickaxes are missing.
    /// </summary>
    [Theory]
    [InlineData(1, 37, "无法在黑暗处挖掘")]
    [InlineData(1, 25, "无法在此处挖掘")]
    [InlineData(0, 37, "无法在黑暗处点击")]
    [InlineData(0, 31, "镐头不足")]
    public void A_tap_that_can_do_nothing_says_why(int pickaxes, int cell, string tip)
    {
        OpenPit(pickaxes);

        TapCell(cell);

        Assert.Equal(tip, Sight.Tip);
        Assert.Empty(Driver.Tips);
    }

    [Theory]
    [InlineData(ItemId.Bomb, "_bombTr", 38, 9, new[] { 31, 32, 33, 36, 40, 50 })]  // into the dark
    [InlineData(ItemId.Drill, "_drillTr", 16, 9, new[] { 33, 34, 35 })]
    public void A_dragged_tool_shows_what_it_takes_and_takes_it(int tool, string button, int aim, int marks, int[] opened)
    {
        OpenPit(pickaxes: 1);
        Give(tool, 1);
        MiningRewardConfig find = FindOf(ItemId.Diamond);
        // Burying restarts the game, so it has to come before any position is taken. The find lies
        // in the first cell that the tool is expected to open.
        Bury(find, opened[0]);
        Vector2 bar = Sight.Find($"{button}/ToolIcon").Rect.CanvasArea.Center;

        PointerInput.Press(bar);
        PointerInput.Move(PlaceOf(aim));
        Hands.Settle();
        Assert.Equal(marks, Sight.All("_moveTag").Count());
        PointerInput.Release(PlaceOf(aim));
        Hands.Play(5);

        Assert.All(opened, cell => Assert.True(PitGrid.IsOpen(Pit.GetBlockType(cell))));
        // The views must match the model in every cell shown, not just in those the tool opened.
        Assert.All(Cells, cell => Assert.Equal(Pit.GetBlockType(cell.Index), cell.BlockType));
        Assert.True(Pit.Deep > 5 && Shaft.CurDeep == Pit.Deep);
        // The only tool is spent, so its button offers an advert and the selection falls back to
        // the pickaxe.
        Assert.True(Sees($"{button}/_adBtn") && Sees("_pickaxeTr/_selectTag"));
        Assert.Equal((PairText.First(find.Reward).Count, false),
            (PlayerMgr.Ins.DiamonCount, Shaft.GetBlockViewByMineIndex(opened[0])!._rewardIcon.GameObject.ActiveSelf));
    }

    [Fact]
    public void The_countdown_brings_a_pickaxe_and_a_full_bag_the_dot()
    {
        OpenPit(pickaxes: 29);
        // Ten seconds short of the 600 that a pickaxe takes. The bag still holds 29 of 30, so the
        // dot may not show yet.
        Pass(TimeSpan.FromSeconds(590));
        Assert.False(Pit.HasRedPoint);

        Until("the pickaxe comes", () => TextOf("PickaxeText") == "30/30");

        Assert.True(Pit.HasRedPoint);
        Assert.False(Sees("PickaxeTimeText"));
    }

    [Fact]
    public void An_advert_stands_in_for_a_tool_that_is_used_up()
    {
        OpenPit(pickaxes: 0);
        // With this card the reward comes without an advert being watched, which is why
        // WatchAdvert is not called. The other tools' buttons must drop their advert mark too.
        Give(ItemId.AdvertFreeCard, 1);

        Tap("_pickaxeTr/_adBtn");

        Until("the reward shows", () => Sees("得到了奖励！"));
        Assert.Equal(("10", true), (TextOf("_pickaxeTr/_numText"), Sees("_pickaxeTr/_selectTag")));
        Assert.Equal((true, false), (Sees("_bombTr/_removeAdGo"), Sees("_bombTr/_adGo")));
    }

    [Theory]
    [InlineData("_drillTr", ItemId.Drill)]
    [InlineData("_bombTr", ItemId.Bomb)]
    public void The_next_advert_pays_its_tool_as_soon_as_its_button_is_back(string button, int tool)
    {
        OpenPit(pickaxes: 0);
        for (int watches = 1; watches <= 2; watches++)
        {
            Tap($"{button}/_adBtn");
            WatchAdvert();
            Assert.Empty(Driver.Tips);
            Assert.True(ItemMgr.Ins.GetCount(tool) > 0);
            UIRoot.CloseSingleUI<ShopRewardUIView>(true);
            // Takes the reward away again on the server, because the advert button returns only
            // when the tool is used up.
            OnServer(player => player.Pay(tool, player.Count(tool)));
        }
        int limit = AdvertisementConfigTable.Ins.Find(MinePitResBtn.AdvertOf(tool))!.DailyLimit;
        // Two of the daily adverts are spent, so limit - 2 are left.
        Assert.Equal(($"{limit - 2}/{limit}", true), (Offers($"{button}/_adBtn"), Sees($"{button}/_addBubbles")));
        OnServer(player =>
        {
            int advert = MinePitResBtn.AdvertOf(tool);
            // Sets the count straight to the limit instead of watching the rest, then resends it,
            // as the client would not learn of the change otherwise.
            player.Get<Kestrune.Server.Adverts>().Of(advert).Watched = limit;
            player.Resend(Game.AdModuleInfo);
        });
        Assert.Equal(($"(0/{limit})", false), (Offers($"{button}/_adBtn"), Sees($"{button}/_addBubbles")));
    }

    [Fact]
    public void Research_gives_the_bag_more_room()
    {
        EnterGame(Sample.Top);
        HoldFight();
        Open<MinePitUIView>();
        BigInteger room = Driver.Read(player =>
            player.Tables.Constants.GetPickaxeCapacity() + player.Bonus(AttrId.HoeMaxAdd));
        // Makes sure that the sample really has research that adds room. Without it the last check
        // would pass on the plain capacity and prove nothing.
        Assert.True(room > InitConfigTable.Ins.GetPickaxeCapacity());
        Assert.EndsWith($"/{room}", TextOf("PickaxeText"));
    }

    [Fact]
    public void During_the_guide_only_a_release_on_its_cell_digs()
    {
        const int group = 115, cell = 31;
        EnterGame();
        // The group is marked unfinished on the server, and the restart makes the client load that
        // and begin the guide again.
        OnServer(player => player.Get<Kestrune.Server.Guide>().Finished.Remove(group));
        Restart();
        Give(ItemId.Pickaxe, 2);
        OpenModule(ModuleId.ActivityTab, ModuleId.Pit);
        while (!IsOpen<MinePitUIView>()) Assert.True(Driver.TapGuide());
        Until("the hole shows", () => GuideMgr.Ins.GuideController.AwaitedTap != null);
        Play(1);

        // Pressed on the guide's cell but released on its neighbour, so no pickaxe may be spent.
        // The guide's own tap afterwards opens the right cell and leaves the neighbour closed.
        PointerInput.Press(PlaceOf(cell));
        PointerInput.Release(PlaceOf(cell + 1));
        Hands.Settle();
        Assert.Equal(2, ItemMgr.Ins.GetCount(ItemId.Pickaxe));

        Assert.True(Driver.TapGuide());
        Assert.Equal((PitGrid.Dug, PitGrid.Earth), (Pit.GetBlockType(cell), Pit.GetBlockType(cell + 1)));
    }

    [Fact]
    public void Rows_that_the_tables_lack_and_a_reply_to_no_dig_lose_nothing_else()
    {
        EnterGame();
        ExpectError("没有TypeId为 999");
        var temple = new ReplaceBlock { BlockIndex = 72, BlockType = PitGrid.Temple, TempleConfId = 999 };

        // The faulty map comes first and the good one second, so giving up at the unknown row
        // would lose the second map and the depth.
        Receive(Game.MiningMapBlocks, new S2CMiningMap
        {
            FixedMiningMaps =
            {
                new MiningMap { MapUniqueId = 2, MiningMapConfId = 999, ReplaceBlocks = { temple } },
                new MiningMap { MapUniqueId = 3, MiningMapConfId = 2 },
            },
            Depth = 17,
        });
        // No dig is under way, yet the reply must be applied. Its block names no type, and the
        // cell is then expected to count as dug.
        Receive(Game.MiningExcavateBlock, new S2CExcavateBlock
        {
            Success = true,
            UpdateBlocks = { new ReplaceBlock { BlockIndex = 108 } },
            ShowRewards = { new BlockShowReward { BlockIndex = 108 } },
        });

        Assert.Equal((17, PitGrid.Dug, PitGrid.Earth), (Pit.Deep, Pit.GetBlockType(108), Pit.GetBlockType(109)));
    }

    /// <summary>
    /// The cell is dug first. Then a fresh layout and a refused dig that calls it stone arrive, and
    /// neither may close it again. The refusal must also clear the current dig.
    /// </summary>
    [Fact]
    public void Neither_a_layout_nor_a_refused_dig_changes_a_cell_that_is_held()
    {
        const int cell = 31;
        OpenPit(pickaxes: 1);
        Tap("GuideItem");
        var closed = new ReplaceBlock { BlockIndex = cell, BlockType = PitGrid.Stone };

        Receive(Game.MiningMoveDepth,
            new S2CMoveDepth { MoveDepth = Pit.Deep, UpdateMiningMaps = { new MiningMap { MiningMapConfId = 2 } } });
        Receive(Game.MiningExcavateBlock, new S2CExcavateBlock { Success = false, UpdateBlocks = { closed } });

        Assert.Equal((PitGrid.Dug, null), (Pit.GetBlockType(cell), Pit.CurDigInfo));
    }

    /// <summary>
    /// The factor counts in ten-thousandths: 120 / 1.2 = 100. Broken results come out whole, so 4 /
    /// 1.1 = 3.64 and 5 / 1.3 = 3.85 both give 4. A factor of 0 leaves the ore as it is.
    /// </summary>
    [Theory]
    [InlineData(120, 12000, 100)]
    [InlineData(4, 11000, 4)]
    [InlineData(5, 13000, 4)]
    [InlineData(7, 0, 7)]
    public void The_ore_s_bonus_is_told_apart(int ore, int factor, int plain) =>
        Assert.Equal(plain, MinePitRewardEffectPool.WithoutBonus(ore, factor));

    private void OpenPit(int pickaxes)
    {
        EnterGame();
        HoldFight();
        Give(ItemId.Pickaxe, pickaxes);
        OpenModule(ModuleId.Pit);
        Open<MinePitUIView>();
        Hands.Settle();
    }

    /// <summary>
    /// Looks at the first item of each reward only and takes the first row that fits; it throws
    /// when no row does.
    /// </summary>
    private static MiningRewardConfig FindOf(int item) =>
        MiningRewardConfigTable.Ins.Rows.First(row => PairText.First(row.Reward).Id == item);

    /// <summary>
    /// The client knows only what it was sent, so the cell is changed on the server and the game
    /// restarted to load it. The pit is open again on return.
    /// </summary>
    private void Bury(MiningRewardConfig find, int at)
    {
        OnServer(player =>
        {
            Kestrune.Server.Pit.Cell cell = player.Get<Kestrune.Server.Pit>().CellAt(at)!;
            (cell.Marker, cell.Find) = (find.TypeId, find.Reward);
        });
        Restart();
        HoldFight();
        Open<MinePitUIView>();
    }

    private static void TapCell(int cell)
    {
        PointerInput.Press(PlaceOf(cell));
        PointerInput.Release(PlaceOf(cell));
        Hands.Settle();
    }

    /// <summary>
    /// Worked out anew for each call, as the same cell lies elsewhere on the screen once the window
    /// has sunk.
    /// </summary>
    private static Vector2 PlaceOf(int cell) => Shaft.GetBlockViewByMineIndex(cell)!.Rect.CanvasArea.Center;
}
