/*
 * Resizes the screen while a view is open, in both directions at a fixed width of 720, and checks
 * that the window fills the canvas and the mask takes the new height.
 */
namespace Kestrune.Tests.Client.UI;

public class ResizeTests : GameTest
{
    [Theory]
    [InlineData(1280, 1680)]
    [InlineData(1680, 1280)]
    public void The_club_fills_a_screen_that_changes_while_it_is_open(int before, int after)
    {
        EnterGame();
        Screen.Resize(720, before);
        var view = Open<ClubVipUIView>();
        Play(1);
        // The view is already built here, so only a reaction to the resize itself can give it the
        // new size; the short play after this leaves time for that.
        Screen.Resize(720, after);
        Play(0.1f);
        Assert.Equal(Screen.Area, Part<RectTransform>(view, "window").CanvasArea);
        Assert.Equal(after, Part<RectTransform>(view, "mask").Height);
    }
}
