/*
 * Covers the panel of game modes on the main page: its locks, its red dot, and taps or slides that
 * overlap. Modules are opened one at a time to see what each releases. The last two tests control
 * time closely, with Hands.Frame for a single long frame and Hands.Play for short stretches,
 * because what they check depends on input arriving before an animation or a page has finished.
 */
using System.Numerics;

namespace Kestrune.Tests.Client.Hub;

public class GameModeEntranceTests : GameTest
{
    private static MainUIView Main => UIRoot.GetSingleUI<MainUIView>()!;

    [Fact]
    public void A_lock_catches_the_tap_until_its_module_opens()
    {
        EnterGame();
        OpenModule(ModuleId.ActivityTab);
        Tap("institute");
        Assert.False(MainGameMode.showFlyGold);
        Assert.Equal(ModuleConfigTable.Ins.GetConfigItemById(ModuleId.Pit)!.UnlockDesc, TextOf("_entranceLock"));
        Tap("_entranceLock");
        Assert.Null(UIRoot.GetSingleUI<MinePitUIView>());

        Give(ItemId.Pickaxe, 12);
        Give(ItemId.Ore, 1500);
        OpenModule(ModuleId.Pit);
        // Opening the pit removes one lock and leaves three. The ore is shortened, 1500 to 1.5A.
        Assert.Equal((3, "x12", "x1.5A"), (Sight.All("_entranceLock").Count(), TextOf("_pickaxeText"), TextOf("_mineText")));
        Tap("_entranceBtns");
        Assert.NotNull(UIRoot.GetSingleUI<MinePitUIView>());
    }

    [Fact]
    public void What_waits_behind_a_lock_shows_no_dot_until_that_opens()
    {
        EnterGame();
        OnServer(player => player.Open(ModuleId.Research));
        Give(ItemId.Ore, 100_000);
        Restart();
        // The research itself has something to report, yet the dot stays away until both the tab
        // and the research module are open.
        Assert.True(ResearchMgr.Ins.HasRedPoint);
        Assert.False(Sees("gameModeRedPoint"));
        OpenModule(ModuleId.ActivityTab);
        Assert.False(Sees("gameModeRedPoint"));
        OpenModule(ModuleId.Research);
        Assert.True(Sees("gameModeRedPoint"));
    }

    [Theory]
    [InlineData("hero", "_entranceBtns[3]")]
    [InlineData("_entranceBtns[3]", "hero")]
    [InlineData("_entranceBtns[3]", "friend")]
    public void A_tab_and_an_entrance_that_are_tapped_in_one_slow_frame_can_both_be_left(string first, string second)
    {
        EnterGame(Sample.Week);
        HoldFight();
        Tap("institute");
        Play(0.5f);
        // Both taps are pressed and released before any frame runs, so the one long frame below
        // has to deal with them together.
        foreach (string button in (string[])[first, second])
        {
            Vector2 at = Sight.Find(button).Rect.CanvasArea.Center;
            PointerInput.Press(at);
            PointerInput.Release(at);
        }
        Hands.Frame(0.3f);
        Play(1);
        Assert.True(IsOpen<BaowuMainUIView>());
        Hands.Press(Key.Escape);
        Assert.False(IsOpen<BaowuMainUIView>());
        // Picks the tab in each row, never the entrance: hero, hero, friend. Tapping it must lead
        // back home.
        Tap($"MainUIView/{(first == "hero" ? first : second)}");
        Assert.True(Monkey.IsHome);
    }

    [Fact]
    public void The_panel_turns_round_on_its_way_down()
    {
        EnterGame(Sample.Week);
        Tap("institute");
        Main.ResetMenu();
        // Short enough to catch the panel still moving when it is told to open again; its centre
        // must then come to rest at 0.
        Hands.Play(0.1f);
        Main.OpenGameModeEntrance();
        Hands.Play(0.5f);
        Assert.Equal(0, Sight.Find("_moveContainer").Rect.CanvasArea.Center.Y, 0.1);

        Tap("institute");
        Assert.Equal((false, true), (Main.IsOverlaps(), MainGameMode.showFlyGold));
    }
}
