/*
 * Opens the boss window with different progress and checks the level it chooses, the style of its
 * number, the arrows and the sweep button. Each case sends a fresh dungeon list before opening the
 * window and closes it again.
 */
namespace Kestrune.Tests.Client;

public class DungeonWindowTests : ClientTest
{
    private const int Boss = DungeonConfigTable.Boss;

    [Fact]
    public void It_opens_on_the_first_level_that_is_not_cleared_and_its_arrows_end_with_the_levels()
    {
        int top = DungeonConfigTable.Ins.LevelCount(Boss);
        (int Passed, int Shown, bool IsNew, bool Left, bool Right)[] cases =
            [(0, 1, true, false, true), (1, 2, true, true, true), (top - 1, top, true, true, false), (top, top, false, true, false)];
        // With top - 1 levels passed the last one is new and has no right arrow; with all passed
        // it is shown again as cleared.
        Assert.All(cases, it =>
        {
            // Drops the choice kept from the previous case, which would otherwise decide the
            // level.
            DungeonMgr.Ins.ResetData();
            // No progress is 0, not the dungeon id plus 0.
            var dungeon = new DungeonDetail { DungeonId = Boss, CurrentPassedStage = it.Passed == 0 ? 0 : Boss + it.Passed };
            Receive(Game.StageDungeonList, new S2CDungeonList { Dungeons = { dungeon } });
            Open<DungeonUIView>(Boss);
            Assert.Equal($"{it.Shown}", TextOf(it.IsNew ? "levelLight" : "levelGrey"));
            Assert.Equal((it.Left, it.Right), (Sees("btnLeft"), Sees("btnRight")));
            Assert.Equal(it.Passed == 0, Sight.Find("btnSaodan").GetComponent<Image>()!.IsGrey());
            UIRoot.CloseSingleUI<DungeonUIView>(true);
        });
    }
}
